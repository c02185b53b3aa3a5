using System.Text.Json.Serialization;

namespace Kestrune.LocalServer;

/// <summary>A game as it is stored, even in the middle of a turn.</summary>
public sealed record GameState
{
    public required IReadOnlyList<Roll> OpeningThrows { get; init; }
    public required Phase Phase { get; init; }
    public required Side Mover { get; init; }

    /// <summary>The position at the beginning of the turn, in the form that <see cref="BoardCounts"/> describes.</summary>
    public required int[] Board { get; init; }
    public required int[] Dice { get; init; }
    public Roll? Roll { get; init; }
    public Cube Cube { get; init; }
    public Offer Offer { get; init; }
    public bool MayDouble { get; init; }
    public bool RollsAgain { get; init; }

    /// <summary>The roll that a lucky seven has brought for this turn; null when there was none.</summary>
    public Roll? Bonus { get; init; }
    public int Turns { get; init; }

    /// <summary>
    /// The steps of the present turn. Each is a pair of places, from and to, as the side that moves counts them.
    /// </summary>
    public IReadOnlyList<int[]> Steps { get; init; } = [];

    /// <summary>How much of the present turn's own time is used up. What the turn has taken from a reserve is missing there.</summary>
    public TimeSpan Spent { get; init; }
    public required TimeSpan[] Reserves { get; init; }

    /// <summary>The number of the next turn that throws new dice; the first turn uses those of the opening throw.</summary>
    [JsonIgnore]
    public int NextThrow => Turns > 1 && Phase != Phase.ToMove ? Turns : Turns + 1;
}
