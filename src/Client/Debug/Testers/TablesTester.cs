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

    private static int Short(long coins) => (int)Math.Min(coins, int.MaxValue);
}
