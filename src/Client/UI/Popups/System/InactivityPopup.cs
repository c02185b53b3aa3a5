namespace Kestrune.Client.UI;

/// <summary>Tells players that they were disconnected after doing nothing for too long, and lets them come back.</summary>
public sealed class InactivityPopup : BgPopupBase
{
    [FromView]
    private readonly Button _button = null!;

    [FromView]
    private readonly Picture _bgImage = null!;

    public InactivityPopup()
    {
        popupGroup = BgPopupGroup.FatalError;
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static InactivityPopup Create(Node? parent = null) =>
        Bg.assets.templates.inactivity.Instantiate<InactivityPopup>(parent);

    protected override void OnAdded()
    {
        base.OnAdded();
        RemoteSplash.Show(Bg.M.splash.backgroundRemotePath, _bgImage);
        listeners.Add(_button.OnClick, Bg.C.Revive);
    }
}
