namespace Kestrune.Client.Lobby;

/// <summary>Asks the server for tables that the lobby doesn't hold yet, and leads from a table to a game.</summary>
public class TablesController
{
    /// <summary>How many of the lobby's first rooms are considered when the room that suits the player is chosen.</summary>
    private const int MAX_LOBBY_ROOMS = 8;

    /// <summary>The seconds for which a request for the same tables isn't repeated.</summary>
    private const double TimeOut = 3;

    /// <summary>The seconds after which the player can choose another table if the server hasn't sent the chosen one.</summary>
    private const float LongestWait = 10;

    private readonly CallbackMap<string, bool> _onGetTablesCallback = new();
    private double _lastSendingTimestamp = double.MinValue;

    /// <summary>Identifies the latest attempt to open a table. Earlier attempts that are still loading are given up.</summary>
    private object? _opening;

    public TablesController()
    {
        Bg.M.lobby.onSpecialRoomsDataUpdate += OnSpecialRoomsUpdate;
        Bg.C.onDisconnected += GiveUpRequests;
    }

    /// <summary>Called with a table that a new level has opened. The table's view then glows.</summary>
    public Action<TableModel>? onTableUnlocked { get; set; }

    /// <summary>
    /// Asks the server for tables. The promise is resolved when the lobby holds them all, and rejected when the server
    /// can't be asked.
    /// </summary>
    public IPromise SendGetTablesDataCommand(IEnumerable<int> ids)
    {
        var distinct = ids.Distinct().ToList();
        if (distinct.Count == 0)
            return Promise.Resolved();
        var key = string.Join(",", distinct.Order());
        var isWaiting = _onGetTablesCallback.Contains(key);
        var promise = new Promise();
        _onGetTablesCallback.AddCallback(key, isThere => Settle(promise, isThere, key));
        var now = Scene.Current.Clock.RealTime;
        if (isWaiting && now - _lastSendingTimestamp < TimeOut)
        {
            Bg.Report($"skipping SendGetTables:{key} already requested and waiting for reply");
            return promise;
        }
        _lastSendingTimestamp = now;
        if (!Bg.C.comms.Send(BgMessages.Create<GetTablesDataCommand>(distinct)))
            _onGetTablesCallback.Invoke(key, false);
        return promise;
    }

    public IPromise<TableModel> RequestTableAsync(int tableId) =>
        Bg.M.lobby.GetTableById(tableId) is { } known
            ? Promise.Resolved(known)
            : SendGetTablesDataCommand([tableId])
                .Then(() =>
                    Bg.M.lobby.GetTableById(tableId)
                    ?? throw new KeyNotFoundException($"no table model was recevied from server with id:{tableId}")
                );

    /// <summary>
    /// Finds the tables with the given ids, in the order of the ids. The server is asked for those that the lobby
    /// lacks.
    /// </summary>
    public IPromise<List<TableModel>> ResquestTablesAsync(IReadOnlyCollection<int> ids)
    {
        var missing = ids.Where(id => Bg.M.lobby.GetTableById(id) == null).ToList();
        return missing.Count == 0 ? Promise.Resolved(Find()) : SendGetTablesDataCommand(missing).Then(Find);

        List<TableModel> Find() => [.. ids.Select(Bg.M.lobby.GetTableById).OfType<TableModel>()];
    }

    /// <summary>Whether the lobby holds all of these tables; false without any ids.</summary>
    public bool ValidateTables(IReadOnlyCollection<int>? ids) =>
        ids is { Count: > 0 } && ids.All(id => Bg.M.lobby.GetTableById(id) != null);

    public void OnSpecialRoomsUpdate()
    {
        foreach (var key in _onGetTablesCallback.GetKeys().ToArray())
            if (ValidateTables([.. key.Split(',').Select(int.Parse)]))
                _onGetTablesCallback.Invoke(key, true);
    }

    /// <summary>Rejects all requests for tables, since the lost connection won't bring their answers any more.</summary>
    private void GiveUpRequests()
    {
        foreach (var key in _onGetTablesCallback.GetKeys().ToArray())
            _onGetTablesCallback.Invoke(key, false);
    }

    /// <summary>Shows the table's room, and then opens the table; does nothing outside the lobby.</summary>
    /// <param name="lounge">The feature whose lounge leads to the table, and opens again after the game; null for none.</param>
    public void Visit(TableModel table, FeatureControllerBase? lounge = null)
    {
        if (Bg.V.lobby is not { isDisplayed: true } lobby)
            return;
        Bg.M.gameCollection.lounge = lounge;
        var origin = lounge == null ? OpenTableRequestOrigin.Unknown : OpenTableRequestOrigin.Lounge;
        lobby
            .roomGroupView.GoToRoom(Bg.M.lobby.GetRoomByTableId(table.id))
            .OnSettled(() => OnPlayClick(table, true, origin));
    }

    /// <returns>Whether the table opens, once that is known.</returns>
    public IPromise<bool> OnPlayClick(TableModel table, bool showCloseBtn, OpenTableRequestOrigin origin) =>
        OnPlayClick(Bg.M.lobby.GetRoomIdByTableId(table.id), table.id, table.gameType, showCloseBtn, origin);

    /// <param name="roomId">Ignored, since the room is found by the table.</param>
    /// <returns>Whether the table opens.</returns>
    public IPromise<bool> OnPlayClick(
        int roomId,
        int tableId,
        TableGameType? tableType,
        bool showCloseBtn,
        OpenTableRequestOrigin origin
    )
    {
        if (Bg.C.playWithFriends.playWithFriendGameStarted)
        {
            Bg.ReportError("OnPlayClick Cancelled as Bg.C.playWithFriends.playWithFriendGameStarted");
            return Promise.Resolved(GiveUp());
        }
        roomId = Bg.M.lobby.GetRoomIdByTableId(tableId);
        if (roomId > 0)
            return OpenTable(roomId, tableId, tableType, showCloseBtn, origin);
        Bg.Report($"OnPlayClick RequestTableAsync tableId: {tableId} tableType: {tableType} showClose: {showCloseBtn}");
        return RequestTableAsync(tableId)
            .SetTimeout(LongestWait)
            .Then(table =>
                OpenTable(
                    Bg.M.lobby.GetRoomIdByTableId(tableId),
                    tableId,
                    table.gameType ?? TableGameType.Cash,
                    showCloseBtn,
                    origin
                )
            )
            .Catch(error => GiveUp(error));
    }

    /// <returns>Whether the table opens.</returns>
    public IPromise<bool> OpenTable(
        int roomId,
        int tableId,
        TableGameType? tableType,
        bool showCloseBtn,
        OpenTableRequestOrigin origin
    )
    {
        Bg.Report($"OpenTable roomId:{roomId} tableId: {tableId} tableType: {tableType} origin:{origin}");
        if (Bg.C.playWithFriends.IsSliderDisplayed())
            Bg.C.playWithFriends.SendDeclineRequest();
        var collection = Bg.M.gameCollection;
        (collection.roomId, collection.tableId) = (roomId, tableId);
        (collection.tableType, collection.gameOrigin) = (tableType, origin);
        if (Bg.M.lobby.GetTableById(tableId) is not { } table)
        {
            Bg.ReportError($"Bad table Model  roomId:{roomId} tableId: {tableId} tableType: {tableType} model: ");
            return Promise.Resolved(GiveUp());
        }
        if (!tableType.IsTournament() && !table.CanEnter())
        {
            Bg.Report($"OpenTable HandleInsufficiantBalanceEvent. bet:{table.bet} balance:{Bg.M.player.balance}");
            var isOpen = GiveUp();
            Bg.C.ims.HandleInsufficiantBalanceEvent(table.bet, false);
            return Promise.Resolved(isOpen);
        }
        if (tableType.IsCash())
            return OpenCashTable(table, showCloseBtn, origin);
        OpenTournament(table);
        return Promise.Resolved(true);
    }

    /// <summary>Opens again the table that the player chose last, since a login has interrupted its opening.</summary>
    public void OpenAgain()
    {
        var last = Bg.M.gameCollection;
        OpenTable(last.roomId, last.tableId, last.tableType, showCloseBtn: true, last.gameOrigin);
    }

    /// <summary>The index of the room that suits the player. After the program's start, the lobby mostly opens with it.</summary>
    public int ResolveCurrentRoomIndexByGpsLevel()
    {
        var rooms = Bg.M.lobby.rooms;
        var gpsLevel = Bg.M.player.gpsLevel;
        Bg.Report($"gpsLevel == {gpsLevel}");
        var fitting = rooms.Take(MAX_LOBBY_ROOMS).ToList().FindIndex(room => IsCash(room) && room.tables.Exists(Fits));
        if (fitting < 0)
            return 0;
        var candidate = Math.Min(fitting + 1, MAX_LOBBY_ROOMS - 1);
        for (var index = candidate; index >= 0; index--)
            if (rooms.ElementAtOrDefault(index) is { tables: [var first, ..] } room && IsCash(room))
                if (first.IsTableActive())
                    return index;
        return candidate;

        bool Fits(TableModel table) => gpsLevel <= table.bet;

        static bool IsCash(RoomModel room) => room.id != LobbyModel.SPECIAL_ROOM_ID;
    }

    /// <summary>The first view that the lobby has for a table with this stake; null when there is none.</summary>
    public BaseTableView? GetTableViewByBet(long bet) =>
        Bg
            .V.lobby?.roomGroupView.rooms.SelectMany(room => room.roomTables.Values)
            .FirstOrDefault(table => table.tableBet == bet);

    public void UpdateVouchers() => Bg.C.comms.Send(BgMessages.Create<GetVouchersDataCommand>());

    private IPromise<bool> OpenCashTable(TableModel table, bool showCloseBtn, OpenTableRequestOrigin origin)
    {
        Bg.Report($"OpenTable OPEN CASH TABLE {table.id}");
        (Bg.M.game.gameBet, Bg.M.game.maxDoubleValue) = (table.bet, table.maxDoubleValue);
        Bg.M.opponent.profilePicture = null;
        Bg.M.lobby.gameInProcces = true;
        var opening = _opening = new object();
        // In the tutorial a curtain hides the loading already.
        return Bg
            .V.LoadGameAssets(origin != OpenTableRequestOrigin.Schooling)
            .Then(() =>
            {
                if (opening != _opening)
                    return false;
                Bg.C.game.ShowFindGamePopup(table.id, showCloseBtn && table.id != 0, origin);
                return true;
            })
            .Catch(error => GiveUp(error));
    }

    private static void OpenTournament(TableModel table)
    {
        Bg.Report($"OPEN TOURNAMENT LOBBY {table.id}");
        Bg.M.tournament.room = Bg.M.lobby.GetRoomById(LobbyModel.TOURNAMENTS_ROOM_ID);
        Bg.C.tournament.GetTournamentData(table.id);
    }

    private static void Settle(Promise promise, bool isThere, string key)
    {
        if (isThere)
            promise.Resolve();
        else
            promise.Reject(new RejectedException($"the server can't be asked for the tables {key}"));
    }

    /// <summary>Lets the player choose another table, since this one doesn't open. Returns false.</summary>
    private static bool GiveUp(Exception? error = null)
    {
        Bg.M.lobby.gameInProcces = false;
        if (error != null)
            Bg.ReportError($"The table doesn't open: {error.Message}");
        return false;
    }
}
