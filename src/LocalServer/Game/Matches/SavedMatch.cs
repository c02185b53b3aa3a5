namespace Kestrune.LocalServer;

/// <summary>A running game as it is stored. The seats are white's and black's.</summary>
public sealed record SavedMatch
{
    public const string Kind = "game";

    public required long Id { get; init; }

    /// <summary>
    /// The id of the game that began the row of rematches to which this one belongs; the game's own id if it isn't a rematch.
    /// </summary>
    public required long FirstId { get; init; }
    public required int Table { get; init; }

    /// <summary>The id of the host to which the game belongs, or 0.</summary>
    public long Host { get; init; }

    /// <summary>Whether one player has invited the other, so that the game counts in their score against each other.</summary>
    public bool AreFriends { get; init; }
    public required long MaxLoss { get; init; }

    /// <summary>Whether the two players have met so often today that the game only brings its stake.</summary>
    public bool HaveMetTooOften { get; init; }
    public required Seat[] Seats { get; init; }
    public required GameState Game { get; init; }
}
