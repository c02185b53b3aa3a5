using System.Text.Json.Serialization;

namespace Kestrune.LocalServer;

/// <summary>A game between two of its steps, in plain values, so that it can outlive the server.</summary>
public sealed record GameState
{
    public required IReadOnlyList<Roll> OpeningThrows { get; init; }
    public required Phase Phase { get; init; }
    public required Side Mover { get; init; }

    /// <summary>The position at the start of the turn, in the signed counts of the wire.</summary>
    public required int[] Board { get; init; }
    public required int[] Dice { get; init; }
    public Roll? Roll { get; init; }
    public Cube Cube { get; init; }
    public Offer Offer { get; init; }
    public bool MayDouble { get; init; }
    public bool RollsAgain { get; init; }

    /// <summary>The dice of this turn, when they are known before they are rolled.</summary>
    public Roll? Bonus { get; init; }
    public int Turns { get; init; }

    /// <summary>The steps of the turn under way, each from where and to where, as its side counts.</summary>
    public IReadOnlyList<int[]> Steps { get; init; } = [];

    /// <summary>Time that the turn has taken.</summary>
    public TimeSpan Spent { get; init; }
    public required TimeSpan[] Reserves { get; init; }

    /// <summary>The turn whose dice haven't fallen yet; those of the first one have been thrown to find out who begins.</summary>
    [JsonIgnore]
    public int NextThrow => Roll is null && Turns > 1 ? Turns : Turns + 1;
}
