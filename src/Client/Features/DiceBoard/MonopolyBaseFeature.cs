namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The services of the dice board. Each place of its lounge has a look of its own for goods.</summary>
public sealed class MonopolyBaseFeature(FeatureControllerBase feature) : FeatureServices(feature)
{
    public override void PopulateGoods(Node container, QuillmarGoodsList goods, eGoodsPrize goodsPrize) =>
        Bg.C.goods.PopulateGoods(
            container,
            goods,
            goodsPrize switch
            {
                eGoodsPrize.wheel => new CountedWheelTemplates(),
                eGoodsPrize.gacha => new GachaLegendGoodsTemplates(),
                eGoodsPrize.tierCollection or eGoodsPrize.planCollection => new MonopolyCollectionGoodsTemplates(),
                _ => new PromotionGoodsTemplates_OneSizeWithCoins(),
            },
            CurrencyFormat.SHORT_GROUP
        );

    /// <summary>Wedges of the same goods differ only in how many there are.</summary>
    private sealed class CountedWheelTemplates : MonopolyWheelGoodsTemplates
    {
        public override bool showQuantity => true;
    }
}
