namespace Kestrune.Client.Features.BattlePass;

/// <summary>
/// The services of the battle pass. On the card of a stage, they show a single reward without its amount, which the card writes
/// itself.
/// </summary>
public sealed class BattlepassBaseFeature(FeatureControllerBase feature) : FeatureServices(feature)
{
    public override void PopulateGoods(Node container, QuillmarGoodsList goods, string location, CurrencyFormat format)
    {
        if (location == $"{eGoodsPrize.tier}" && goods.Goods.Count == 1)
            Bg.C.goods.PopulateGoods(container, goods, new StageGoodsTemplates(), format);
        else
            base.PopulateGoods(container, goods, location, format);
    }

    private sealed class StageGoodsTemplates : PromotionGoodsTemplates_OneSizeWithCoins
    {
        public override bool showQuantity => false;
    }
}
