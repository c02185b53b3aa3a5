namespace Kestrune.Client.Lobby;

/// <summary>Says how much a game can bring or cost, in the same words at the table's card and during the game.</summary>
public static class Risk
{
    /// <param name="most">The most coins that the loser pays.</param>
    /// <param name="paid">The coins of these that a voucher pays for the player.</param>
    public static string Describe(double most, double paid) =>
        $"{Bg.M.text.GetText(KeyFor(paid))} {Currency.WithCoin(most - paid)}";

    /// <summary>What a game at the table can bring or cost the player, whose next stake a voucher may pay.</summary>
    public static string Describe(TableModel table) =>
        $"{Bg.M.text.GetText(KeyAt(table))} {Currency.WithCoin(MostAt(table))}";

    /// <summary>The key of the words before <see cref="MostAt"/>.</summary>
    public static string KeyAt(TableModel table) => KeyFor(PaidAt(table));

    /// <summary>
    /// The most coins that a game at the table can cost the player, who can't lose more than they have. Without a voucher, it can bring
    /// as much.
    /// </summary>
    public static long MostAt(TableModel table) =>
        table.CanEnter() ? Math.Min(table.minBalance - PaidAt(table), Bg.M.player.totalBalance) : table.minBalance;

    private static long PaidAt(TableModel table) => table.GetVoucherCount() > 0 ? table.bet : 0;

    private static string KeyFor(double paid) => paid > 0 ? "free stake lose up to" : "info cash max win";
}
