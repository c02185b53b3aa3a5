namespace Kestrune.Client.Lobby;

/// <summary>Finds the table that suits the player, in a room or in any list of tables.</summary>
public static class RoomAdvice
{
    /// <summary>A stake is safe if the player's balance is at least this many times as large.</summary>
    private const int SafeShare = 20;

    /// <summary>
    /// The table with the highest stake that the player can easily afford, or else the cheapest one that they can
    /// enter; null when they can enter none.
    /// </summary>
    public static TableModel? GetRecommendedTable(this RoomModel room) => Recommend(room.tables);

    /// <summary>The room with the table that suits the player best; null when they can enter none.</summary>
    public static RoomModel? GetRecommendedRoom(this LobbyModel lobby) =>
        Recommend(lobby.GetCashRooms().SelectMany(room => room.tables)) is { } table
            ? lobby.GetRoomByTableId(table.id)
            : null;

    /// <inheritdoc cref="GetRecommendedTable"/>
    public static TableModel? Recommend(IEnumerable<TableModel> tables)
    {
        var open = tables.Where(table => table.IsTableActive() && table.CanEnter()).ToList();
        return open.Where(table => table.bet <= Bg.M.player.totalBalance / SafeShare).MaxBy(table => table.bet)
            ?? open.MinBy(table => table.bet);
    }

    /// <summary>
    /// The table to which a button leads: the recommended one or, for a player who can enter none, the cheapest that is open. There
    /// the player is told of free coins. Null when no table is open.
    /// </summary>
    public static TableModel? FindWayOn(IEnumerable<TableModel> tables)
    {
        var open = tables.Where(table => table.IsTableActive()).ToList();
        return Recommend(open) ?? open.MinBy(table => table.bet);
    }
}
