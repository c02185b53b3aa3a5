namespace Kestrune.LocalServer;

/// <summary>
/// Counts the games outside of tournaments that the same two players have with each other in a day. After many of them, further
/// games only bring their stake: otherwise one person with two accounts could earn without end.
/// </summary>
internal sealed record Encounters(DateOnly Day, Dictionary<long, int> Games)
{
    private const string Kind = "encounters";
    private const int MostThatCount = 20;

    /// <summary>Counts a game of two players.</summary>
    /// <returns>Whether the game brings more than its stake.</returns>
    public static bool Note(Transaction work, long one, long other)
    {
        var (player, opponent) = (Math.Min(one, other), Math.Max(one, other));
        var met = Today(work, player);
        met.Games[opponent] = met.Games.GetValueOrDefault(opponent) + 1;
        work.Write(Kind, player, met);
        return met.Games[opponent] <= MostThatCount;
    }

    /// <summary>Whether two players have had so many games today that the next one only brings its stake.</summary>
    public static bool WereEnough(Transaction work, long one, long other) =>
        Today(work, Math.Min(one, other)).Games.GetValueOrDefault(Math.Max(one, other)) >= MostThatCount;

    private static Encounters Today(Transaction work, long player)
    {
        var today = Days.DateOf(work, player);
        return work.Read<Encounters>(Kind, player) is { } met && met.Day == today ? met : new(today, []);
    }
}
