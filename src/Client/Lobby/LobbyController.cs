namespace Kestrune.Client.Lobby;

/// <summary>Keeps the lobby up to date while it is shown.</summary>
public partial class LobbyController
{
    private const float UnlockInterval = 60;
    private const float GetRoomsInterval = 30;
    private const float PreloaderAlpha = 0.85f;

    private Timer? _unlockRoomsTimer;
    private Timer? _getRoomsTimer;

    /// <summary>
    /// Whether the offers that the message service has for a login were shown. False again when they are out of date, and when
    /// the player has signed in or out.
    /// </summary>
    private bool _isPromoLoginEventFired;

    public LobbyController()
    {
        Bg.C.comms.onConnected += OnConnected;
        Bg.C.comms.onShutdown += OnShutdown;
        Bg.M.player.onUserIdChange += OnUserIdChange;
    }

    private static PlayerModel Player => Bg.M.player;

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

    /// <summary>
    /// Opens the lobby when the first rooms have come since the program's start, or since the player has signed in or
    /// out. While a game or tournament is running, or a result is open, the lobby stays closed.
    /// </summary>
    public void OnGetRooms()
    {
        Bg.Report($"{Scene.Current.Clock.Frame} Lobby Controller :OnGetRooms");
        var lobby = Bg.M.lobby;
        lobby.isLobbyShown = true;
        if (Bg.V.splash is { isDisplayed: true } splash)
        {
            Bg.ReportEvent(BgTrackedEvent.GetRoomsEnd);
            splash.UpdateStatusPercent("ShowLobby Start");
        }
        if (!Player.IsConnectedToFacebook())
            Bg.M.leaderboard.ResetLeaderboardsData();
        Player.DownloadImage().Done(_ => { }, error => Bg.Report($"no picture of the player:{error.Message}"));
        Player.currentRoom = Player is { isNewUser: true, isSpecialNewUser: false }
            ? 0
            : Bg.C.tables.ResolveCurrentRoomIndexByGpsLevel();
        // After a change of the account, a missed result may have come before the rooms.
        if (lobby.inReconnectMode || HasResult())
            Bg.C.playWithFriends.ShowInvitationOfReconnect();
        else
            Bg.V.ShowLobby();
        lobby.logInToFacebook = lobby.logoutFromFacebook = lobby.logInToApple = lobby.inReconnectMode = false;
        StartGetRoomsTimer();
    }

    public void StartLobbyTimers()
    {
        StartUnlockTimer();
        StartGetRoomsTimer();
        Bg.C.piggy.StartGetPiggyDataCommandInterval();
    }

    public void StopLobbyTimers()
    {
        StopUnlockTimer();
        StopGetRoomsTimer();
        Bg.C.piggy.StopGetPiggyDataCommandInterval();
    }

    /// <summary>
    /// Asks the server now and every minute which tables are open. By this, the server also knows that the player is in the lobby.
    /// </summary>
    public void StartUnlockTimer()
    {
        StopUnlockTimer();
        SendLockMode();
        _unlockRoomsTimer = new Timer(UnlockInterval, 0, null, SendLockMode).Start();
    }

    public void StopUnlockTimer() => Timer.Dispose(ref _unlockRoomsTimer);

    public void StartGetRoomsTimer() => _getRoomsTimer ??= new Timer(GetRoomsInterval, 0, null, GetRooms).Start();

    public void StopGetRoomsTimer() => Timer.Dispose(ref _getRoomsTimer);

    public bool CanShowPromotionPopupsOnStart() => true;

    /// <summary>Asks the server at once which tables are open, since one has closed that seemed to be.</summary>
    public void UpdateTables()
    {
        GetRooms();
        SendLockMode();
    }

    private void SendLockMode()
    {
        if (Player.CheckUserIsLoggedIn($"{nameof(LobbyController)}.{nameof(StartUnlockTimer)}"))
            Bg.C.comms.Send(BgMessages.Create<LockModeCommand>());
    }
}
