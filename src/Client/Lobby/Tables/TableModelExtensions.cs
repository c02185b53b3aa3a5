namespace Kestrune.Client.Lobby;

/// <summary>Tells whether a table is open, and whether the player can pay for a game there.</summary>
public static class TableModelExtensions
{
    public static bool IsComingSoon(this TableModel table) => table.lockMode == ServerLockMode.LOCKED;

    public static ServerLockMode GetServerLockMode(this TableModel table) => table.lockMode;

    public static bool IsTableActive(this TableModel table) => table.unLocked && table.lockMode == ServerLockMode.OPEN;

    /// <summary>The number of games at the table that the player's vouchers pay for.</summary>
    public static int GetVoucherCount(this TableModel? table) =>
        table == null || table.IsComingSoon() || table.gameType.IsTournament()
            ? 0
            : Bg.M.voucherGroup.vouchers.Where(voucher => voucher.value == table.bet).Sum(voucher => voucher.quantity);

    public static bool CanEnter(this TableModel table) =>
        Bg.M.player.balance >= table.bet || table.GetVoucherCount() > 0;
}
