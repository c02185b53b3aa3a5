namespace Kestrune.Client.Debug;

/// <summary>Cheats that list the tables, and lead to any of them.</summary>
[CheatClass("Tables")]
public static class TablesTester
{
    [CheatMethod(ClosesPanel = true)]
    public static void Play(int tableId)
    {
        if (Bg.M.lobby.GetTableById(tableId) is { } table)
            Bg.C.tables.OnPlayClick(table, showCloseBtn: true, OpenTableRequestOrigin.Unknown);
        else
            Bg.ReportError($"There is no table {tableId}.");
    }

    /// <summary>
    /// Logs all tables, with the stake, the most that a player can lose, and the stake at the highest value of the cube.
    /// </summary>
    [CheatMethod]
    public static void LogTables()
    {
        foreach (var room in Bg.M.lobby.rooms)
        {
            var tables = room.tables.Select(table =>
                $"{table.id}({FormatUtils.FormatBuyIn(Short(table.bet))} of {FormatUtils.FormatPrice(Short(table.minBalance))}, up to {FormatUtils.FormatJackpot((double)table.bet * table.maxDoubleValue)})"
            );
            Bg.Report($"{room.id}: {FormatUtils.FormatList(tables, " ")}");
        }
    }

    /// <summary>Logs the features that reward an event in games at a table, and the rewards.</summary>
    /// <param name="tableId">The id of the table, as <see cref="LogTables"/> writes it.</param>
    /// <param name="gameEvent">The number of the event; 2 is a double.</param>
    [CheatMethod]
    public static void LogRewards(int tableId, int gameEvent)
    {
        if (Bg.M.lobby.GetTableById(tableId) is not { } table)
            return;
        foreach (var feature in Bg.C.GetFeatures())
            if (feature.GetTableConfig(table)?.GetEvent(gameEvent, out var rewarded) == true)
                Bg.Report($"{feature.name}: {rewarded!.itemValue}");
    }

    private static int Short(long coins) => (int)Math.Min(coins, int.MaxValue);
}
