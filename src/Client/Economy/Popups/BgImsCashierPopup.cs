namespace Kestrune.Client.Economy;

/// <summary>The store page, with a card for each package on sale. The server chooses its layout and skin.</summary>
public sealed class BgImsCashierPopup : BgPopupBase
{
    /// <summary>A text that explains the wheel on some packages.</summary>
    [FromView]
    private readonly Node _followUp = null!;

    public BgImsCashierPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    /// <summary>Creates the store page; rejected while it isn't known what the store sells.</summary>
    public static IPromise<BgImsCashierPopup> CreateAsync(bool showPreloader) =>
        BgViewFactory.CreateAsync<BgImsCashierPopup>(
            Bg.assets.templates.cashierPopup,
            popup => popup.Populate(Bg.M.cashier),
            showPreloader
        );

    public override void OnCloseClick()
    {
        base.OnCloseClick();
        Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_CLOSE_CASHIER);
    }

    private async IPromise Populate(Cashier cashier)
    {
        if (cashier.Layout == "")
            throw new InvalidOperationException("PopulateImages there is no data for the cashier");
        var layouts = Node.FindAll<CashierLayout>(includeInactive: true);
        // In place of a layout that this version doesn't have, the most similar one is used.
        var chosen = layouts.MinBy(layout =>
            (layout.id != cashier.Layout, layout.positionLayout != cashier.positionLayout)
        )!;
        var skin = await LoadSkin(cashier.Custom_bundle_path);
        foreach (var layout in layouts)
            layout.Node.Active = layout == chosen;
        chosen.Fill(cashier, skin);
        _followUp.Active = cashier.Cashier_packages.Exists(package => package.GoodsList.MGAP);
        TrackingImpressionsController.instance.FireImpressionTracking(cashier);
    }

    /// <summary>Loads the store's own pictures. Without them the store opens all the same.</summary>
    private static IPromise<FeatureSkin?> LoadSkin(string path) =>
        path == "" ? Promise.Resolved<FeatureSkin?>(null) : Bg.C.assetBundles.remoteAssetManager.LoadAwaitedSkin(path);
}
