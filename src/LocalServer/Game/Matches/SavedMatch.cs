namespace Kestrune.LocalServer;

/// <summary>A running game as it is kept on disk. The seats are white's and black's.</summary>
public sealed record SavedMatch
{
    public const string Kind = "game";

    public required long Id { get; init; }

    /// <summary>The first game that these two played in a row; this one's own id when it is the first.</summary>
    public required long FirstId { get; init; }
    public required int Table { get; init; }

    /// <summary>What the game is a part of, or 0.</summary>
    public long Host { get; init; }

    /// <summary>One has invited the other: the game counts between the two.</summary>
    public bool AreFriends { get; init; }
    public required long MaxLoss { get; init; }

    /// <summary>It brings neither experience nor anything else.</summary>
    public bool HaveMetTooOften { get; init; }
    public required Seat[] Seats { get; init; }
    public required GameState Game { get; init; }
}
