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
    public static bool Note(Transaction work, long one, long other, DateTimeOffset now)
    {
        var (player, opponent) = (Math.Min(one, other), Math.Max(one, other));
        var today = DateOnly.FromDateTime(now.UtcDateTime);
        var met = work.Read<Encounters>(Kind, player);
        if (met?.Day != today)
            met = new(today, []);
        met.Games[opponent] = met.Games.GetValueOrDefault(opponent) + 1;
        work.Write(Kind, player, met);
        return met.Games[opponent] <= MostThatCount;
    }
}
