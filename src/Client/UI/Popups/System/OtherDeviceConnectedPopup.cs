namespace Kestrune.Client.UI;

/// <summary>Tells players that they went on playing on another device, and lets them come back to this one.</summary>
public sealed class OtherDeviceConnectedPopup : BgPopupBase
{
    [FromView]
    private readonly Button _button = null!;

    public OtherDeviceConnectedPopup()
    {
        popupGroup = BgPopupGroup.FatalError;
        transitionIn = NO_TRANSITION;
        transitionOut = SCALE_OUT_FADE;
    }

    public static OtherDeviceConnectedPopup Create(Node? parent = null) =>
        Bg.assets.templates.otherDeviceConnected.Instantiate<OtherDeviceConnectedPopup>(parent);

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_button.OnClick, Bg.C.Revive);
    }
}
