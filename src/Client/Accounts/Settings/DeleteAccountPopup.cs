using System.Globalization;

namespace Kestrune.Client.Accounts;

/// <summary>
/// Deletes the player's account for good. The popup says what will be lost, asks for a number so that it can't happen by
/// mistake, and leaves the player a few seconds to cancel.
/// </summary>
public sealed class DeleteAccountPopup : BgPopupBase
{
    public const int DELETE_WAIT_DURATION = 10;

    private const int FirstCode = 1000;
    private const int LastCode = 9999;

    [FromView]
    private readonly Node _page1 = null!,
        _page2 = null!,
        _page3 = null!,
        _vMark = null!,
        _xMark = null!;

    [FromView]
    private readonly TextField _header1 = null!,
        _header2 = null!,
        _loss = null!,
        _code = null!,
        _timerText = null!;

    [FromView]
    private readonly TextInput _codeInput = null!;

    [FromView]
    private readonly Button _learnMoreBtn = null!,
        _cancelBtn = null!,
        _deleteBtn = null!,
        _cancelDeletionBtn = null!;

    private long _player;
    private bool _isAskedFor;
    private int _rng;
    private Timer? _timer;

    public DeleteAccountPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static DeleteAccountPopup Create(Node? parent = null) =>
        Bg.assets.templates.deleteAccountPopup.Instantiate<DeleteAccountPopup>(parent);

    /// <summary>
    /// Whether the player has asked for the deletion. A login then leaves the popup open, since the player would otherwise believe that
    /// the account is gone.
    /// </summary>
    protected internal override bool LeaveWhenSeen() =>
        _isAskedFor && _cancelDeletionBtn.Interactable && Bg.M.player.user_id == _player;

    protected override void OnAdded()
    {
        base.OnAdded();
        _player = Bg.M.player.user_id;
        listeners.Add(
            _learnMoreBtn.OnClick,
            () =>
                Bg.C.web.OpenUrl(
                    WebExternalController.InGameLanguage($"{Bg.initParams.social.helpDeskUrl}support_m.html")
                )
        );
        listeners.Add(_cancelBtn.OnClick, Close);
        listeners.Add(_cancelDeletionBtn.OnClick, Close);
        listeners.Add(_deleteBtn.OnClick, () => ShowPage(_page1.Active ? _page2 : _page3));
        listeners.Add(_codeInput.OnChange, _ => CheckCode());
        _codeInput.Filter = text => string.Concat(text.Where(char.IsAsciiDigit));
        ShowPage(_page1);
    }

    /// <summary>Ends the countdown before the popup has left, since the player has chosen to keep the account.</summary>
    protected override void OnExitAnimationStart()
    {
        base.OnExitAnimationStart();
        Timer.Dispose(ref _timer);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Timer.Dispose(ref _timer);
    }

    private void ShowPage(Node page)
    {
        foreach (var other in new[] { _page1, _page2, _page3 })
            other.Active = other == page;
        _header1.Node.Active = page == _page1 || page == _page2;
        _header2.Node.Active = page == _page3;
        _cancelBtn.Node.Active = _deleteBtn.Node.Active = _header1.Node.Active;
        _deleteBtn.Interactable = true;
        _cancelDeletionBtn.Node.Active = page == _page3;
        Timer.Dispose(ref _timer);
        if (page == _page1)
            TellLoss();
        else if (page == _page2)
            AskForCode();
        else if (page == _page3)
            CountDown();
    }

    private void TellLoss()
    {
        var player = Bg.M.player;
        _loss.SetTextMapping(
            "delete account body 1 1",
            RichText.Escape(player.nickname ?? ""),
            player.level,
            Currency.Long(player.balance),
            Currency.Long(player.gemBalance)
        );
    }

    private void AskForCode()
    {
        _rng = Random.Shared.Next(FirstCode, LastCode);
        _code.text = $"{_rng}";
        _codeInput.MaxLength = _code.text.Length;
        _codeInput.Text = "";
        _codeInput.Focus();
        CheckCode();
    }

    private void CheckCode()
    {
        var typed = _codeInput.Text.Trim();
        var isRight = int.TryParse(typed, CultureInfo.InvariantCulture, out var number) && number == _rng;
        _vMark.Active = isRight;
        _xMark.Active = !isRight && typed.Length >= _code.text.Length;
        _deleteBtn.Interactable = isRight;
    }

    private void CountDown()
    {
        _isAskedFor = true;
        _timer = new Timer(1, DELETE_WAIT_DURATION, DeleteAccount, ShowTime).Start();
        ShowTime();
    }

    private void ShowTime() => _timerText.text = Dates.ConvertToMMSS(_timer?.remainingCount ?? 0);

    /// <summary>Deletes the account. The player can't cancel any more.</summary>
    private void DeleteAccount()
    {
        _cancelDeletionBtn.Interactable = false;
        closeButton?.Node.Active = false;
        Bg.Report("DeleteAccountPopup DeleteAccount");
        var player = Bg.M.player.user_id;
        Revoke().Done(() => BeginAnew(player), error => FindOut(player, error));
    }

    /// <summary>
    /// Asks the server to delete the account. A player with an Apple id is asked to sign in with it once more before that.
    /// </summary>
    private static async IPromise Revoke()
    {
        if (Bg.M.player.IsConnectedToApple())
            await Bg.C.apple.SignInWithApple(signInRequest: true);
        await Bg.C.ims.SendRevokeUser();
    }

    /// <summary>
    /// Called when the request to delete the account has failed. Logs in to find out whether the server has deleted the player
    /// all the same.
    /// </summary>
    private static void FindOut(long player, Exception error)
    {
        Bg.ReportError($"DeleteAccountPopup failed: {error.Message}");
        var board = Bg.V.game;
        Bg.C.lobby.LoginRequest(fullLogin: true)
            .Then(() =>
            {
                if (Bg.M.player.user_id != player)
                    BeginAnew(player);
                else
                    // After the login a running game is shown anew, which would close the message.
                    FrameHooks.WaitWhile(() => board is { isDisplayed: true }, TellFailure);
            })
            // The login fails only when the connection ends, and the player is told of that.
            .DoneQuietly();
    }

    private static void TellFailure() =>
        Bg.C.popups.AddPopUp(MessagePopup.Create(Bg.M.text.GetText("delete account error message")), fifo: false);

    /// <summary>Forgets the deleted player on this device, and logs in as a new one.</summary>
    private static void BeginAnew(long player)
    {
        Bg.M.localData.ForgetPlayer(player);
        Bg.C.facebook.LogOut(Bg.M.text.GetText("delete account done"));
    }
}
