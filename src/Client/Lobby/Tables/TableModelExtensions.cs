namespace Kestrune.Client.Lobby;

/// <summary>Tells whether a table is open, whether the player can pay for a game there, and by which rules it is played.</summary>
public static class TableModelExtensions
{
    /// <summary>The number of the board on which each side has only three checkers.</summary>
    public const int ShortGameBoard = 100;

    public static bool IsComingSoon(this TableModel table) => table.lockMode == ServerLockMode.LOCKED;

    public static ServerLockMode GetServerLockMode(this TableModel table) => table.lockMode;

    public static bool IsTableActive(this TableModel table) => table.unLocked && table.lockMode == ServerLockMode.OPEN;

    /// <summary>The number of games at the table that the player's vouchers pay for.</summary>
    public static int GetVoucherCount(this TableModel? table) => table.GetVouchers().Sum(voucher => voucher.quantity);

    /// <summary>The player's vouchers that pay for games at the table.</summary>
    public static List<VoucherModel> GetVouchers(this TableModel? table) =>
        table == null || table.IsComingSoon() || table.gameType.IsTournament()
            ? []
            : Bg.M.voucherGroup.vouchers.FindAll(voucher => voucher.value == table.bet && !voucher.isExpired);

    public static bool CanEnter(this TableModel table) =>
        Bg.M.player.totalBalance >= table.bet || table.GetVoucherCount() > 0;

    /// <summary>Whether each side has only three checkers at this table.</summary>
    public static bool IsShortGame(this TableModel table) =>
        table is { isSpecial: true, specialBoardId: ShortGameBoard };

    /// <summary>
    /// The last word of the keys under which the texts call and explain the table's own rules; empty for plain backgammon.
    /// </summary>
    public static string GetRules(this TableModel table) =>
        table.coinsForPointsRate >= 1 ? "points"
        : table.IsShortGame() ? "short"
        : table.variant ?? "";

    /// <summary>What the table's own rules change, and what that costs, in one sentence; empty for plain backgammon.</summary>
    public static string DescribeRules(this TableModel table) =>
        table.GetRules() switch
        {
            "points" => Bg.M.text.GetText("table rule points in coins", Currency.WithCoin(table.coinsForPointsRate)),
            var rules => Bg.M.text.GetText($"table rule {rules}"),
        };
}
