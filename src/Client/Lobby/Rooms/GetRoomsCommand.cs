namespace Kestrune.Client.Lobby;

/// <summary>Received with the rooms and their tables. An empty message says that nothing has changed.</summary>
public partial class GetRoomsCommand : CommandBase
{
    public const string CODE = "L3";
    public const int ROOMS_IDX = 0;
    public const int GET_ROOM_INDEX_IDX = 1;

    private const int ROOM_NAME_IDX = 1;
    private const int ROOM_TABLES_IDX = 2;
    private const int TablesOfEntry = 6;
    private const int TablesOfRoom = 3;

    /// <summary>
    /// Whether the next rooms may open the lobby for the first time since the program's start. Each login sets this to true.
    /// </summary>
    public bool isFirstTime { get; set; } = true;

    public override string Code => CODE;

    public override void Execute(MMessage message)
    {
        if (message.Count == 0)
            return;
        var lobby = Bg.M.lobby;
        var entries = message
            .GetComp(ROOMS_IDX)
            .Params.OfType<CompositeParam>()
            .Where(entry => !entry.IsEmptyComp())
            .ToList();
        var tables = entries.SelectMany(ReadTables).ToList();
        lobby.getRoomCommandIndex = message.GetInt(GET_ROOM_INDEX_IDX);

        var cash = tables.Where(table => table.gameType.IsCash()).ToList();
        NoteDoublingStakes(cash);
        var special = lobby.specialRoom;
        lobby.rooms = MakeRooms(cash, [.. entries.Select(entry => entry.GetString(ROOM_NAME_IDX))]);
        if (special != null)
            lobby.rooms.Add(special);
        foreach (var table in tables.Where(table => table.gameType.IsTournament()))
            lobby.AddTournamentTable(table);
        Show(lobby);
    }

    private static IEnumerable<TableModel> ReadTables(CompositeParam entry, int room) =>
        entry
            .GetComp(ROOM_TABLES_IDX)
            .Params.OfType<CompositeParam>()
            .Where(table => !table.IsEmptyComp())
            .Take(TablesOfEntry)
            .Select(table => ReadTable(table, room));

    /// <summary>
    /// Notes the stakes of the first table where a stake may be doubled, and of the first where it may be doubled twice.
    /// </summary>
    private static void NoteDoublingStakes(List<TableModel> tables)
    {
        var lobby = Bg.M.lobby;
        if (lobby.minDoubleTableStake == 0)
            lobby.minDoubleTableStake = tables.Find(table => table.maxDoubleValue > 1)?.bet ?? 0;
        if (lobby.minRedoubleTableStake == 0)
            lobby.minRedoubleTableStake = tables.Find(table => table.maxDoubleValue > 3)?.bet ?? 0;
    }

    private static List<RoomModel> MakeRooms(List<TableModel> tables, List<string> names)
    {
        var rooms = tables
            .Chunk(TablesOfRoom)
            .Select(
                (chunk, i) =>
                    new RoomModel
                    {
                        id = i + 1,
                        name = names.ElementAtOrDefault(i) ?? "",
                        tables = [.. chunk],
                    }
            )
            .ToList();
        foreach (var room in rooms)
            room.tables.ForEach(table => table.roomIndex = room.id);
        return rooms;
    }

    private void Show(LobbyModel lobby)
    {
        var opens = isFirstTime && !lobby.isLobbyShown;
        if (opens)
            isFirstTime = false;
        if (opens || lobby.logoutFromFacebook || lobby.logInToFacebook || lobby.logInToApple)
            Bg.C.lobby.OnGetRooms();
        else
            lobby.onRoomsChanged.SafeInvoke();
    }
}
