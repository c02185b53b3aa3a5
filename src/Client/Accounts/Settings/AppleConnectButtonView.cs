namespace Kestrune.Client.Accounts;

/// <summary>
/// The button that signs the player in with an Apple id. It is hidden where the device can't do that, and disabled for a
/// player who is signed in, and during a game.
/// </summary>
public sealed class AppleConnectButtonView : BgViewBehaviour
{
    [FromView]
    private readonly Button _button = null!;

    protected override void OnAdded()
    {
        base.OnAdded();
        Node.Active = Bg.C.apple.manager != null;
        _button.Interactable =
            !Bg.M.player.IsConnectedToApple() && !Bg.M.player.IsConnectedToFacebook() && !Bg.V.HasGame();
        _button.SetTextMapping("settings popup connect txt");
        listeners.Add(_button.OnClick, Connect);
    }

    private void Connect()
    {
        _button.Interactable = false;
        Bg.C.apple.SignInWithApple(signInRequest: true)
            .Done(apple =>
            {
                _button.Interactable = apple is not { SignedIn: true };
                if (_button.Interactable)
                    return;
                Bg.M.lobby.logInToApple = true;
                BgFacebookController.Enter();
            });
    }
}
