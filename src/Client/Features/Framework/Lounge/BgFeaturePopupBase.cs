namespace Kestrune.Client.Features.Framework;

/// <summary>A popup that fills the screen with a feature's lounge.</summary>
public class BgFeaturePopupBase : BgPopupBase, IFeaturePopup
{
    /// <summary>None while somebody looks at the view alone.</summary>
    private FeatureControllerBase? _controller;

    public BgFeaturePopupBase()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public void Init(FeatureControllerBase controller)
    {
        _controller = controller;
        (Node.Find<BaseLounge>(includeInactive: true) ?? Node.Add(new BaseLounge())).Init(controller);
    }

    public override void OnBackButtonClick() => _controller?.OnBackClick();

    public override void OnCloseClick()
    {
        if (closeButton?.button.Interactable == true)
            _controller?.ExitFeature();
    }

    /// <summary>Closes whatever popup lies on the lounge; false when there is none.</summary>
    public bool TryCloseTop()
    {
        if (Node.FindAll<BgPopupBase>().LastOrDefault(other => other != this) is not { } top)
            return false;
        top.DestroyPopup();
        return true;
    }

    protected override void OnLeft()
    {
        base.OnLeft();
        _controller?.OnLoungeLeft();
    }
}
