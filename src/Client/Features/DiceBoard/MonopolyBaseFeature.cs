namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The services for the dice board, which choose the looks of goods by the kind of prize.</summary>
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

    /// <summary>The looks of goods on the wheel. They show amounts, since two wedges may only differ in the amount.</summary>
    private sealed class CountedWheelTemplates : MonopolyWheelGoodsTemplates
    {
        public override bool showQuantity => true;
    }
}
