namespace Kestrune.Client.Messaging;

/// <summary>What the album pays in all, for a promotion that sells packs; away without an album.</summary>
public sealed class FeaturePrize_album : BgViewBehaviour
{
    [FromView]
    private readonly Node _goods = null!;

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
        if (Node.Active)
            Bg.C.goods.PopulateGoods(_goods, bridge.GetAlbumPrize(), new PromotionGoodsTemplates_OneSizeWithCoins());
    }
}
