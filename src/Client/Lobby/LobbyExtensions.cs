namespace Kestrune.Client.Lobby;

/// <summary>Finds rooms and tables of the lobby; where several fit, the first one.</summary>
public static class LobbyExtensions
{
    public static LobbyModel lobby => Bg.M.lobby;

    public static List<RoomModel> rooms => lobby.rooms;

    public static RoomModel? GetRoomById(this LobbyModel lobby, int roomId) => lobby.rooms.Find(r => r.id == roomId);

    public static RoomModel? GetRoomByTableId(this LobbyModel lobby, int tableId) =>
        lobby.rooms.Find(room => room.tables.Exists(table => table.id == tableId));

    /// <summary>The id of the room that holds a table; 0 when none does.</summary>
    public static int GetRoomIdByTableId(this LobbyModel lobby, int tableId) =>
        lobby.GetRoomByTableId(tableId)?.id ?? 0;

    public static TableModel? GetTableById(this LobbyModel lobby, RoomModel? room, int tableId) =>
        room?.tables.Find(table => table.id == tableId);

    public static TableModel? GetTableById(this LobbyModel lobby, int tableId) =>
        lobby.AllTables().FirstOrDefault(table => table.id == tableId);

    public static TableModel? GetTableByBet(this LobbyModel lobby, long bet) =>
        lobby.AllTables().FirstOrDefault(table => table.bet == bet);

    /// <summary>The first table of the first room with games for coins; null until the rooms are known.</summary>
    public static TableModel? GetFirstTable(this LobbyModel lobby) =>
        lobby.GetCashRooms().SelectMany(room => room.tables).FirstOrDefault();

    /// <summary>The table of the player's game, or the one they have chosen last; null when the lobby doesn't hold it.</summary>
    public static TableModel? GetCurrentTable(this LobbyModel lobby) =>
        lobby.GetTableById(lobby.GetRoomById(Bg.M.gameCollection.roomId), Bg.M.gameCollection.tableId);

    public static IEnumerable<int> GetTableIds(this LobbyModel lobby) => lobby.AllTables().Select(table => table.id);

    /// <summary>
    /// The rooms that the lobby shows, in their order: all but the two that the client makes for special tables and
    /// tournaments.
    /// </summary>
    public static IEnumerable<RoomModel> GetCashRooms(this LobbyModel lobby) =>
        lobby.rooms.Where(r => r.id is not (LobbyModel.SPECIAL_ROOM_ID or LobbyModel.TOURNAMENTS_ROOM_ID));

    /// <summary>The name of the room's city in the player's language.</summary>
    public static string GetLocalName(this RoomModel room) =>
        Bg.M.text.GetText($"city {room.name.ToLowerInvariant()}") is { Length: > 0 } local ? local : room.name;

    private static IEnumerable<TableModel> AllTables(this LobbyModel lobby) => lobby.rooms.SelectMany(r => r.tables);
}
