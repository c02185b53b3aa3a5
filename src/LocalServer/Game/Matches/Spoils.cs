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

    /// <summary>So many stakes are all that newcomers have who can well afford theirs.</summary>
    private const int Purse = 20;

    /// <summary>What neither of two can win more of from the other today.</summary>
    public static long Left(Transaction work, long one, long other, DateTimeOffset now) =>
        Math.Min(LeftFor(work, one, other, now), LeftFor(work, other, one, now));

    /// <summary>What newcomers win back counts, too.</summary>
    public static void Note(Transaction work, long winner, long loser, long coins, DateTimeOffset now)
    {
        Add(winner, loser, coins);
        Add(loser, winner, -coins);

        void Add(long player, long other, long won)
        {
            if (IsNewcomer(work, other, out _))
            {
                var spoils = Of(work, player, now);
                work.Write(Kind, player, spoils with { Coins = spoils.Coins + won });
            }
        }
    }

    private static long LeftFor(Transaction work, long player, long other, DateTimeOffset now) =>
        IsNewcomer(work, other, out var measure)
            ? Math.Max(0, Purse * measure - Of(work, player, now).Coins)
            : long.MaxValue;

    private static bool IsNewcomer(Transaction work, long player, out long measure)
    {
        var account = Accounts.Read(work, player);
        measure = account.Measure;
        return account.Level < Experienced;
    }

    private static Spoils Of(Transaction work, long player, DateTimeOffset now)
    {
        var today = DateOnly.FromDateTime(now.UtcDateTime);
        return work.Read<Spoils>(Kind, player) is { } spoils && spoils.Day == today ? spoils : new(today, 0);
    }
}
