using System.Collections.Immutable;

namespace Kestrune.LocalServer;

/// <summary>An event in a game, told at once.</summary>
public abstract record GameEvent(Side Side);

/// <summary>A side's turn has begun. On the bar before a closed home it can't move, and only ends its turn.</summary>
public sealed record TurnStarted(Side Side, bool CanMove) : GameEvent(Side);

/// <summary>The dice have fallen. If only one move is legal, its steps are told as well.</summary>
public sealed record DiceRolled(Side Side, Roll Roll, ImmutableArray<int> Playable, ImmutableArray<Step> Forced)
    : GameEvent(Side);

/// <summary>A checker has gone from one place to another, counted in its side's own direction.</summary>
public sealed record CheckerMoved(Side Side, int From, int To, bool Hit) : GameEvent(Side);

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
