namespace Kestrune.LocalServer;

/// <summary>Says what a code is worth to a player, and pays it once.</summary>
public sealed class BonusCodes(Store store, BonusPlan plan, TimeProvider time)
{
    public (BonusCodeStatus Status, int Coins) Check(long player, string code) =>
        store.Do(work =>
        {
            var status = Check(work, player, code, out var known);
            return (status, known?.Coins ?? 0);
        });

    /// <summary>The account afterwards comes only with a code that was paid.</summary>
    public (BonusCodeStatus Status, int Coins, Account? Account) Claim(long player, string code) =>
        store.Do(work =>
        {
            var status = Check(work, player, code, out var known);
            if (status != BonusCodeStatus.Ok)
                return (status, 0, null);
            Accounts.Settle(work, Payment(player, known!), (player, account => account.Coins += known!.Coins));
            work.Count(Counter(known!));
            return (status, known!.Coins, (Account?)Accounts.Read(work, player));
        });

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

/// <summary>The numbers by which clients are told.</summary>
public enum BonusCodeStatus
{
    Ok = 0,
    Unknown = 1,
    AlreadyClaimed = 2,
    Expired = 3,
    UsedUp = 4,
}
