namespace Kestrune.Client.Game;

/// <summary>How a turn begins.</summary>
public sealed class StartTurnModel
{
    public long gameId { get; set; }

    public BgColor currentTurnColor { get; set; }

    public List<int> checkers { get; set; } = [];

    /// <summary>Seconds left on the mover's clock of the whole game.</summary>
    public int remainingGlobalTime { get; set; }

    /// <summary>The owner of the cube.</summary>
    public BgColor doubleSideColor { get; set; }

    public bool hasPossibleMoves { get; set; }
}
