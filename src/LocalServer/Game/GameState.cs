using System.Text.Json.Serialization;

namespace Kestrune.LocalServer;

/// <summary>A game between two of its steps, in plain values for storage.</summary>
public sealed record GameState
{
    public required IReadOnlyList<Roll> OpeningThrows { get; init; }
    public required Phase Phase { get; init; }
    public required Side Mover { get; init; }

    /// <summary>The position at the beginning of the turn, in the counts that <see cref="BoardCounts"/> describes.</summary>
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

    /// <summary>The steps of the present turn, each from one place to another, as its side counts.</summary>
    public IReadOnlyList<int[]> Steps { get; init; } = [];

    /// <summary>The time that the present turn has taken.</summary>
    public TimeSpan Spent { get; init; }
    public required TimeSpan[] Reserves { get; init; }

    /// <summary>The number of the turn that throws next. The first turn has its dice from the opening throws.</summary>
    [JsonIgnore]
    public int NextThrow => Roll is null && Turns > 1 ? Turns : Turns + 1;
}
