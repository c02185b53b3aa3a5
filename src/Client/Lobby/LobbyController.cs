namespace Kestrune.Client.Lobby;

/// <summary>Lets the player in, and keeps the lobby up to date while it is shown.</summary>
public partial class LobbyController
{
    private const float UnlockInterval = 60;
    private const float GetRoomsInterval = 30;

    /// <summary>A server that is there but lets nobody in is left after so many tries.</summary>
    private const int MaxLoginAttempts = 3;

    private Promise? _login;
    private bool _fullLogin;
    private int _loginAttempts;
    private Timer? _unlockRoomsTimer;
    private Timer? _getRoomsTimer;
    private bool _requestIMSLoginDataAgain;

    public LobbyController()
    {
        Bg.C.comms.onConnected += OnConnected;
        Bg.C.comms.onShutdown += OnShutdown;
        Bg.M.player.onUserIdChange += OnUserIdChange;
    }

    private static PlayerModel Player => Bg.M.player;

    /// <summary>The offers of this login have been shown.</summary>
    private bool IsPromoLoginEventFired { get; set; }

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

    /// <summary>The lobby is on the screen.</summary>
    public void OnLobbyAdded(SummaryPopupBase.PostGameData? postGameData) => StartLobbyTimers();

    /// <summary>The login's reply is in the models.</summary>
    public void OnLoginSuccess()
    {
        Bg.Report("LobbyController OnLoginSuccess");
        if (_requestIMSLoginDataAgain)
            Bg.Report("LobbyController Requesting ims login event data again");
        _requestIMSLoginDataAgain = false;
        HandleLoginSuccess();
    }

    public void GetRooms()
    {
        if (!Player.CheckUserIsLoggedIn(nameof(GetRooms)))
            return;
        if (Bg.M.lobby.rooms.Count == 0)
            Bg.ReportEvent(BgTrackedEvent.GetRoomsStart);
        Bg.C.comms.Send(BgMessages.Create<GetRoomsCommand>(Bg.M.lobby.getRoomCommandIndex));
    }

    public void SendMessengerId()
    {
        var id = Player.messengerIdToSend;
        if (id == "" || id == Player.messengerId || !Player.CheckUserIsLoggedIn(nameof(SendMessengerId)))
            return;
        Player.messengerId = id;
        Player.messengerIdToSend = "";
        Bg.C.comms.Send(BgMessages.Create<SendMessengerIdCommand>(SafeText.Clean(id)));
    }

    /// <summary>The first rooms since the start have come, or the first after the player changed the account.</summary>
    public void OnGetRooms()
    {
        Bg.Report($"{Scene.Current.Clock.Frame} Lobby Controller :OnGetRooms");
        var lobby = Bg.M.lobby;
        lobby.isLobbyShown = true;
        if (!lobby.inReconnectMode)
            Bg.V.ShowLobby();
        lobby.logInToFacebook = lobby.logoutFromFacebook = lobby.logInToApple = lobby.inReconnectMode = false;
        StartGetRoomsTimer();
    }

    public void StartLobbyTimers()
    {
        StartUnlockTimer();
        StartGetRoomsTimer();
    }

    public void StopLobbyTimers()
    {
        StopUnlockTimer();
        StopGetRoomsTimer();
    }

    /// <summary>Asks every minute which tables are open.</summary>
    public void StartUnlockTimer()
    {
        StopUnlockTimer();
        _unlockRoomsTimer = new Timer(UnlockInterval, 0, null, SendLockMode).Start();
    }

    public void StopUnlockTimer() => Timer.Dispose(ref _unlockRoomsTimer);

    public void StartGetRoomsTimer() => _getRoomsTimer ??= new Timer(GetRoomsInterval, 0, null, GetRooms).Start();

    public void StopGetRoomsTimer() => Timer.Dispose(ref _getRoomsTimer);

    /// <summary>The messages that a login brings are out of date.</summary>
    public void RequestIMSLoginAgain()
    {
        Bg.Report("LobbyController RequestIMSLoginAgain");
        _requestIMSLoginDataAgain = true;
        IsPromoLoginEventFired = false;
    }

    public bool CanShowPromotionPopupsOnStart() => true;

    private void HandleLoginSuccess()
    {
        Bg.Report("LobbyController HandleLoginSuccess");
        Bg.M.levelUp.isNewContentUnlocked = false;
        var lobby = Bg.M.lobby;
        if (lobby.isLobbyShown && !lobby.logoutFromFacebook && !lobby.logInToFacebook && !lobby.logInToApple)
            return;
        IsPromoLoginEventFired = false;
        lobby.missions = [];
        lobby.showVideoButton = false;
        lobby.externalStoreCode = "";
        GetRooms();
        SendMessengerId();
    }

    private void SendLogin()
    {
        var bonusCode = Player.bonusCode == Player.bonusCodeSent ? "" : Player.bonusCode;
        var message = BgMessages.CreateLogin(Player.IsConnectedToFacebook(), bonusCode, _fullLogin);
        Bg.ReportEvent(BgTrackedEvent.LoginCommandSent, WireLog.Sending(message));
        var attempt = ++_loginAttempts;
        // Without a connection it is sent when there is one again.
        if (!Bg.C.comms.Send(message))
            return;
        Bg.C.comms.commander.OnNextExecution(LoginCommand.CODE)
            .Done(
                _ =>
                {
                    Player.bonusCodeSent = Player.bonusCode;
                    EndLogin()?.Resolve();
                },
                error =>
                {
                    if (attempt == _loginAttempts)
                        OnNoLogin(error);
                }
            );
    }

    private void OnNoLogin(Exception error)
    {
        Bg.ReportError($"LobbyController login attempt {_loginAttempts} failed. error:{error.Message}");
        if (_loginAttempts < MaxLoginAttempts)
            Bg.C.comms.BeginReconnect();
        else
            Bg.C.comms.ShutDown(CommsController.TerminationReason.MaxReconnectAttempts);
    }

    private Promise? EndLogin()
    {
        _loginAttempts = 0;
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
    }

    private void SendLockMode()
    {
        if (Player.CheckUserIsLoggedIn($"{nameof(LobbyController)}.{nameof(StartUnlockTimer)}"))
            Bg.C.comms.Send(BgMessages.Create<LockModeCommand>());
    }
}
