namespace Kestrune.Client.UI;

/// <summary>Tells that the player went on playing on another device, and lets them come back.</summary>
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
