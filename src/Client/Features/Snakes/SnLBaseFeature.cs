namespace Kestrune.Client.Features.Snakes;

/// <summary>
/// The services of snakes and ladders: great prizes are written in full, and whoever wins vouchers or packs on a tile finds them
/// everywhere at once.
/// </summary>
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

    public override void UpdateGoods(QuillmarGoodsList goods)
    {
        base.UpdateGoods(goods);
        if (goods.Goods.Exists(good => good is GoodVoucher))
            Bg.C.tables.UpdateVouchers();
        if (goods.Goods.Exists(good => good is GoodCollectiblePack))
            Bg.C.album.UpdateAlbumInventoryFromServer();
    }
}
