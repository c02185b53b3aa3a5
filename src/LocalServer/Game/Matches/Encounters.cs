namespace Kestrune.LocalServer;

/// <summary>
/// Counts the games between the same two people in a day. Who plays on after many of them plays for the stake alone, else two
/// accounts of one person could give up to each other and earn without end.
/// </summary>
internal sealed record Encounters(DateOnly Day, Dictionary<long, int> Games)
{
    private const string Kind = "encounters";
    private const int MostThatCount = 20;

    /// <summary>Two people sit down.</summary>
    /// <returns>Whether their game brings more than the stake.</returns>
    public static bool Note(Transaction work, long one, long other)
    {
        var (player, opponent) = (Math.Min(one, other), Math.Max(one, other));
        var met = Today(work, player);
        met.Games[opponent] = met.Games.GetValueOrDefault(opponent) + 1;
        work.Write(Kind, player, met);
        return met.Games[opponent] <= MostThatCount;
    }

    /// <summary>Whether the next game of two people will bring no more than the stake.</summary>
    public static bool WereEnough(Transaction work, long one, long other) =>
        Today(work, Math.Min(one, other)).Games.GetValueOrDefault(Math.Max(one, other)) >= MostThatCount;

    private static Encounters Today(Transaction work, long player)
    {
        var today = Days.DateOf(work, player);
        return work.Read<Encounters>(Kind, player) is { } met && met.Day == today ? met : new(today, []);
    }
}
