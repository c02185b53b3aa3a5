namespace Kestrune.LocalServer.Tournaments;

/// <summary>The stages of a tournament's round, with the letters by which clients know them.</summary>
public enum Stage
{
    /// <summary>The round waits for more players.</summary>
    Waiting = 'W',

    /// <summary>All players are there, and have a last moment to leave.</summary>
    Full = 'C',

    /// <summary>The pairs are drawn, and everybody sees their first opponent.</summary>
    Drawn = 'F',
    Playing = 'R',

    /// <summary>The time between two sets, or between two games of a match.</summary>
    Between = 'B',
}

/// <summary>A running round of a tournament, as it is stored.</summary>
public sealed class HeatState
{
    public const string Kind = "heat";

    /// <summary>Stands for a place in the pyramid that nobody has reached yet.</summary>
    public const int Open = -1;

    public required long Id { get; init; }
    public required int Tournament { get; init; }
    public required int Round { get; init; }
    public Stage Stage { get; set; }
    public List<Seat> Players { get; init; } = [];

    /// <summary>The points that each player has in a match, in the order of <see cref="Players"/>.</summary>
    public int[] Points { get; init; } = [0, 0];

    /// <summary>
    /// For each place of the pyramid, the index in <see cref="Players"/> of the player who has reached it, or <see cref="Open"/>.
    /// Place 1 is the winner's, and the players at 2k and 2k + 1 play for place k. Place 0 isn't used.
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
