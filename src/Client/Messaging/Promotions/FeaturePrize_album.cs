namespace Kestrune.Client.Messaging;

/// <summary>What the album pays in all, for a promotion that sells packs; away without an album.</summary>
public sealed class FeaturePrize_album : BgViewBehaviour
{
    private const string Goods = "nc_container_goods_";

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.C.promotionBridgeController.onPacksInventoryChanged, Show);
        Show();
    }

    private void Show()
    {
        var bridge = Bg.C.promotionBridgeController;
        Node.Active = bridge is { HasAlbumModel: true, AlbumHasSets: true };
        var place = PromoViewReferences
            .Walk(Node)
            .FirstOrDefault(node => node.Name.StartsWith(Goods, StringComparison.Ordinal));
        if (Node.Active && place != null)
            Bg.C.goods.PopulateGoods(place, bridge.GetAlbumPrize(), new PromotionGoodsTemplates_OneSizeWithCoins());
    }
}
