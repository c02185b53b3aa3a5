namespace Kestrune.LocalServer;

/// <summary>
/// Decides about the doubling cube. Its worth lies between two extremes: that it is never turned again, and that it is always
/// turned at exactly the right moment.
/// </summary>
public sealed class CubeSense(Stakes stakes)
{
    /// <summary>
    /// How well the cube is taken to be used: 0 if it is never turned again, 1 if it is always turned at the right moment.
    /// </summary>
    private const double Liveliness = 0.55;

    /// <summary>The chance to win below which no double is offered, even if it would cost nothing.</summary>
    private const double LeastHope = 0.2;

    private readonly GameRules _rules = stakes.Rules;

    public Stakes Stakes => stakes;

    /// <summary>Whether a side should offer a double now instead of going on.</summary>
    /// <param name="outlook">The side's chances after each roll.</param>
    /// <param name="courage">By how much the side overrates the raised game, in stakes.</param>
    /// <param name="lead">By how many pips the side is ahead. They may be paid for if the double is declined.</param>
    public bool ShouldDouble(IReadOnlyList<Prospect> outlook, Cube cube, Side side, double courage = 0, int lead = 0)
    {
        // A side that wins everything with the present cube gains nothing by a higher one.
        if (stakes.Won(_rules.Raised(cube.Value)) <= stakes.Won(cube.Value))
            return false;
        if (outlook.Sum(prospect => prospect.Likelihood * prospect.Chances.Win) < LeastHope)
            return false;
        var raised =
            Worth(outlook, new(_rules.Raised(cube.Value), side.Other()), side) + courage * stakes.Unit(cube.Value);
        var declined = stakes.Won(cube.Value) + stakes.Pip(cube.Value) * Math.Max(lead, 0);
        return Math.Min(raised, declined) >= Worth(outlook, cube, side);
    }

    /// <summary>Whether a side should accept a double instead of giving the game up.</summary>
    public bool ShouldTake(
        IReadOnlyList<Prospect> outlook,
        Cube cube,
        int offered,
        Side side,
        double courage = 0,
        int lead = 0
    ) =>
        Worth(outlook, new(offered, side), side) + courage * stakes.Unit(cube.Value)
        >= stakes.Lost(cube.Value) + stakes.Pip(cube.Value) * Math.Min(lead, 0);

    /// <summary>
    /// What the game is worth to a side on average with this cube: in stakes, or as the chance to win the match.
    /// </summary>
    public double Worth(Chances chances, Cube cube, Side side) =>
        WorthOfStake(chances, cube, side) + stakes.Pip(cube.Value) * chances.Lead;

    private double WorthOfStake(in Chances chances, Cube cube, Side side)
    {
        var (won, lost) = Ends(chances, cube.Value);
        var dead = Between(chances.Win, 0, lost, 1, won);
        if (!_rules.CanRaise(cube.Value))
            return dead;
        var (low, high) = Window(chances, cube.Value);
        var (from, atFrom) = cube.IsOpenTo(side.Other()) && low > 0 ? (low, stakes.Lost(cube.Value)) : (0, lost);
        var (to, atTo) = cube.IsOpenTo(side) && high < 1 ? (high, stakes.Won(cube.Value)) : (1, won);
        var live =
            chances.Win < from ? Between(chances.Win, 0, lost, from, atFrom)
            : chances.Win > to ? Between(chances.Win, to, atTo, 1, won)
            : Between(chances.Win, from, atFrom, to, atTo);
        return Liveliness * live + (1 - Liveliness) * dead;
    }

    private double Worth(IReadOnlyList<Prospect> outlook, Cube cube, Side side) =>
        outlook.Sum(prospect => prospect.Likelihood * Worth(prospect.Chances, cube, side));

    /// <summary>
    /// The limits for a side's chance to win: below the first it should decline a double, and above the second the other side
    /// should.
    /// </summary>
    private (double Low, double High) Window(Chances chances, int cube)
    {
        if (!_rules.CanRaise(cube))
            return (0, 1);
        var next = _rules.Raised(cube);
        var (won, lost) = Ends(chances, next);
        var (low, high) = Window(chances, next);
        var (atLow, atHigh) = (low > 0 ? stakes.Lost(next) : lost, high < 1 ? stakes.Won(next) : won);
        return (
            stakes.Lost(next) < stakes.Lost(cube) ? Find(stakes.Lost(cube), 0, lost, high, atHigh) : 0,
            stakes.Won(next) > stakes.Won(cube) ? Find(stakes.Won(cube), low, atLow, 1, won) : 1
        );
    }

    /// <summary>What a win and a loss are worth on average, with gammons and backgammons.</summary>
    private (double Won, double Lost) Ends(Chances chances, int cube)
    {
        return (
            Average(stakes.Won, chances.Win, chances.WinGammon, chances.WinBackgammon),
            Average(stakes.Lost, 1 - chances.Win, chances.LoseGammon, chances.LoseBackgammon)
        );

        double Average(Func<int, double> worth, double any, double gammon, double backgammon) =>
            any < 0.001
                ? worth(cube)
                : (
                    worth(cube) * (any - gammon)
                    + worth(2 * cube) * (gammon - backgammon)
                    + worth(3 * cube) * backgammon
                ) / any;
    }

    private static double Between(double at, double from, double first, double to, double last) =>
        to <= from ? first : first + (at - from) / (to - from) * (last - first);

    private static double Find(double worth, double from, double first, double to, double last) =>
        last <= first ? to : Math.Clamp(from + (worth - first) / (last - first) * (to - from), 0, 1);
}
