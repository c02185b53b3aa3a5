namespace Kestrune.LocalServer.Tournaments;

/// <summary>
/// The cups for a tournament's final: gold for the winner, silver for the second. The value is the number of the cup's picture.
/// </summary>
public enum Cup
{
    None = 0,
    Gold = 1,
    Silver = 2,
}

/// <summary>What a player has won in tournaments.</summary>
public sealed class TournamentRecord
{
    private const string Kind = "tournament record";

    /// <summary>
    /// How many levels above that of a tournament one of the server's own opponents must be to begin with the most wins.
    /// </summary>
    private const int LevelsForMostWins = 40;

    public required long Player { get; init; }

    /// <summary>How many tickets the player has for each round, by the round's id.</summary>
    public Dictionary<int, int> Tickets { get; init; } = [];

    /// <summary>How many finals the player has won, by the id of the tournament.</summary>
    public Dictionary<int, int> Wins { get; init; } = [];

    /// <summary>How many finals the player has left with the second prize, by the id of the tournament.</summary>
    public Dictionary<int, int> Seconds { get; init; } = [];

    public int Played { get; set; }

    public static TournamentRecord Read(Transaction work, long player) =>
        work.Read<TournamentRecord>(Kind, player) ?? new() { Player = player };

    /// <summary>The records of all who have won a final, by the ids of the players or of the server's own opponents.</summary>
    public static IReadOnlyDictionary<long, TournamentRecord> Winners(Store store) =>
        store.Digest<TournamentRecord, TournamentRecord>(Kind, record => record.Wins.Count > 0 ? record : null);

    public static TournamentRecord Change(Transaction work, long player, Action<TournamentRecord> change)
    {
        var record = Read(work, player);
        change(record);
        work.Write(Kind, player, record);
        return record;
    }

    public static void Count(Dictionary<int, int> finals, int tournament) =>
        finals[tournament] = finals.GetValueOrDefault(tournament) + 1;

    public void AddTicket(Round round) => Tickets[round.Id] = Tickets.GetValueOrDefault(round.Id) + 1;

    public int WinsOf(Tournament tournament) => Wins.GetValueOrDefault(tournament.Id) + HeadStart(tournament);

    public int RingsOf(Tournament tournament) => WinsOf(tournament) / tournament.WinsForRing;

    /// <summary>How many wins the player has on the way to the next ring.</summary>
    public int StepsOf(Tournament tournament) => WinsOf(tournament) % tournament.WinsForRing;

    /// <summary>The number of the best ring that the player has won in tournaments up to this level; 0 for none.</summary>
    public int BestRing(int level) =>
        Tournament
            .All.Where(one => one.Level <= level && RingsOf(one) > 0)
            .Select(one => one.Ring)
            .DefaultIfEmpty()
            .Max();

    public Cup BestCup(int level) =>
        Tournament.All.Any(one => one.Level <= level && WinsOf(one) > 0) ? Cup.Gold
        : Seconds.Count > 0 ? Cup.Silver
        : Cup.None;

    /// <summary>
    /// The wins with which the server's own opponents begin, as if they had played before: up to twelve, and hardly any in
    /// tournaments that an opponent's level has only just opened. 0 for people.
    /// </summary>
    private int HeadStart(Tournament tournament)
    {
        if (Persona.All.FirstOrDefault(one => one.Id == Player) is not { } persona)
            return 0;
        var levels = Math.Clamp(Opponents.StartLevel(persona) - tournament.Level, 0, LevelsForMostWins);
        return (int)(Player * 7 + tournament.Id) % 13 * levels / LevelsForMostWins;
    }
}
