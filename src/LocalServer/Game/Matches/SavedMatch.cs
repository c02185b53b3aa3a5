namespace Kestrune.LocalServer;

/// <summary>A running game as it is stored. White's seat comes first.</summary>
public sealed record SavedMatch
{
    public const string Kind = "game";

    public required long Id { get; init; }

    /// <summary>The id of the first game in a row of rematches; the game's own id if it isn't a rematch.</summary>
    public required long FirstId { get; init; }
    public required int Table { get; init; }

    /// <summary>The id of the <see cref="IGameHost"/> to which the game belongs; 0 for none.</summary>
    public long Host { get; init; }

    /// <summary>Whether one player has invited the other, so that the game counts in their score against each other.</summary>
    public bool AreFriends { get; init; }
    public required long MaxLoss { get; init; }

    /// <summary>The factor on the experience that the game brings.</summary>
    public double Boost { get; init; } = 1;

    /// <summary>Whether the two players have met so often today that the game only brings its stake.</summary>
    public bool HaveMetTooOften { get; init; }
    public required Seat[] Seats { get; init; }
    public required GameState Game { get; init; }
}
