namespace Kestrune.LocalServer;

/// <summary>Checks what a bonus code is worth to a player, and pays it once.</summary>
public sealed class BonusCodes(Store store, BonusPlan plan, TimeProvider time)
{
    public (BonusCodeStatus Status, int Coins) Check(long player, string code) =>
        store.Do(work =>
        {
            var status = Check(work, player, code, out var known);
            return (status, known?.Coins ?? 0);
        });

    /// <summary>Pays the player the coins of a bonus code. The account is null if nothing was paid.</summary>
    public (BonusCodeStatus Status, int Coins, Account? Account) Claim(long player, string code) =>
        store.Do(work =>
        {
            var status = Check(work, player, code, out var known);
            if (status != BonusCodeStatus.Ok)
                return (status, 0, null);
            Accounts.Settle(work, Payment(player, known!), (player, account => account.Coins += known!.Coins));
            Count(work, player, known!);
            return (status, known!.Coins, (Account?)Accounts.Read(work, player));
        });

    /// <summary>
    /// After the player's first game, counts the player as a user of the codes that they have claimed. Players without a
    /// game don't count, so that one stranger with many devices can't use up a code.
    /// </summary>
    public void CountPlayer(long player) =>
        store.Do(work =>
        {
            if (Accounts.Read(work, player).Games.Played != 1)
                return;
            foreach (var code in plan.Codes.Where(code => code.Most != null))
                if (work.FindKey($"settled {Payment(player, code)}") is not null)
                    Count(work, player, code);
        });

    private static void Count(Transaction work, long player, BonusCode code)
    {
        if (Accounts.Read(work, player).Games.Played > 0 && Accounts.Settle(work, $"counted {Payment(player, code)}"))
            work.Count(Counter(code));
    }

    private static string Payment(long player, BonusCode code) => $"code {code.Code} of {player}";

    private static string Counter(BonusCode code) => $"code {code.Code}";

    private BonusCodeStatus Check(Transaction work, long player, string code, out BonusCode? known)
    {
        known = plan.Find(code);
        if (known is null)
            return BonusCodeStatus.Unknown;
        if (work.FindKey($"settled {Payment(player, known)}") is not null)
            return BonusCodeStatus.AlreadyClaimed;
        if (known.Until <= time.GetUtcNow())
            return BonusCodeStatus.Expired;
        return work.FindKey($"count {Counter(known)}") >= known.Most ? BonusCodeStatus.UsedUp : BonusCodeStatus.Ok;
    }
}

/// <summary>What became of a bonus code, numbered as clients know it.</summary>
public enum BonusCodeStatus
{
    /// <summary>The player got coins without a code, because too few were left.</summary>
    Paid = -1,
    Ok = 0,
    Unknown = 1,
    AlreadyClaimed = 2,
    Expired = 3,
    UsedUp = 4,
}
