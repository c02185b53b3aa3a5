namespace Kestrune.LocalServer;

/// <summary>
/// Weighs the doubling cube, in coins. What a cube is worth lies between two extremes: it is never turned again, or it
/// is turned at exactly the right moment.
/// </summary>
public sealed class CubeSense(GameRules rules)
{
    // How near the truth is to the perfect moment.
    private const double Liveliness = 0.65;

    /// <summary>What a side gains by offering a double now instead of going on, given its chances.</summary>
    public double GainOfDoubling(Chances chances, Cube cube, Side side)
    {
        var without = Worth(chances, cube, side);
        var accepted = Worth(chances, new(rules.Raised(cube.Value), side.Other()), side);
        return (Math.Min(accepted, Stake(cube.Value)) - without) / Stake(cube.Value);
    }

    /// <summary>What a side gains by accepting a double instead of giving the game up.</summary>
    public double GainOfTaking(Chances chances, Cube cube, int offered, Side side) =>
        (Worth(chances, new(offered, side), side) + Stake(cube.Value)) / Stake(cube.Value);

    /// <summary>The coins that a side can expect from a game with this cube.</summary>
    private double Worth(Chances chances, Cube cube, Side side)
    {
        var win = Average(chances.Win, chances.WinGammon, chances.WinBackgammon, cube.Value);
        var loss = Average(1 - chances.Win, chances.LoseGammon, chances.LoseBackgammon, cube.Value);
        var dead = chances.Win * win - (1 - chances.Win) * loss;
        if (!rules.CanRaise(cube.Value))
            return dead;

        // With a perfect cube a side ends the game at the point where the other one can just as well give up.
        var stake = Stake(cube.Value);
        var factor = (double)Stake(rules.Raised(cube.Value)) / stake;
        var giveUp = (loss - stake / factor) / (win + loss + stake / factor);
        var cash = 1 - (win - stake / factor) / (win + loss + stake / factor);
        var (low, atLow) = cube.IsOpenTo(side.Other()) ? (giveUp, -stake) : (0, -loss);
        var (high, atHigh) = cube.IsOpenTo(side) ? (cash, stake) : (1, win);
        var live =
            chances.Win < low ? Between(chances.Win, 0, -loss, low, atLow)
            : chances.Win > high ? Between(chances.Win, high, atHigh, 1, win)
            : Between(chances.Win, low, atLow, high, atHigh);
        return Liveliness * live + (1 - Liveliness) * dead;
    }

    private static double Between(double at, double from, double first, double to, double last) =>
        to <= from ? first : first + (at - from) / (to - from) * (last - first);

    /// <summary>The coins that an end brings on average, when that side wins at all.</summary>
    private double Average(double any, double gammon, double backgammon, int cube)
    {
        if (any < 0.001)
            return Stake(cube);
        var (single, twice, thrice) = (Stake(cube), Stake(2 * cube), Stake(3 * cube));
        return (single * (any - gammon) + twice * (gammon - backgammon) + thrice * backgammon) / any;
    }

    private double Stake(int cube) => Math.Min((double)rules.Bet * cube, rules.MaxLoss);
}
