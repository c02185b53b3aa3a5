namespace Kestrune.Client.Features.Crafting;

/// <summary>The services for the village, which write great prizes and balances in full instead of shortening them.</summary>
public sealed class CraftingBaseFeature(FeatureControllerBase feature) : FeatureServices(feature)
{
    public override void PopulateGoods(Node container, QuillmarGoodsList goods, eGoodsPrize goodsPrize)
    {
        if (goodsPrize is eGoodsPrize.tierCollection or eGoodsPrize.plan)
            Bg.C.goods.PopulateGoods(
                container,
                goods,
                new PromotionGoodsTemplates_OneSizeLongCoins(),
                CurrencyFormat.LONG_NO_DECIMAL
            );
        else
            base.PopulateGoods(container, goods, goodsPrize);
    }

    protected override CurrencyFormat countFormat => CurrencyFormat.LONG_NO_DECIMAL;
}
