namespace Kestrune.Client.UI;

/// <summary>Tells the player that the server is under maintenance, and lets them look whether it is back.</summary>
public sealed class MaintenancePopup : BgPopupBase
{
    /// <summary>The seconds after which the client looks by itself, since a game may wait for the player.</summary>
    private const float RetryTime = 10;

    [FromView]
    private readonly Button _button = null!;

    public MaintenancePopup()
    {
        popupGroup = BgPopupGroup.FatalError;
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static MaintenancePopup Create(Node? parent = null) =>
        Bg.assets.templates.maintenance.Instantiate<MaintenancePopup>(parent);

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_button.OnClick, Bg.C.TryAgain);
        Timer.Delay(RetryTime, Bg.C.TryAgain, () => !isDisplayed);
    }
}
