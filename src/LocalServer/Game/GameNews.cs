using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>Hears what persons do at the tables, while the game stands still: it must not play itself.</summary>
public interface IGameFollower
{
    void OnGame(GameNews news);

    /// <summary>Asked when somebody sits down or comes back, before he sees the board: what the game counts for.</summary>
    IEnumerable<StartPart> OnStart(GameJoined game) => [];

    /// <summary>
    /// Asked when a game is over and paid, before anybody hears of it: what it has brought the player beyond coins, which
    /// the game's result tells him.
    /// </summary>
    IEnumerable<ResultPart> OnResult(GameFinished game) => [];
}

/// <summary>Something that a game counts for, at its place among what the game's first message says of the player.</summary>
public sealed record StartPart(int Place, long Value)
{
    public const int Mission = 17;
    public const int Challenge = 18;
    public const int ChallengeCount = 25;
    public const int DiceQuest = 29;
    public const int QuestPoints = 33;

    /// <summary>The same in the message that brings back a game under way.</summary>
    public int PlaceInRejoin => Place == QuestPoints ? Place : Place + 1;
}

/// <summary>
/// What a game has brought a player for some feature, at its place among what the result says of him. What only he is told
/// stands in the message itself.
/// </summary>
public sealed record ResultPart(int Place, Param Value, bool IsHisAlone = false)
{
    public const int HisMission = 7;
    public const int DiceQuest = 22;
    public const int Packs = 24;
    public const int QuestBoost = 26;
    public const int QuestMomentum = 27;
}

/// <summary>Something that a person did in a game, once it can't be taken back any more.</summary>
public abstract record GameNews(long Player, long Game, Table Table);

/// <summary>He sat down, or came back.</summary>
public sealed record GameJoined(long Player, long Game, Table Table) : GameNews(Player, Game, Table)
{
    /// <summary>Whose checkers are his.</summary>
    public Side Side { get; init; }
}

public sealed record DiceThrown(long Player, long Game, Table Table, Roll Roll) : GameNews(Player, Game, Table);

/// <summary>He ended his turn.</summary>
/// <param name="Steps">Each checker's steps, with points counted from 1 to 24 as white sees them.</param>
public sealed record TurnPlayed(long Player, long Game, Table Table, IReadOnlyList<PlayedStep> Steps)
    : GameNews(Player, Game, Table);

/// <summary>The game is over and paid.</summary>
/// <param name="Coins">What he won, or lost when it is below 0.</param>
public sealed record GameFinished(long Player, long Game, Table Table, bool HasWon, long Coins, GameResult Result)
    : GameNews(Player, Game, Table)
{
    /// <summary>Those of both players.</summary>
    public int Turns { get; init; } = int.MaxValue;

    /// <summary>He has left before the end, or let his time run out.</summary>
    public bool IsGivenUp => !HasWon && Result.HasLeaver;

    /// <summary>The winner was left at once, and not for the first time today.</summary>
    public bool IsAgain { get; init; }

    /// <inheritdoc cref="GameResult.IsHollow"/>
    public bool IsHollow => Result.IsHollow(Turns, HasWon, IsAgain);
}

/// <param name="From">None from the bar.</param>
/// <param name="To">None off the board.</param>
public readonly record struct PlayedStep(int? From, int? To, bool Hit);
