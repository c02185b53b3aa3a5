namespace Kestrune.Client.Lobby;

/// <summary>Finds the table of a room that suits the player.</summary>
public static class RoomAdvice
{
    /// <summary>A player who stakes more than one part in so many of the balance may soon have nothing.</summary>
    private const int SafeShare = 20;

    /// <summary>The dearest table that the player can well afford, or else the cheapest that the player can enter at all.</summary>
    public static TableModel? GetRecommendedTable(this RoomModel room)
    {
        var open = room.tables.Where(table => table.IsTableActive() && table.CanEnter()).ToList();
        return open.Where(table => table.bet <= Bg.M.player.balance / SafeShare).MaxBy(table => table.bet)
            ?? open.MinBy(table => table.bet);
    }
}
