namespace Kestrune.Client.Features.Snakes;

/// <summary>The game's services for snakes and ladders.</summary>
public sealed class SnLBaseFeature(FeatureControllerBase feature) : FeatureServices(feature)
{
    /// <summary>
    /// Writes the coins of a prize as a number, and shows its other goods beside it. There is little room at the token.
    /// </summary>
    public override void PopulateGoodsCoinText(
        Node mainContainer,
        Node coinsContainer,
        Node otherGoodsContainer,
        QuillmarGoodsList goods,
        string location
    ) =>
        Bg.C.goods.PopulateGoodsCoinText(
            mainContainer,
            coinsContainer,
            otherGoodsContainer,
            goods,
            new GoodsBesideCoins(),
            location == $"{eGoodsPrize.character}" ? CurrencyFormat.SHORT_GROUP : CurrencyFormat.LONG_NO_DECIMAL
        );

    private sealed class GoodsBesideCoins : PickerPlanGoodsTemplates
    {
        public override SceneObjectRef? coinsTemplate => null;
    }
}
