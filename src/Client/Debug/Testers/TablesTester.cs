namespace Kestrune.Client.Debug;

/// <summary>Leads to any table, whatever the lobby shows.</summary>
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

    /// <summary>Their stakes, what somebody must have to sit down, and what the highest cube is worth.</summary>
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

    /// <summary>Which features reward an event of games at a table, and with how much.</summary>
    /// <param name="tableId">From the list of all tables.</param>
    /// <param name="gameEvent">2 is a double.</param>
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
