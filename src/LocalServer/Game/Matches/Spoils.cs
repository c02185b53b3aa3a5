namespace Kestrune.LocalServer;

/// <summary>
/// What a player has won today from newcomers. Anybody can begin with as many accounts as he likes, so what they are given mustn't
/// come together in one purse.
/// </summary>
internal sealed record Spoils(DateOnly Day, long Coins)
{
    private const string Kind = "spoils";

    /// <summary>Before this level an account may have been made for its coins alone.</summary>
    private const int Experienced = 8;

    /// <summary>And before this age, since two programs are there within a minute.</summary>
    private static readonly TimeSpan Trial = TimeSpan.FromDays(1);

    /// <summary>So many days after a new purse it may still be that one which he loses.</summary>
    private const int DaysOfNewPurse = 7;

    /// <summary>So many stakes are all that newcomers have who can well afford theirs.</summary>
    private const int Purse = 20;

    /// <summary>What neither of two can win more of from the other today.</summary>
    public static long Left(Transaction work, long one, long other, DateTimeOffset now) =>
        Math.Min(LeftFor(work, one, other, now), LeftFor(work, other, one, now));

    /// <summary>The same for a game at a table: nothing when it isn't a whole stake, since players are told one or the other.</summary>
    public static long LeftAt(Table table, Transaction work, long one, long other, DateTimeOffset now) =>
        Left(work, one, other, now) is var left && left < table.Bet ? 0 : left;

    /// <summary>What newcomers win back counts, too.</summary>
    public static void Note(Transaction work, long winner, long loser, long coins, DateTimeOffset now)
    {
        Add(winner, loser, coins);
        Add(loser, winner, -coins);

        void Add(long player, long other, long won)
        {
            if (FindNewcomer(work, other, now) is not null)
            {
                var spoils = Of(work, player);
                work.Write(Kind, player, spoils with { Coins = spoils.Coins + won });
            }
        }
    }

    private static long LeftFor(Transaction work, long player, long other, DateTimeOffset now) =>
        FindNewcomer(work, other, now) is { } newcomer
            ? Math.Max(0, Purse * newcomer.Measure - Of(work, player).Coins)
            : long.MaxValue;

    /// <summary>Nobody who has just been deleted: whoever asks about him is to learn that elsewhere.</summary>
    private static Account? FindNewcomer(Transaction work, long player, DateTimeOffset now) =>
        work.Read<Account>(Accounts.Kind, player) is { } account
        && (account.Level < Experienced || now - account.Registered < Trial || HasNewPurse(account, now))
            ? account
            : null;

    private static bool HasNewPurse(Account account, DateTimeOffset now) =>
        account.LastRefill.AddDays(DaysOfNewPurse) > DateOnly.FromDateTime(now.UtcDateTime);

    private static Spoils Of(Transaction work, long player)
    {
        var today = Days.DateOf(work, player);
        return work.Read<Spoils>(Kind, player) is { } spoils && spoils.Day == today ? spoils : new(today, 0);
    }
}
