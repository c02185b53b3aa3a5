namespace Kestrune.LocalServer;

/// <summary>
/// The coins that a player has won from newcomers today. Anybody can open many accounts, so the coins that newcomers are given
/// mustn't all go to one player.
/// </summary>
internal sealed record Spoils(DateOnly Day, long Coins)
{
    private const string Kind = "spoils";

    /// <summary>The level below which an account counts as a newcomer's.</summary>
    private const int Experienced = 8;

    /// <summary>
    /// The age below which every account counts as a newcomer's, since two programs that play each other could gain levels within
    /// a minute.
    /// </summary>
    private static readonly TimeSpan Trial = TimeSpan.FromDays(1);

    /// <summary>For how many days after a refill of the purse an account counts as a newcomer's again.</summary>
    private const int DaysOfNewPurse = 7;

    /// <summary>How many stakes a player can win from newcomers in a day: as many as one newcomer's purse holds.</summary>
    private const int Purse = 20;

    /// <summary>The most coins that each of two players can still win from the other today.</summary>
    public static long Left(Transaction work, long one, long other, DateTimeOffset now) =>
        Math.Min(LeftFor(work, one, other, now), LeftFor(work, other, one, now));

    /// <summary>
    /// The most coins that two players can still win from each other at a table today; 0 if less than the table's stake.
    /// </summary>
    public static long LeftAt(Table table, Transaction work, long one, long other, DateTimeOffset now) =>
        Left(work, one, other, now) is var left && left < table.Bet ? 0 : left;

    /// <summary>
    /// Adds a game's coins to the winner's total of today if the loser is a newcomer, and takes them off the loser's total if
    /// the winner is one.
    /// </summary>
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

    /// <summary>The player's account if it counts as a newcomer's; null also for a player who has just been deleted.</summary>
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
