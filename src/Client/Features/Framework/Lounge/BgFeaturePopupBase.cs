namespace Kestrune.Client.Features.Framework;

/// <summary>A popup that fills the screen with a feature's lounge, and tells the feature what is bought meanwhile.</summary>
public class BgFeaturePopupBase : BgPopupBase, IFeaturePopup, IPurchasePopup, IExchangePopup
{
    /// <summary>The feature's controller; null while a developer looks at the view alone.</summary>
    private FeatureControllerBase? _controller;

    private bool _wasSeen;

    public BgFeaturePopupBase()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public void Init(FeatureControllerBase controller)
    {
        _controller = controller;
        (Node.Find<BaseLounge>(includeInactive: true) ?? Node.Add(new BaseLounge())).Init(controller);
        FeatureCheatsButtonView.Create(Node, controller);
    }

    /// <summary>Closes the uppermost notice that can be closed. Without one, the feature is told to go back.</summary>
    public override void OnBackButtonClick()
    {
        if (!Node.FindAll<NoticeFrame>().AsEnumerable().Reverse().Any(notice => notice.TryClose()))
            _controller?.OnBackClick();
    }

    public override void OnCloseClick()
    {
        if (closeButton?.button.Interactable == true)
            _controller?.ExitFeature();
    }

    protected internal override bool LeaveWhenSeen() => _controller?.LeaveWhenSeen() == true;

    /// <summary>
    /// Leaves the feature, even if other popups lie on top of its lounge, and leads the player to a table if there is one.
    /// </summary>
    public void Leave(TableModel? table = null)
    {
        if (_controller != null)
            _controller.LeaveFor(table);
        else
            Close();
    }

    /// <summary>Shows what was bought in the lounge. A game of luck that follows the purchase opens instead.</summary>
    public virtual bool TryPurchase(QuillmarGoodsList goods, int raffleWinnigIndex)
    {
        if (!Bg.C.ims.TryOpenFollowUp(goods))
            return TryExchange(goods);
        CloseAllOnTop();
        return true;
    }

    public virtual bool TryExchange(QuillmarGoodsList goods)
    {
        _controller?.OnPurchaseSuccessfull(goods);
        return _controller != null;
    }

    /// <summary>The popups that lie on top of the lounge, the uppermost last.</summary>
    public List<BgPopupBase> popupsOnTop => Node.FindAll<BgPopupBase>().FindAll(other => other != this);

    /// <summary>
    /// Whether the player can see a part of the lounge: it isn't hidden, and no popup, notice or great prize lies over it.
    /// </summary>
    public bool Shows(Node part) =>
        part.IsActiveInTree
        && popupsOnTop.Count == 0
        && Node.Find<GreatMoment>() == null
        && Node.FindAll<NoticeFrame>().TrueForAll(notice => part.IsBelow(notice.Node));

    /// <summary>Closes the uppermost popup on top of the lounge; if that is an offer, all other offers, too.</summary>
    /// <returns>False when no popup lies on top of the lounge.</returns>
    public bool TryCloseTop()
    {
        var popups = popupsOnTop;
        if (popups.Count == 0)
            return false;
        var top = popups[^1];
        foreach (var popup in IsOffer(top) ? popups.FindAll(IsOffer) : [top])
            popup.DestroyPopup();
        return true;
    }

    /// <inheritdoc/>
    public override void DestroyPopup(Action? callback = null)
    {
        base.DestroyPopup(callback);
        // OnLeft is never called for a lounge that is removed before it was shown.
        if (!_wasSeen && _controller?.popup == this)
            _controller.EndLounge();
    }

    public void CloseAllOnTop()
    {
        while (TryCloseTop()) { }
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _wasSeen = true;
        if (this is not IKeepBackgroundMusicPopup)
            _controller?.baseFeature.PlaySound(_controller.ambientSound, loop: true);
    }

    protected override void OnEnterAnimationStart()
    {
        base.OnEnterAnimationStart();
        MoveAsPicture(true);
    }

    protected override void OnEnterAnimationComplete()
    {
        MoveAsPicture(false);
        base.OnEnterAnimationComplete();
        Bg.V.ShowBehindPopups(isLeaving);
    }

    protected override void OnExitAnimationStart()
    {
        Bg.V.ShowBehindPopups(true);
        MoveAsPicture(true);
        base.OnExitAnimationStart();
    }

    protected override void OnRemoved()
    {
        Bg.V.ShowBehindPopups(true);
        base.OnRemoved();
    }

    protected override void OnLeft()
    {
        base.OnLeft();
        // The program around the feature may have reported already that the lounge was left.
        if (_controller?.popup == this)
            _controller.OnLoungeLeft();
    }

    private static bool IsOffer(BgPopupBase popup) => popup is PromotionPopup or BundlePromotionPopup or OutOfPopup;

    /// <summary>Draws the lounge as one picture while it comes or goes, since drawing each part would take longer.</summary>
    private void MoveAsPicture(bool isMoving)
    {
        var still = Node.GetOrAdd<Still>();
        var (window, lounge) = (Bg.V.viewport.Size, Node.Size);
        still.Margin = Math.Max(0, Math.Max(window.Width - lounge.Width, window.Height - lounge.Height) / 2);
        still.Lasts = 1;
        still.Enabled = isMoving;
    }
}
