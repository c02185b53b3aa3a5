namespace Kestrune.Client.Game;

/// <summary>What the server tells at the beginning of a turn.</summary>
public sealed class StartTurnModel
{
    public long gameId { get; set; }

    public BgColor currentTurnColor { get; set; }

    public List<int> checkers { get; set; } = [];

    /// <summary>The seconds left on the clock that the side to move has for the whole game.</summary>
    public int remainingGlobalTime { get; set; }

    /// <summary>The colour of the side that owns the doubling cube; NoOwner if neither side does.</summary>
    public BgColor doubleSideColor { get; set; }

    public bool hasPossibleMoves { get; set; }
}
