namespace Kestrune.LocalServer;

/// <summary>The experience that a game has brought a player: for the table, for the cube, and for winning high.</summary>
/// <param name="Boost">The factor on all of this.</param>
public readonly record struct Earnings(int Bet, int Cube, int Win, double Boost = 1)
{
    public int Total => (int)((Bet + Cube + Win) * Boost);

    internal static Earnings Of(Match match, GameResult result, bool won) =>
        match.IsForStakeAlone || result.IsHollow(match.Table, match.Game.Turns, won, match.IsLeftAgain)
            ? default
            : Of(match.Table, result, won) with
            {
                Boost = match.Boost,
            };

    /// <summary>
    /// The experience for a result. Higher tables, doubled games and winning bring more, and short games less.
    /// </summary>
    public static Earnings Of(Table table, GameResult result, bool won)
    {
        var bet = (10 + 2 * table.StakeLevel) / table.GamesInFullOne;
        var cube = 5 * int.Log2(result.Cube) / table.GamesInFullOne;
        var win = 10 * ((int)result.Win - 1) / table.GamesInFullOne;
        return won ? new(2 * bet, 2 * cube, win) : new(bet, cube, 0);
    }
}
