namespace Kestrune.Client.UI;

/// <summary>Tells the player that the server is under maintenance.</summary>
public sealed class MaintenancePopup : BgPopupBase
{
    public MaintenancePopup()
    {
        popupGroup = BgPopupGroup.FatalError;
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static MaintenancePopup Create(Node? parent = null) =>
        Bg.assets.templates.maintenance.Instantiate<MaintenancePopup>(parent);
}
