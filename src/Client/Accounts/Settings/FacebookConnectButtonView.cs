namespace Kestrune.Client.Accounts;

/// <summary>
/// The button that signs the player in and out. It is hidden when the server offers no way to sign in, and disabled during a
/// game.
/// </summary>
public sealed class FacebookConnectButtonView : BgViewBehaviour
{
    [FromView]
    private readonly TextField _title = null!;

    [FromView]
    private readonly Button _button = null!;

    protected override void OnAdded()
    {
        base.OnAdded();
        var player = Bg.M.player;
        Node.Active = Bg.C.facebook.isAvailable;
        if (player.IsConnectedToFacebook())
            _title.SetName(player.fbUserData!.first_name);
        _button.SetTextMapping(
            player.IsConnectedToFacebook() ? "settings popup disconnect txt" : "settings popup connect txt"
        );
        _button.Interactable = !Bg.V.HasGame();
        listeners.Add(_button.OnClick, Change);
    }

    private static void Change()
    {
        if (Bg.M.player.IsConnectedToFacebook())
            Bg.C.popups.DisplayPopup(FacebookLogoutPopup.Create(), PopupDisplayMode.ShowAndRemove);
        else
            Bg.C.facebook.LoginAndEnter();
    }
}
