namespace Kestrune.Client.Accounts;

/// <summary>
/// The button that signs the player in and out. It is hidden when the server offers no way to sign in, and disabled during a
/// game.
/// </summary>
public sealed class FacebookConnectButtonView : Component
{
    [FromView]
    private readonly TextField _title = null!;

    [FromView]
    private readonly Button _button = null!;

    protected override void OnStart()
    {
        var player = Bg.M.player;
        Node.Active = Bg.C.facebook.isAvailable;
        if (player.IsConnectedToFacebook())
            _title.SetName(player.fbUserData!.first_name);
        _button.SetTextMapping(
            player.IsConnectedToFacebook() ? "settings popup disconnect txt" : "settings popup connect txt"
        );
        _button.Interactable = !Bg.V.HasGame();
        _button.OnClick.Add(Change);
    }

    private static void Change()
    {
        if (Bg.M.player.IsConnectedToFacebook())
            Bg.C.popups.DisplayPopup(FacebookLogoutPopup.Create(), PopupDisplayMode.ShowAndRemove);
        else
            Bg.C.facebook.LoginAndEnter();
    }
}
