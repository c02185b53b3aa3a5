namespace Kestrune.Client.Features.Snakes;

/// <summary>The game's services for snakes and ladders.</summary>
public sealed class SnLBaseFeature(FeatureControllerBase feature) : FeatureServices(feature)
{
    public override void PopulateGoods(Node container, QuillmarGoodsList goods, eGoodsPrize goodsPrize)
    {
        if (goodsPrize == eGoodsPrize.plan)
            Bg.C.goods.PopulateGoods(
                container,
                goods,
                new PromotionGoodsTemplates_OneSizeLongCoins(),
                CurrencyFormat.LONG_NO_DECIMAL
            );
        else
            base.PopulateGoods(container, goods, goodsPrize);
    }

    /// <summary>Writes the coins of a prize as a number, and shows its other goods beside it.</summary>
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
            new GoodsBesideCoins()
        );

    public override void UpdateGoods(QuillmarGoodsList goods)
    {
        base.UpdateGoods(goods);
        if (goods.Goods.Exists(good => good is GoodVoucher))
            Bg.C.tables.UpdateVouchers();
        if (goods.Goods.Exists(good => good is GoodCollectiblePack))
            Bg.C.album.UpdateAlbumInventoryFromServer();
    }

    private sealed class GoodsBesideCoins : PickerPlanGoodsTemplates
    {
        public override SceneObjectRef? coinsTemplate => null;
    }
}
