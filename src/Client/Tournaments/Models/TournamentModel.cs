namespace Kestrune.Client.Tournaments;

/// <summary>The tournament at which the player looks, or in which they play.</summary>
public class TournamentModel
{
    private string? _name;

    public int id { get; set; }

    /// <summary>The tournament's name as the server sends it, with "~" between its parts.</summary>
    public string boardName { get; set; } = "";

    public string? name
    {
        get => _name;
        set
        {
            boardName = value ?? "";
            _name = TournamentName.Shown(boardName);
        }
    }

    public RoomModel? room { get; set; }

    public List<TournamentRoundModel>? rounds { get; set; }

    public List<TourneyPlayerModel>? leaderboardEntries { get; set; }

    public TournamentType tournamentType { get; set; }

    /// <summary>
    /// The number of wins that the next ring takes, of which <see cref="trophyCurrSteps"/> were made so far; -1 when no ring
    /// follows.
    /// </summary>
    public int trophySteps { get; set; }

    public int trophyCurrSteps { get; set; }

    public int trophyNum { get; set; }

    public bool isEliminated { get; set; }

    public TournamentRoundModel? activeRound { get; set; }

    /// <summary>
    /// The names of the levels of tickets and prizes, from the lowest to the highest; null comes after the highest.
    /// </summary>
    public string?[] levelsArr { get; } = ["bronze", "silver", "gold", null];

    public bool IsRegular => tournamentType == TournamentType.Regular;

    public bool IsSeries => tournamentType == TournamentType.Series;

    public TournamentRoundModel? GetRoundById(int roundId) => rounds?.Find(round => round.id == roundId);

    /// <summary>Makes a round the active one in which nothing of the player's earlier tries is left.</summary>
    public void Enter(int roundId)
    {
        rounds = rounds?.ConvertAll(round => round.id == roundId ? round.Anew() : round);
        SetActiveRound(roundId);
    }

    public void SetActiveRound(int roundId)
    {
        activeRound = GetRoundById(roundId);
        if (activeRound == null)
            Bg.ReportError(
                $"not round with id:{roundId} found in rounds. valid values are:"
                    + string.Join(",", rounds?.Select(round => round.id) ?? [])
            );
    }
}
