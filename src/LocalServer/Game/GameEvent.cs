using System.Collections.Immutable;

namespace Kestrune.LocalServer;

/// <summary>Something that happened in a game. When it is told, the game already stands as it left it.</summary>
public abstract record GameEvent(Side Side);

/// <summary>A side is to move. It can't when it stands on the bar before a closed home; then it only ends its turn.</summary>
public sealed record TurnStarted(Side Side, bool CanMove) : GameEvent(Side);

/// <summary>The dice fell. Where only one move is legal, its steps are told as well.</summary>
public sealed record DiceRolled(Side Side, Roll Roll, ImmutableArray<int> Playable, ImmutableArray<Step> Forced)
    : GameEvent(Side);

/// <summary>A checker went from one place to another, counted in its side's own direction.</summary>
public sealed record CheckerMoved(Side Side, int From, int To, bool Hit) : GameEvent(Side);

public sealed record StepUndone(Side Side) : GameEvent(Side);

public sealed record TurnEnded(Side Side) : GameEvent(Side);

public sealed record DoubleOffered(Side Side, int Value) : GameEvent(Side);

/// <summary>A double was answered. With a redouble, the value is the one offered back.</summary>
public sealed record DoubleAnswered(Side Side, DoubleAnswer Answer, int Value) : GameEvent(Side);

/// <summary>The turn's own time is over; from now on the side's reserve runs.</summary>
public sealed record TurnTimeUsedUp(Side Side) : GameEvent(Side);

/// <summary>The game is over; the side is the winner's.</summary>
public sealed record GameEnded(GameResult Result) : GameEvent(Result.Winner);
