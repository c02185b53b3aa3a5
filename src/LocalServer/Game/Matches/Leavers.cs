namespace Kestrune.LocalServer;

/// <summary>
/// By whom a player was left at once today. It counts as a win once for each of them, and for a few: else one person with two
/// programs, or with ever new accounts, would win without playing.
/// </summary>
internal sealed record Leavers(DateOnly Day, HashSet<long> Players)
{
    private const string Kind = "leavers";
    private const int MostThatCount = 3;

    /// <returns>Whether the winner gets no more than the coins.</returns>
    public static bool Note(Transaction work, long winner, long leaver)
    {
        var today = Days.DateOf(work, winner);
        var leavers = work.Read<Leavers>(Kind, winner) is { } kept && kept.Day == today ? kept : new(today, []);
        if (leavers.Players.Count >= MostThatCount || !leavers.Players.Add(leaver))
            return true;
        work.Write(Kind, winner, leavers);
        return false;
    }
}
