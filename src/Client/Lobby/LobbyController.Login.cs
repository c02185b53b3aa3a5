namespace Kestrune.Client.Lobby;

/// <summary>Lets the player in, again and again if need be, and leads him on to where he was.</summary>
public partial class LobbyController
{
    private const string SecondDayEvent = "CL_FUNNEL_SECOND_DAY_LOGIN";

    /// <summary>A server that is there but lets nobody in is left after so many tries.</summary>
    private const int MaxLoginAttempts = 3;

    private Promise? _login;
    private bool _fullLogin;
    private int _loginAttempt;
    private int _unansweredLogins;
    private bool _requestIMSLoginDataAgain;

    /// <summary>
    /// Resolves when the player is in. A login that gets no answer, or loses its connection, is tried anew; it is rejected
    /// when the connection has ended for good.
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

    /// <summary>The login's reply is in the models.</summary>
    public void OnLoginSuccess()
    {
        Bg.Report("LobbyController OnLoginSuccess");
        if (Bg.C.appCharge.IsProcessingPurchase())
        {
            Bg.Report("LobbyController OnLoginSuccess AppChargeController IsProccesingPurchase, DOING NOTHING");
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

    /// <summary>The messages that a login brings are out of date.</summary>
    public void RequestIMSLoginAgain()
    {
        Bg.Report("LobbyController RequestIMSLoginAgain");
        _requestIMSLoginDataAgain = true;
        _isPromoLoginEventFired = false;
    }

    /// <summary>The player has come by a friend's invitation.</summary>
    public void TellWhoInvited()
    {
        if (Bg.M.gifts.invitingPlayerFbid == "")
            return;
        Bg.C.gifts.SendInvitaionMessage(Bg.M.gifts.invitingPlayerFbid);
        Bg.M.gifts.invitingPlayerFbid = "";
    }

    private void HandleLoginSuccess()
    {
        Bg.Report("LobbyController HandleLoginSuccess");
        Bg.V.splash?.UpdateStatusPercent("GetRooms Start");
        Bg.C.abtest.SetA_B_TestParams();
        TellWhoInvited();
        UnlockHeaders();
        Bg.C.tracker.TrackFbEvent("NEW_USER_EVENTS", "FUNNEL_LOGIN_SUCCESS");
        TrackSecondDay();
        // The lost connection has ended all searches: this one is newer.
        var hasChosenTable = Bg.M.lobby.gameInProcces;
        Bg.C.popups.ClearSeenPopups();
        Bg.V.GetLobbyQueue().ClearCommandQueue();
        Bg.Report("ClearCommandQueue - HandleLoginSuccess");
        Bg.C.facebook.OnEntered();
        GoOn(hasChosenTable);
        Bg.C.gifts.SendGetUserGifts();
        Bg.C.leaderboard.GetLeaderboards(0);
    }

    /// <summary>Who was here before comes back to where he was; for everybody else the lobby is asked for.</summary>
    private void GoOn(bool hasChosenTable)
    {
        var lobby = Bg.M.lobby;
        Bg.Report(
            $"after reconnect? isLobbyShown:{lobby.isLobbyShown} logoutFromFacebook:{lobby.logoutFromFacebook}"
                + $" logInToFacebook:{lobby.logInToFacebook} logInToApple:{lobby.logInToApple}"
                + $" inReconnectMode:{lobby.inReconnectMode}"
        );
        if (!lobby.isLobbyShown || lobby.logoutFromFacebook || lobby.logInToFacebook || lobby.logInToApple)
            AskForEverything(lobby);
        // How a tournament has ended leads on when it was read.
        else if (!lobby.inReconnectMode && !Bg.C.popups.IsPopupInQueue<TournamentSummaryPopupBase>())
        {
            Bg.V.ShowLobby();
            // Lessons lead on by themselves.
            if (hasChosenTable && !Bg.C.schooling.isTutorialActive)
                Bg.C.tables.OpenAgain();
        }
    }

    /// <summary>The answer that a face waited for went with the old connection.</summary>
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

    /// <summary>Counted once on a device.</summary>
    private static void TrackSecondDay()
    {
        if (Player.daysFromRegistration != 1 || Bg.M.localData.HasProperty(SecondDayEvent))
            return;
        Bg.M.localData.SaveBool(SecondDayEvent, true);
        Bg.C.tracker.TrackAppsFlyerEvent(SecondDayEvent);
    }

    private void SendLogin()
    {
        var bonusCode = Player.bonusCode == Player.bonusCodeSent ? "" : Player.bonusCode;
        var message = BgMessages.CreateLogin(Player.IsConnectedToFacebook(), bonusCode, _fullLogin);
        Bg.ReportEvent(BgTrackedEvent.LoginCommandSent, WireLog.Sending(message));
        var attempt = ++_loginAttempt;
        // Without a connection it is sent when there is one again.
        if (!Bg.C.comms.Send(message))
            return;
        Bg.C.comms.commander.OnNextExecution(LoginCommand.CODE)
            .Done(
                _ =>
                {
                    if (bonusCode != "")
                        Player.bonusCodeSent = bonusCode;
                    EndLogin()?.Resolve();
                },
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
        // The server has said why, and the player tries again when he has helped it.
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

    /// <summary>A player who was in before is let in again by the controllers' hub.</summary>
    private void OnConnected()
    {
        if (_login != null && Player.token == "")
            SendLogin();
    }

    private void OnShutdown() =>
        EndLogin()?.Reject(new RejectedException($"The connection has ended: {Bg.C.comms.terminationReason}"));

    private void OnUserIdChange((long id, long old) change)
    {
        if (change.old == 0)
            return;
        Bg.Report($"LobbyController onUserIdChange from:{change.old} to:{change.id}");
        _requestIMSLoginDataAgain = true;
        Bg.C.ims.imsHandler.ClearEvents();
        Bg.M.gifts.Reset();
        Bg.M.purse.Clear();
        Bg.C.playWithFriends.Forget();
        Bg.M.levelUp.isNewContentUnlocked = false;
    }
}
