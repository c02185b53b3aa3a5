namespace Kestrune.Client.Features.Tutorial;

/// <summary>For who has played before, perhaps on another computer: he signs in and goes on as who he was, or stays a guest.</summary>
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
