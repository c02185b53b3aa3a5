namespace Kestrune.Client.UI;

/// <summary>The connection is lost and being made again; it closes by itself.</summary>
public sealed class DisconnectPopup : BgPopupBase
{
    public DisconnectPopup()
    {
        popupGroup = BgPopupGroup.FatalError;
        transitionIn = NO_TRANSITION;
        transitionOut = SCALE_OUT_FADE;
    }

    public static DisconnectPopup Create(Node? parent = null) =>
        Bg.assets.templates.disconnect.Instantiate<DisconnectPopup>(parent);
}
