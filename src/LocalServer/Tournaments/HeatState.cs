namespace Kestrune.LocalServer.Tournaments;

/// <summary>What the players of a round wait for; the letters are those of the wire.</summary>
public enum Stage
{
    /// <summary>For more players.</summary>
    Waiting = 'W',

    /// <summary>All are there: a last moment to leave.</summary>
    Full = 'C',

    /// <summary>Everybody sees whom he meets first.</summary>
    Drawn = 'F',
    Playing = 'R',

    /// <summary>Between the last game of a set and the first of the next.</summary>
    Between = 'B',
}

/// <summary>A round under way as it is kept on disk.</summary>
public sealed class HeatState
{
    public const string Kind = "heat";

    /// <summary>Nobody has come so far yet.</summary>
    public const int Open = -1;

    public required long Id { get; init; }
    public required int Tournament { get; init; }
    public required int Round { get; init; }
    public Stage Stage { get; set; }
    public List<Seat> Players { get; init; } = [];

    /// <summary>How a match stands, by the players' order.</summary>
    public int[] Points { get; init; } = [0, 0];

    /// <summary>
    /// Which of the players has come where: the winner at 1, and below every place k the two that play for it, 2k and
    /// 2k + 1. Place 0 isn't used.
    /// </summary>
    public int[] Places { get; set; } = [];

    public HeatState Copy() =>
        new()
        {
            Id = Id,
            Tournament = Tournament,
            Round = Round,
            Stage = Stage,
            Players = [.. Players],
            Points = [.. Points],
            Places = [.. Places],
        };
}
