namespace Kestrune.Client.UI;

/// <summary>The player went on playing somewhere else.</summary>
public sealed class OtherDeviceConnectedPopup : BgPopupBase
{
    public OtherDeviceConnectedPopup()
    {
        popupGroup = BgPopupGroup.FatalError;
        transitionIn = NO_TRANSITION;
        transitionOut = SCALE_OUT_FADE;
    }

    public static OtherDeviceConnectedPopup Create(Node? parent = null) =>
        Bg.assets.templates.otherDeviceConnected.Instantiate<OtherDeviceConnectedPopup>(parent);
}
