/*
 * Derives its texts, its group and whether its close button shows from one account status, which
 * Create stores and OnAdded reads.
 */
namespace Kestrune.Client.UI;

/// <summary>Tells the player what is wrong with their account. Players who are banned can't close the popup.</summary>
public sealed class LoginStatusPopup : BgPopupBase
{
    [FromView("title")]
    private readonly TextField _textTitle = null!;

    [FromView("text")]
    private readonly TextField _textDesc = null!;

    [FromView]
    private readonly Button _supportBtn = null!;

    private PlayerModel.LoginAccountStatus _status;

    public LoginStatusPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    private bool IsBanned => _status == PlayerModel.LoginAccountStatus.BANNED;

    public static LoginStatusPopup Create(PlayerModel.LoginAccountStatus status, Node? parent = null)
    {
        var popup = Bg.assets.templates.loginStatus.Instantiate<LoginStatusPopup>(parent);
        popup._status = status;
        // The group depends on the status, which isn't known yet when the constructor runs, so it
        // is set here.
        popup.popupGroup = popup.IsBanned ? BgPopupGroup.FatalError : BgPopupGroup.Application;
        return popup;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        // The key contains the number of the enum value, so a status of 3 gives "login status 3
        // popup title"; renumbering the enum would select other texts.
        _textTitle.SetTextMapping($"login status {(int)_status} popup title");
        _textDesc.SetTextMapping($"login status {(int)_status} popup txt1");
        closeButton?.Node.Active = !IsBanned;
        listeners.Add(
            _supportBtn.OnClick,
            () => Bg.C.web.OpenSupportPage(WebExternalController.TicketSources.BanMessage)
        );
    }
}
