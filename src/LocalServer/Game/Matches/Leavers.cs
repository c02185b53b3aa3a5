namespace Kestrune.LocalServer;

/// <summary>
/// The opponents who have left a player's games at once today. Only for the first few of them, and once for each, the player
/// gets more than coins: otherwise somebody with two programs, or with ever new accounts, could earn experience and prizes
/// without playing.
/// </summary>
internal sealed record Leavers(DateOnly Day, HashSet<long> Players)
{
    private const string Kind = "leavers";
    private const int MostThatCount = 3;

    /// <summary>Notes that a player's game was left at once.</summary>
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
