using System.Collections.Immutable;

namespace Kestrune.LocalServer;

/// <summary>Something that has just happened in a game, such as a roll or a step.</summary>
public abstract record GameEvent(Side Side);

/// <summary>
/// A side's turn has begun. The side can't move if it has a checker on the bar and the other side's home is closed.
/// </summary>
public sealed record TurnStarted(Side Side, bool CanMove) : GameEvent(Side);

/// <summary>A side has rolled the dice.</summary>
/// <param name="Playable">The dice that can be played, the larger one first; up to four after a double.</param>
/// <param name="Forced">The steps of the only legal move; empty when there are several, or none.</param>
public sealed record DiceRolled(Side Side, Roll Roll, ImmutableArray<int> Playable, ImmutableArray<Step> Forced)
    : GameEvent(Side);

/// <summary>A side has moved a checker. Both places are counted as that side sees the board.</summary>
/// <param name="Left">How many of the side's checkers have stayed at the place that the checker has left.</param>
public sealed record CheckerMoved(Side Side, int From, int To, bool Hit, int Left) : GameEvent(Side);

/// <summary>A side has taken back the last step of its turn.</summary>
public sealed record StepUndone(Side Side) : GameEvent(Side);

/// <summary>A side has ended its turn, and the next one is about to begin.</summary>
public sealed record TurnEnded(Side Side) : GameEvent(Side);

/// <summary>A side has offered a double; the value is what the cube would then show.</summary>
public sealed record DoubleOffered(Side Side, int Value) : GameEvent(Side);

/// <summary>A double was answered. The value is what the cube shows now, or for a redouble what it would show next.</summary>
public sealed record DoubleAnswered(Side Side, DoubleAnswer Answer, int Value) : GameEvent(Side);

/// <summary>The turn's own time is over; the side's reserve runs from now on.</summary>
public sealed record TurnTimeUsedUp(Side Side) : GameEvent(Side);

/// <summary>The game is over; the event's side is the winner.</summary>
public sealed record GameEnded(GameResult Result) : GameEvent(Result.Winner);
