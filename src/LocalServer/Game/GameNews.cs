using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>Follows what people do in games. A game stands still while it calls a follower, which must not play.</summary>
public interface IGameFollower
{
    void OnGame(GameNews news);

    /// <summary>What the game counts for, asked when a player sits down or comes back, before the board is shown.</summary>
    IEnumerable<StartPart> OnStart(GameJoined game) => [];

    /// <summary>
    /// What a game at a table of the lobby has brought the player beyond coins. It is asked once the game is over and paid, and
    /// told with the game's result.
    /// </summary>
    IEnumerable<ResultPart> OnResult(GameFinished game) => [];
}

/// <summary>Something that a game counts for, told in the message that begins the game.</summary>
/// <param name="Place">The value's place among what the message says of the player.</param>
public sealed record StartPart(int Place, long Value)
{
    public const int Mission = 17;
    public const int Challenge = 18;
    public const int ChallengeCount = 25;
    public const int DiceQuest = 29;
    public const int QuestPoints = 33;

    /// <summary>The value's place among what is said of the player in the message that brings them back into a game.</summary>
    public int PlaceInRejoin => Place == QuestPoints ? Place : Place + 1;
}

/// <summary>What a game has brought a player for a feature, told with the game's result.</summary>
/// <param name="Place">
/// The value's place among what the result says of the player; for a value that only the player is told, its place in the whole
/// message.
/// </param>
/// <param name="IsPrivate">Whether only the player is told, and not the opponent.</param>
public sealed record ResultPart(int Place, Param Value, bool IsPrivate = false)
{
    public const int OwnMission = 7;
    public const int DiceQuest = 22;
    public const int Packs = 24;
    public const int QuestBoost = 26;
    public const int QuestMomentum = 27;
}

/// <summary>Something that has happened to a person in a game, told once it can't be taken back any more.</summary>
public abstract record GameNews(long Player, long Game, Table Table);

/// <summary>A player has sat down at a table, or come back to a game.</summary>
public sealed record GameJoined(long Player, long Game, Table Table) : GameNews(Player, Game, Table)
{
    /// <summary>The player's side.</summary>
    public Side Side { get; init; }
}

/// <summary>A player has thrown the dice.</summary>
public sealed record DiceThrown(long Player, long Game, Table Table, Roll Roll) : GameNews(Player, Game, Table);

/// <summary>A turn in which a player has moved is over, also because the game has ended in the middle of it.</summary>
/// <param name="Steps">The steps of all checkers, with points counted from 1 to 24 as white sees them.</param>
public sealed record TurnPlayed(long Player, long Game, Table Table, IReadOnlyList<PlayedStep> Steps)
    : GameNews(Player, Game, Table);

/// <summary>A game is over and paid.</summary>
/// <param name="Coins">The coins that the player has won; below 0 for a loss.</param>
public sealed record GameFinished(long Player, long Game, Table Table, bool HasWon, long Coins, GameResult Result)
    : GameNews(Player, Game, Table)
{
    /// <summary>The number of turns that both players have had together.</summary>
    public int Turns { get; init; } = int.MaxValue;

    /// <summary>Whether the player has left before the end or run out of time.</summary>
    public bool IsGivenUp => !HasWon && Result.HasLeaver;

    /// <summary>
    /// Whether the loser left at once, and the winner gets nothing but coins for that: see <see cref="Leavers"/>.
    /// </summary>
    public bool IsAgain { get; init; }

    /// <inheritdoc cref="GameResult.IsHollow"/>
    public bool IsHollow => Result.IsHollow(Turns, HasWon, IsAgain);
}

/// <summary>A step of one checker.</summary>
/// <param name="From">The point from which the checker has gone; null for the bar.</param>
/// <param name="To">The point that the checker has reached; null if it was borne off.</param>
public readonly record struct PlayedStep(int? From, int? To, bool Hit);
