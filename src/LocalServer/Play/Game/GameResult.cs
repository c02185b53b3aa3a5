namespace Kestrune.LocalServer.Play;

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
    /// <summary>How high the side has won that has just borne off its last checker.</summary>
    public static Win HeightOf(in Board won)
    {
        if (won.Their[Checkers.Off] > 0)
            return Win.Regular;
        return won.Their.Rearmost > 24 - Checkers.Home ? Win.Backgammon : Win.Gammon;
    }
}
