namespace Kestrune.Client.Messaging;

/// <summary>The popup of a promotion that is shown by a <see cref="BundlePromotionView"/>.</summary>
public sealed class BundlePromotionPopup
    : BgPopupBase,
        IMessagePopup,
        IPurchasePopup,
        IPurchaseCancelled,
        IVideoAdRedeemer
{
    private BundlePromotionView _view = null!;

    public BundlePromotionPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
        MarkDontRegisterCloseButton();
    }

    public BundlePromotionView view => _view;

    public IMSInteractionZone iZone => _view.iZone;

    /// <summary>Creates the popup of a promotion. Rejected when its view can't be loaded, or has no close button.</summary>
    public static async IPromise<BgPopupBase> CreateAsync(IMSInteractionZone iZone) =>
        Create(await BundlePromotionView.LoadViewAsync(iZone, new BgBonanzaAdapter()));

    public static BundlePromotionPopup Create(BundlePromotionView view)
    {
        var popup = view.Node.Add(new BundlePromotionPopup { _view = view });
        view.onCloseRequest.Add(popup.OnCloseClick);
        popup.onSeen += () => TrackingImpressionsController.instance.FireImpressionTracking(view.iZone);
        return popup;
    }

    public bool TryPurchase(QuillmarGoodsList goods, int raffleWinnigIndex) => _view.TryPurchase(goods);

    public bool TryRedeemAd(QuillmarGoodsList goods) => _view.TryBonusComplete(goods);

    public void OnPurchaseCancelled() => _view.OnPurchaseCancelled();

    /// <summary>Shows the present state of the promotion. If it is over, the player is told so.</summary>
    public void ShowNewest()
    {
        if (_view.newest is { } newest && !IMSController.IsIZoneExpired(newest))
            _view.promotionComponent?.UpdateIZone(newest);
        else
            Bg.C.popups.DisplayPopup(
                MessagePopup.Create(Bg.M.text.GetText("offer is over")),
                PopupDisplayMode.ShowAndRemove
            );
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        // Another popup may have told the player that a purchase has failed, so the offers can be clicked again.
        if (!isFirstTimeAdded)
            OnPurchaseCancelled();
    }

    /// <summary>
    /// Shows the present options of a bundle that the player puts together, since they may have changed while the popup waited for
    /// its turn.
    /// </summary>
    protected override void OnEnterAnimationStart()
    {
        if (_view.promotionComponent is DiyComponent choice && _view.newest is { } newest && newest != iZone)
            choice.UpdateIZone(newest);
        base.OnEnterAnimationStart();
    }

    protected override void OnLeft()
    {
        base.OnLeft();
        _view.Release();
    }
}
