namespace Kestrune.Client.Lobby;

/// <summary>The lobby's rooms and tables, and the values of the configuration.</summary>
public partial class LobbyModel
{
    /// <summary>The id of the room that the client makes for tables that stand in none of the server's rooms.</summary>
    public const int SPECIAL_ROOM_ID = 100;
    public const int TOURNAMENTS_ROOM_ID = 200;

    private Dictionary<int, MissionModel> _missions = [];
    private bool _showVideoButton;

    public Action? onShowVideoBtnUpdate { get; set; }

    /// <summary>Called when the missions have changed and the request for their tables has ended.</summary>
    public Action? onMissionsDataUpdate { get; set; }

    /// <summary>Called when the server has sent the rooms again, so that their views can be updated.</summary>
    public Action? onRoomsChanged { get; set; }

    public Action? onSpecialRoomsDataUpdate { get; set; }

    /// <summary>Called with true when the lobby has built its rooms.</summary>
    public Action<bool>? onRoomsActivityChange { get; set; }

    public List<RoomModel> rooms { get; set; } = [];

    public Dictionary<int, MissionModel> missions
    {
        get => _missions;
        set
        {
            _missions = value;
            Bg.C.tables.ResquestTablesAsync([.. value.Values.SelectMany(mission => mission.GetTableIds())])
                .OnSettled(() => onMissionsDataUpdate.SafeInvoke());
        }
    }

    public bool showVideoButton
    {
        get => _showVideoButton;
        set
        {
            if (_showVideoButton == value)
                return;
            _showVideoButton = value;
            onShowVideoBtnUpdate.SafeInvoke();
        }
    }

    public RoomModel? specialRoom => FindRoom(SPECIAL_ROOM_ID);

    public IEnumerable<TableModel> GetSpecialRoomTables(IReadOnlyCollection<int>? ids = null) =>
        (specialRoom?.tables ?? []).Where(table => ids is not { Count: > 0 } || ids.Contains(table.id));

    public void AddSpecialTable(TableModel table)
    {
        var room = FindOrAddRoom(SPECIAL_ROOM_ID, "Special Room");
        table.roomIndex = rooms.IndexOf(room);
        Put(room, table);
    }

    public void AddTournamentTable(TableModel table) =>
        Put(FindOrAddRoom(TOURNAMENTS_ROOM_ID, "Tournaments Room"), table);

    /// <summary>The tables with the given ids, in the order of the ids; unknown ids are left out.</summary>
    public List<TableModel> GetTables(IEnumerable<int> ids)
    {
        var all = rooms.SelectMany(room => room.tables).ToList();
        var found = new List<TableModel>();
        foreach (var id in ids)
            if (all.Find(table => table.id == id && !found.Contains(table)) is { } table)
                found.Add(table);
        return found;
    }

    private RoomModel? FindRoom(int id) => rooms.Find(room => room.id == id);

    private RoomModel FindOrAddRoom(int id, string name)
    {
        if (FindRoom(id) is { } known)
            return known;
        var room = new RoomModel { id = id, name = name };
        rooms.Add(room);
        return room;
    }

    private static void Put(RoomModel room, TableModel table)
    {
        var index = room.tables.FindIndex(known => known.id == table.id);
        if (index < 0)
            room.tables.Add(table);
        else
            room.tables[index] = table;
    }
}
