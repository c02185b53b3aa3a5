namespace Kestrune.LocalServer;

/// <summary>
/// The first opponents who have left a player's games at once today. Only a few such games in a day, each against another
/// opponent, bring the player more than coins: otherwise one person with many accounts could earn experience and prizes without
/// playing.
/// </summary>
internal sealed record Leavers(DateOnly Day, HashSet<long> Players)
{
    private const string Kind = "leavers";
    private const int MostThatCount = 3;

    /// <summary>Notes that a player's game was left at once.</summary>
    /// <returns>Whether the winner gets nothing but coins for the game.</returns>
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
