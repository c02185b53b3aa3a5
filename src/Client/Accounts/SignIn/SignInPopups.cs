/*
 * Dialogs around signing in and out: one shown while the browser is at work, one that invites a
 * guest, one that confirms signing out and one that offers to sign in again. Each comes from a
 * template through its static Create and connects its buttons in OnAdded through the inherited
 * listeners. Signing in and out is handed to Bg.C.facebook, and no result comes back to these
 * classes. SignInPopup starts nothing itself: it raises a signal, and whoever opened it must end
 * the attempt.
 */
namespace Kestrune.Client.Accounts;

/// <summary>Shown while the player signs in with the browser, so that they can give up.</summary>
public sealed class SignInPopup : BgPopupBase
{
    [FromView]
    private readonly Button _cancel = null!;

    public SignInPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SCALE_OUT_FADE;
    }

    public Signal onCancel { get; } = new();

    public static SignInPopup Create(Node? parent = null) =>
        Bg.assets.templates.signIn.Instantiate<SignInPopup>(parent);

    /// <summary>
    /// The cancel button ends up here too, so both ways of giving up raise the signal. It is raised
    /// before Close, so listeners run while the popup hasn't been told to close yet. Code that
    /// calls Close directly, such as after a finished sign-in, doesn't report a cancellation.
    /// </summary>
    public override void OnCloseClick()
    {
        onCancel.Raise();
        Close();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_cancel.OnClick, OnCloseClick);
    }
}

/// <summary>Invites a guest to sign in, and says what that brings. Friends can be invited here, too.</summary>
public sealed class FacebookConnectPopup : BgPopupBase
{
    /// <summary>The last level at which the popup also offers coins for inviting friends.</summary>
    private const int LastLevelWithInviteBonus = 5;

    [FromView("title")]
    private readonly TextField _titleTxt = null!;

    [FromView]
    private readonly TextField _bonusText = null!,
        _shareInviteTxt = null!;

    [FromView]
    private readonly ShareButtonsView _shareButtons = null!;

    [FromView]
    private readonly Button _fbConnectBtn = null!;

    public FacebookConnectPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static FacebookConnectPopup Create(Node? parent = null) =>
        Bg.assets.templates.fbConnect.Instantiate<FacebookConnectPopup>(parent);

    /// <summary>
    /// The bonus data must be loaded before the popup is added, because the first entry of
    /// fbConnectData is read here.
    /// </summary>
    protected override void OnAdded()
    {
        base.OnAdded();
        _bonusText.SetTextMapping(
            "facebook connect bonus txt",
            $"{RichTextExtensions.GetSpriteAssetString("prize_coin_icon")} {Currency.Long((long)Bg.M.bonus.fbConnectData[0])}"
        );
        listeners.Add(_fbConnectBtn.OnClick, Connect);
        ShowInvitation();
    }

    private void ShowInvitation()
    {
        // The limit is inclusive: level 5 keeps the template's title and names the invite bonus,
        // while level 6 gets another title and texts without coins.
        if (Bg.M.player.level <= LastLevelWithInviteBonus)
        {
            _fbConnectBtn.SetTextMapping("nf button");
            _shareInviteTxt.SetTextMapping("shareInviteTxt", Currency.Long(Bg.M.bonus.inviteBonus));
        }
        else
        {
            _titleTxt.SetTextMapping("Invite Friends main title1 no coins");
            _fbConnectBtn.SetTextMapping("facebook connect");
            _shareInviteTxt.SetTextMapping("Invite Friends sub title_gifts no coins");
        }
        // Assigned, not added, so this replaces an earlier handler. Channels other than
        // NativeInviter leave the text as it is.
        _shareButtons.onInviteClicked = channel =>
        {
            if (channel is NativeInviter)
                _shareInviteTxt.SetTextMapping("invite friends copied");
        };
        // The player's code may arrive later than the popup.
        listeners.Add(
            Bg.M.playWithFriends,
            nameof(PlayWithFriendsModel.onPlayWithFriendsDataUpdate),
            _shareButtons.UpdateView
        );
        // Requested after the listener is registered, so that even a quick answer updates the
        // share buttons.
        Bg.C.playWithFriends.SendGetPlayWithFriendsData();
    }

    private void Connect()
    {
        Close();
        Bg.C.facebook.LoginAndEnter();
    }
}

/// <summary>Asks whether the player really wants to sign out, and says that nothing is lost.</summary>
public sealed class FacebookLogoutPopup : BgPopupBase
{
    [FromView]
    private readonly Button _logoutBtn = null!;

    public FacebookLogoutPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static FacebookLogoutPopup Create(Node? parent = null) =>
        Bg.assets.templates.fbLogOut.Instantiate<FacebookLogoutPopup>(parent);

    protected override void OnAdded()
    {
        base.OnAdded();
        // The handler doesn't call Close, so nothing in this class removes the popup after the
        // click.
        listeners.Add(_logoutBtn.OnClick, () => Bg.C.facebook.LogOut());
    }
}

/// <summary>Offers to sign in again, since the player is no longer signed in on this computer.</summary>
public sealed class FacebookReconnectPopup : BgPopupBase
{
    [FromView("text")]
    private readonly TextField _name = null!;

    [FromView]
    private readonly AvatarView _avatar = null!;

    [FromView]
    private readonly Button _loginBtn = null!,
        _cancelBtn = null!;

    /// <summary>
    /// Null until Create assigns it, which happens after the template is instantiated; OnAdded
    /// reads it and so has to run later than that.
    /// </summary>
    private FacebookData _user = null!;

    public FacebookReconnectPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static FacebookReconnectPopup Create(FacebookData cached, Node? parent = null)
    {
        var popup = Bg.assets.templates.fbReconnect.Instantiate<FacebookReconnectPopup>(parent);
        popup._user = cached;
        return popup;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        // The name goes into a rich text, so it is escaped to keep its characters from acting as
        // markup. A missing name becomes an empty text.
        _name.SetTextMapping("sign in again text", RichText.Escape(_user.first_name ?? ""));
        _avatar.SetModel(_user.user_id, _user.image_url);
        listeners.Add(_loginBtn.OnClick, LogIn);
        listeners.Add(_cancelBtn.OnClick, Close);
        Bg.ReportEvent(BgTrackedEvent.FbDisconnectedPopupShown);
    }

    /// <summary>
    /// The press is reported before the sign-in starts, so it counts whatever the outcome.
    /// Cancelling just closes, with no event.
    /// </summary>
    private void LogIn()
    {
        Bg.ReportEvent(BgTrackedEvent.FbDisconnectedPopupLoginPressed);
        Close();
        Bg.C.facebook.LoginAndEnter();
    }
}
