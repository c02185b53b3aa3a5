namespace Kestrune.Client.Features.Tutorial;

/// <summary>
/// Asks players who have played before, perhaps on another computer, to sign in and keep their progress, or to stay guests.
/// </summary>
public sealed class SchoolingConnectToSocialView : Component
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Button _facebookConnectButton = null!;

    [FromView]
    private readonly Button _continueAsGuestButton = null!;

    public void Show() => _container.Active = true;

    public void HideView() => _container.Active = false;

    protected override void OnCreate()
    {
        _facebookConnectButton.OnClick.Add(Bg.C.facebook.LoginAndEnter);
        _continueAsGuestButton.OnClick.Add(HideView);
        HideView();
    }
}
