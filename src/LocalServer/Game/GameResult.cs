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

/// <summary>Who won a game, how high, why, and on which cube.</summary>
public sealed record GameResult(Side Winner, Win Win, Ending Ending, int Cube)
{
    /// <summary>A game that is given up before this many turns of both players together counts as left at once.</summary>
    private const int FewestTurns = 8;

    /// <summary>
    /// A game that is given up before this many turns of both players together counts for the loser's coins alone.
    /// </summary>
    private const int FewestOfLeaver = 20;

    private const int AverageThrow = 8;
    private const int Six = 6;

    /// <summary>Whether the loser has left before the end or run out of time.</summary>
    public bool HasLeaver => Ending is Ending.Resigned or Ending.OutOfTime or Ending.ConnectionLost;

    /// <summary>Whether the game was left before it had begun in earnest.</summary>
    /// <param name="turns">The number of turns that both players have had together.</param>
    public bool IsLeftAtOnce(int turns) => HasLeaver && turns < FewestTurns;

    /// <summary>
    /// Whether the game counts for a player's coins alone, since it was given up too early. The winner of a game that was left at
    /// once still gets everything else, unless that happens again and again.
    /// </summary>
    /// <param name="turns">The number of turns that both players have had together.</param>
    /// <param name="hasWon">Whether the answer is for the winner, and not for the loser.</param>
    /// <param name="isAgain">Whether too many of the winner's games were left at once today: see <see cref="Leavers"/>.</param>
    public bool IsHollow(int turns, bool hasWon, bool isAgain) =>
        hasWon ? isAgain && IsLeftAtOnce(turns) : HasLeaver && turns < FewestOfLeaver;

    /// <summary>How high a side has won that has just borne off its last checker.</summary>
    public static Win HeightOf(in Board won)
    {
        if (won.Their[Checkers.Off] > 0)
            return Win.Regular;
        return won.Their.Rearmost > 24 - Checkers.Home ? Win.Backgammon : Win.Gammon;
    }

    /// <summary>
    /// How high a side loses by leaving now: as if it threw double sixes from now on, while the other side went on with average
    /// throws. A side that has borne off nothing also loses a gammon if the other one has begun to.
    /// </summary>
    public static Win HeightOfForfeit(in Board seenByLoser)
    {
        var (own, their) = (seenByLoser.Own, seenByLoser.Their);
        if (own[Checkers.Off] > 0)
            return Win.Regular;
        var left = Checkers.Total - their[Checkers.Off];
        var turns = Math.Max(Divide(their.Pips, AverageThrow), Divide(left, 2));
        return TurnsBeyond(24 - Checkers.Home, 0) > turns ? Win.Backgammon
            : left < Checkers.Total || TurnsBeyond(Checkers.Home, 1) > turns ? Win.Gammon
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
