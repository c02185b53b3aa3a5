/*
 * Show runs on creation and whenever the packs inventory changes, and sets both the node's
 * visibility and its goods from the bridge controller's present state.
 */
namespace Kestrune.Client.Messaging;

/// <summary>Shows the total prize of the album in a promotion. Hidden without an album, until there is one.</summary>
public sealed class FeaturePrize_album : Component
{
    private const string Goods = "nc_container_goods_";

    private static Signal Changed => Bg.C.promotionBridgeController.onPacksInventoryChanged;

    protected override void OnCreate()
    {
        Changed.Add(Show);
        Show();
    }

    /// <summary>
    /// Without this, the controller's signal would go on calling Show for a destroyed node.
    /// </summary>
    protected override void OnDestroy() => Changed.Remove(Show);

    private void Show()
    {
        var bridge = Bg.C.promotionBridgeController;
        Node.Active = bridge is { HasAlbumModel: true, AlbumHasSets: true };
        var place = PromoViewReferences
            .Walk(Node)
            .FirstOrDefault(node => node.Name.StartsWith(Goods, StringComparison.Ordinal));
        // The prize is asked for only when the album has sets.
        if (Node.Active && place != null)
            Bg.C.goods.PopulateGoods(place, bridge.GetAlbumPrize(), new PromotionGoodsTemplates_OneSizeWithCoins());
    }
}
