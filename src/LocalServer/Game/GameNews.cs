using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>Is told what people do in games. The game waits meanwhile, so a follower must not act in it.</summary>
public interface IGameFollower
{
    void OnGame(GameNews news);

    /// <summary>
    /// Returns what a game counts for, such as a quest. Called when the player sits down to the game or comes back to it.
    /// </summary>
    IEnumerable<StartPart> OnStart(GameJoined game) => [];

    /// <summary>
    /// Returns what a game has brought the player beyond coins. Called when a game outside of lessons and tournaments is over and
    /// paid.
    /// </summary>
    IEnumerable<ResultPart> OnResult(GameFinished game) => [];
}

/// <summary>A value that tells clients what a game counts for, such as the id of a quest.</summary>
public sealed record StartPart(StartGameField Field, long Value);

/// <summary>What a game has brought a player for a feature, told with the game's result.</summary>
/// <param name="Place">
/// The position of the value in the player's group of the result; for a private value, its position in the whole message. Both are
/// in <see cref="EndGameField"/>.
/// </param>
/// <param name="IsPrivate">Whether only the player is told, and not the opponent.</param>
public sealed record ResultPart(int Place, Param Value, bool IsPrivate = false);

/// <summary>Something that has happened to a person in a game and can't be undone any more.</summary>
public abstract record GameNews(long Player, long Game, Table Table);

/// <summary>A player has sat down at a table, or come back to a game.</summary>
public sealed record GameJoined(long Player, long Game, Table Table) : GameNews(Player, Game, Table)
{
    public Side Side { get; init; }
}

/// <summary>A player has thrown the dice.</summary>
public sealed record DiceThrown(long Player, long Game, Table Table, Roll Roll) : GameNews(Player, Game, Table);

/// <summary>The turn in which a player has moved is over, or the game has ended during it.</summary>
/// <param name="Steps">The steps of the whole turn. Points are counted from 1 to 24 as white sees them.</param>
public sealed record TurnPlayed(long Player, long Game, Table Table, IReadOnlyList<PlayedStep> Steps)
    : GameNews(Player, Game, Table);

/// <summary>A game is over and paid.</summary>
/// <param name="Coins">The coins that the player has won; below 0 when the player has lost coins.</param>
public sealed record GameFinished(long Player, long Game, Table Table, bool HasWon, long Coins, GameResult Result)
    : GameNews(Player, Game, Table)
{
    /// <summary>The number of turns that both players have had together.</summary>
    public int Turns { get; init; } = int.MaxValue;

    /// <summary>Whether the player has left before the end or run out of time.</summary>
    public bool IsGivenUp => !HasWon && Result.HasLeaver;

    /// <summary>
    /// Whether the winner only gets coins, since opponents have left the winner's games at once too often today.
    /// </summary>
    public bool IsAgain { get; init; }

    /// <inheritdoc cref="GameResult.IsHollow"/>
    public bool IsHollow => Result.IsHollow(Table, Turns, HasWon, IsAgain);
}

/// <summary>A step of one checker.</summary>
/// <param name="From">The point from which the checker has gone; null for the bar.</param>
/// <param name="To">The point that the checker has reached; null if it was borne off.</param>
/// <param name="Left">How many of the player's checkers have stayed at the place that the checker has left.</param>
public readonly record struct PlayedStep(int? From, int? To, bool Hit, int Left);
