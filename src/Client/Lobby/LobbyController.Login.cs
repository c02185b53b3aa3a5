namespace Kestrune.Client.Lobby;

/// <summary>Logs the player in, repeatedly if there is no answer, and takes them back to where they were.</summary>
public partial class LobbyController
{
    private const string SecondDayEvent = "CL_FUNNEL_SECOND_DAY_LOGIN";

    /// <summary>The number of unanswered logins after which the client gives up.</summary>
    private const int MaxLoginAttempts = 3;

    private Promise? _login;
    private bool _fullLogin;
    private int _loginAttempt;
    private int _unansweredLogins;
    private bool _requestIMSLoginDataAgain;

    /// <summary>
    /// Logs the player in. A login that gets no answer, or loses its connection, is tried again; the promise is
    /// rejected when the connection has ended for good.
    /// </summary>
    public IPromise LoginRequest(bool fullLogin)
    {
        Bg.Report(
            $"LobbyController LoginRequest start. isConnectedToFB:{Player.IsConnectedToFacebook()} fullLogin:{fullLogin}"
        );
        _fullLogin = fullLogin;
        var login = _login ??= new Promise();
        SendLogin();
        return login;
    }

    /// <summary>Leads the player on after a successful login, unless a purchase is being processed.</summary>
    public void OnLoginSuccess()
    {
        Bg.Report("LobbyController OnLoginSuccess");
        SendCodes();
        Bg.C.gifts.SendUnconfirmed();
        Bg.C.bonus.ClaimAgain();
        if (Bg.C.store.isSelling)
        {
            Bg.Report("LobbyController OnLoginSuccess StoreController isSelling, DOING NOTHING");
            return;
        }
        if (!_requestIMSLoginDataAgain)
        {
            HandleLoginSuccess();
            return;
        }
        Bg.Report("LobbyController Requesting ims login event data again");
        _requestIMSLoginDataAgain = false;
        Bg.C.ims.imsHandler.ClearEvents();
        Bg.V.preloader.Show(new Preloader.DisplayConfig(showModalBg: true, modalBgAlpha: PreloaderAlpha));
        Bg.C.ims.RequestEventData(BgIMSController.EventDataRequestId.IMS_LOGIN_EVENT_ID)
            .Catch(error => Bg.ReportError($"LobbyController ims login data failed. error:{error.Message}"))
            .Then(HandleLoginSuccess)
            .Finally(() => Bg.V.preloader.Hide())
            .Done();
    }

    /// <summary>
    /// Lets the next login ask the message service for its offers again, since the known ones are out of date.
    /// </summary>
    public void RequestIMSLoginAgain()
    {
        Bg.Report("LobbyController RequestIMSLoginAgain");
        _requestIMSLoginDataAgain = true;
        _isPromoLoginEventFired = false;
    }

    /// <summary>
    /// Sends the codes that links have brought: a friend's invitation and a new bonus code. Each is kept until the server has
    /// answered, so that none is lost with a connection.
    /// </summary>
    public static void SendCodes()
    {
        if (Bg.M.gifts.invitingPlayerFbid is not "" and var inviter)
            Bg.C.gifts.SendInvitaionMessage(inviter);
        Bg.C.bonus.SendNewBonusCode();
    }

    private void HandleLoginSuccess()
    {
        Bg.Report("LobbyController HandleLoginSuccess");
        Bg.V.splash?.UpdateStatusPercent("GetRooms Start");
        Bg.C.abtest.SetA_B_TestParams();
        UnlockHeaders();
        Bg.C.tracker.TrackFbEvent("NEW_USER_EVENTS", "FUNNEL_LOGIN_SUCCESS");
        TrackSecondDay();
        // Losing the connection has ended every search for a game, so one that runs now was begun afterwards.
        var hasChosenTable = Bg.M.lobby.gameInProcces;
        Bg.C.popups.ClearSeenPopups();
        Bg.V.GetLobbyQueue().ClearCommandQueue();
        Bg.Report("ClearCommandQueue - HandleLoginSuccess");
        Bg.C.facebook.OnEntered();
        GoOn(hasChosenTable);
        Bg.C.gifts.SendGetUserGifts();
        Bg.C.leaderboard.GetLeaderboards(0);
    }

    /// <summary>
    /// Leads the player back to where they were. After the program's start or a change of the account, the rooms are asked for
    /// instead.
    /// </summary>
    private void GoOn(bool hasChosenTable)
    {
        var lobby = Bg.M.lobby;
        Bg.Report(
            $"after reconnect? isLobbyShown:{lobby.isLobbyShown} logoutFromFacebook:{lobby.logoutFromFacebook}"
                + $" logInToFacebook:{lobby.logInToFacebook} logInToApple:{lobby.logInToApple}"
                + $" inReconnectMode:{lobby.inReconnectMode}"
        );
        if (!lobby.isLobbyShown || lobby.logoutFromFacebook || lobby.logInToFacebook || lobby.logInToApple)
        {
            AskForEverything(lobby);
            return;
        }
        // A new level may have opened tables while the connection was lost.
        GetRooms();
        // The result of a game leads on when the player closes it.
        if (lobby.inReconnectMode || HasResult())
            return;
        Bg.V.ShowLobby();
        // A tutorial leads on by itself.
        if (hasChosenTable && !Bg.C.schooling.isTutorialActive)
            Bg.C.tables.OpenAgain();
    }

    /// <summary>Whether the result of a game is open, or follows the notice that has just been closed.</summary>
    private static bool HasResult() =>
        Bg.C.popups.IsPopupInQueue<SummaryPopupBase>()
        || Bg.C.popups.IsPopupInQueue<TournamentSummaryPopupBase>()
        || Bg.V.HasGame() && Bg.M.game.showEndGame;

    /// <summary>
    /// Lets the player's picture be clicked again in the lobby and in a game, since the answer that would unlock it was
    /// lost with the old connection.
    /// </summary>
    private static void UnlockHeaders()
    {
        if (Bg.V.lobby is { isDisplayed: true } lobby)
            lobby.header.Unlock();
        if (Bg.V.game is { isDisplayed: true } game)
            game.headerBar.Unlock();
    }

    private void AskForEverything(LobbyModel lobby)
    {
        _isPromoLoginEventFired = false;
        lobby.missions = [];
        lobby.showVideoButton = false;
        lobby.externalStoreCode = "";
        GetRooms();
        // Without rooms there is no lobby, so they are asked for until they come.
        StartGetRoomsTimer();
        SendMessengerId();
    }

    /// <summary>Tracks the first login on the day after the registration, once on a device.</summary>
    private static void TrackSecondDay()
    {
        if (Player.daysFromRegistration != 1 || Bg.M.localData.HasProperty(SecondDayEvent))
            return;
        Bg.M.localData.SaveBool(SecondDayEvent, true);
        Bg.C.tracker.TrackAppsFlyerEvent(SecondDayEvent);
    }

    private void SendLogin()
    {
        var message = BgMessages.CreateLogin(Player.IsConnectedToFacebook(), Bg.C.bonus.TakeBonusCode(), _fullLogin);
        Bg.ReportEvent(BgTrackedEvent.LoginCommandSent, WireLog.Sending(message));
        var attempt = ++_loginAttempt;
        // Without a connection this message is lost. A new login is sent when the connection is back.
        if (!Bg.C.comms.Send(message))
            return;
        Bg.C.comms.commander.OnNextExecution(LoginCommand.CODE)
            .Done(
                _ => EndLogin()?.Resolve(),
                error =>
                {
                    if (attempt == _loginAttempt && _login != null)
                        OnNoLogin(error);
                }
            );
    }

    private void OnNoLogin(Exception error)
    {
        Bg.ReportError($"LobbyController login without an answer. error:{error.Message}");
        // The popup with the server's reason lets the player try again.
        if (Bg.C.popups.IsPopupInQueue<ErrorPopup>())
            return;
        if (++_unansweredLogins < MaxLoginAttempts)
            Bg.C.comms.BeginReconnect();
        else
            Bg.C.comms.ShutDown(CommsController.TerminationReason.MaxReconnectAttempts);
    }

    private Promise? EndLogin()
    {
        _unansweredLogins = 0;
        return Interlocked.Exchange(ref _login, null);
    }

    /// <summary>
    /// Sends a login that waited for the connection. A player who was logged in before is logged in again by <see
    /// cref="BgController"/>.
    /// </summary>
    private void OnConnected()
    {
        if (_login != null && Player.token == "")
            SendLogin();
    }

    private void OnShutdown() =>
        EndLogin()?.Reject(new RejectedException($"The connection has ended: {Bg.C.comms.terminationReason}"));

    private void OnUserIdChange((long id, long old) change)
    {
        Bg.M.levelUp.RecallNews();
        Bg.M.bonus.RecallInvitedFriendsNews();
        if (change.old == 0)
            return;
        Bg.Report($"LobbyController onUserIdChange from:{change.old} to:{change.id}");
        // Popups with news outlive a login, and these would tell the new player what the former one has won.
        Bg.C.popups.ClearUntold<BgPopupBase>();
        // Also who was signed out by the server, such as after deleting the account on another computer, begins in their own room.
        Bg.M.lobby.logoutFromFacebook = true;
        _requestIMSLoginDataAgain = true;
        Bg.C.ims.imsHandler.ClearEvents();
        Bg.M.gifts.Reset();
        Bg.M.goods.Clear();
        Bg.M.quests.quests = [];
        Bg.M.localData.DeleteKey(Property.LeaderboardData);
        Bg.C.playWithFriends.Forget();
        TrophiesController.Forget();
        Bg.M.bonus.codesForLobby.Clear();
        Bg.C.store.ForgetLateNews();
        Bg.M.game.lastSeenResult = 0;
        Bg.M.leaderboard.ResetLeaderboardsData();
    }
}
