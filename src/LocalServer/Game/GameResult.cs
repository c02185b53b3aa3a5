namespace Kestrune.LocalServer;

/// <summary>How high a game was won. The number is the factor for the stake.</summary>
public enum Win
{
    Regular = 1,

    /// <summary>The loser has borne off nothing.</summary>
    Gammon = 2,

    /// <summary>The loser has borne off nothing and stands on the bar or in the winner's home.</summary>
    Backgammon = 3,
}

/// <summary>The reasons for which a game can end.</summary>
public enum Ending
{
    PlayedOut,
    Resigned,
    OutOfTime,
    DoubleDeclined,
    ConnectionLost,
}

/// <summary>Who won a game, how high and why, and what the cube showed.</summary>
/// <param name="Points">By how many points (pips) the loser was behind; 0 if the winner was.</param>
public sealed record GameResult(Side Winner, Win Win, Ending Ending, int Cube, int Points = 0)
{
    /// <summary>A game left after fewer turns than this, of both players together, counts as left at once.</summary>
    private const int FewestTurns = 8;

    /// <summary>
    /// A player who leaves a game after fewer turns than this, of both players together, earns no experience for it.
    /// </summary>
    private const int FewestOfLeaver = 20;

    private const int AverageThrow = 8;
    private const int Six = 6;

    /// <summary>Whether the loser has left before the end or run out of time.</summary>
    public bool HasLeaver => Ending is Ending.Resigned or Ending.OutOfTime or Ending.ConnectionLost;

    /// <summary>Whether the loser left the game, or ran out of time, within its first turns.</summary>
    /// <param name="table">The table, since short games have fewer turns.</param>
    /// <param name="turns">The number of turns that both players have had together.</param>
    public bool IsLeftAtOnce(Table table, int turns) => HasLeaver && turns < FewestTurns / table.GamesInFullOne;

    /// <summary>
    /// Whether the game was given up too early to earn a player more than coins. The winner is only affected when it happens too
    /// often in a day.
    /// </summary>
    /// <param name="table">The table, since short games have fewer turns.</param>
    /// <param name="turns">The number of turns that both players have had together.</param>
    /// <param name="hasWon">Whether the player in question has won.</param>
    /// <param name="isAgain">Whether opponents have left the winner's games at once too often today.</param>
    public bool IsHollow(Table table, int turns, bool hasWon, bool isAgain) =>
        hasWon ? isAgain && IsLeftAtOnce(table, turns) : HasLeaver && turns < FewestOfLeaver / table.GamesInFullOne;

    /// <summary>How high a side has won by bearing off its last checker.</summary>
    public static Win HeightOf(in Board won)
    {
        if (won.Their[Checkers.Off] > 0)
            return Win.Regular;
        return won.Their.Rearmost > 24 - Checkers.Home ? Win.Backgammon : Win.Gammon;
    }

    /// <summary>
    /// How high a side loses by leaving now: as if it threw double sixes from now on, while the other side went on with average
    /// throws. A side that has borne off nothing loses at least a gammon once the other side has begun to bear off.
    /// </summary>
    public static Win HeightOfForfeit(in Board seenByLoser)
    {
        var (own, their) = (seenByLoser.Own, seenByLoser.Their);
        if (own[Checkers.Off] > 0)
            return Win.Regular;
        var left = their.Left;
        var turns = Math.Max(Divide(their.Pips, AverageThrow), Divide(left, 2));
        return TurnsBeyond(24 - Checkers.Home, 0) > turns ? Win.Backgammon
            : their[Checkers.Off] > 0 || TurnsBeyond(Checkers.Home, 1) > turns ? Win.Gammon
            : Win.Regular;

        // How many turns with double sixes it takes to bring all checkers past a place, and to play some more sixes.
        int TurnsBeyond(int place, int more)
        {
            for (var from = place + 1; from <= Checkers.Bar; from++)
                more += own[from] * Divide(from - place, Six);
            return Divide(more, 4);
        }
    }

    private static int Divide(int whole, int part) => (whole + part - 1) / part;
}
