namespace Kestrune.LocalServer;

/// <summary>How high a game was won; the number is what it counts.</summary>
public enum Win
{
    Regular = 1,

    /// <summary>The loser has borne off nothing.</summary>
    Gammon = 2,

    /// <summary>The loser has borne off nothing and stands on the bar or in the winner's home.</summary>
    Backgammon = 3,
}

/// <summary>What ended a game.</summary>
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
    /// <summary>Who is left before so many turns of both hasn't really played.</summary>
    private const int FewestTurns = 8;

    /// <summary>And who leaves before so many.</summary>
    private const int FewestOfLeaver = 20;

    private const int AverageThrow = 8;
    private const int Six = 6;

    /// <summary>The loser has left before the end, or let his time run out.</summary>
    public bool HasLeaver => Ending is Ending.Resigned or Ending.OutOfTime or Ending.ConnectionLost;

    /// <summary>It was over before it had begun in earnest.</summary>
    /// <param name="turns">Those of both players.</param>
    public bool IsLeftAtOnce(int turns) => HasLeaver && turns < FewestTurns;

    /// <summary>
    /// It brings nothing but coins: giving up is no way to get on. Whoever is left at once has won all the same, unless it happens to
    /// him again and again.
    /// </summary>
    /// <param name="turns">Those of both players.</param>
    /// <param name="hasWon">For whom.</param>
    /// <param name="isAgain">See <see cref="Leavers"/>.</param>
    public bool IsHollow(int turns, bool hasWon, bool isAgain) =>
        hasWon ? isAgain && IsLeftAtOnce(turns) : HasLeaver && turns < FewestOfLeaver;

    /// <summary>How high the side has won that has just borne off its last checker.</summary>
    public static Win HeightOf(in Board won)
    {
        if (won.Their[Checkers.Off] > 0)
            return Win.Regular;
        return won.Their.Rearmost > 24 - Checkers.Home ? Win.Backgammon : Win.Gammon;
    }

    /// <summary>
    /// How high a side loses that gives up: at least as high as it would if it threw double sixes from now on, and the other
    /// side went its way with average throws. Besides, leaving saves nobody who has borne off nothing while the other has.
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

        // Double sixes that bring all checkers behind a place past it, and then some more sixes.
        int TurnsBeyond(int place, int more)
        {
            for (var from = place + 1; from <= Checkers.Bar; from++)
                more += own[from] * Divide(from - place, Six);
            return Divide(more, 4);
        }
    }

    private static int Divide(int whole, int part) => (whole + part - 1) / part;
}
