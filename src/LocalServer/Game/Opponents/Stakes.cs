namespace Kestrune.LocalServer;

/// <summary>What points are worth to a side: multiples of the stake in a game for coins, the chance to win in a match.</summary>
public sealed class Stakes
{
    // How a game ends on average, judged before it begins.
    private static readonly Chances Even = new(0.5f, 0.13f, 0.01f, 0.13f, 0.01f);

    /// <summary>By how many pips the loser of a game is behind on average.</summary>
    private const double UsualLead = 40;

    private readonly Func<int, double> _won;
    private readonly Func<int, double> _lost;

    private Stakes(GameRules rules, Func<int, double> won, Func<int, double> lost) =>
        (Rules, _won, _lost) = (rules, won, lost);

    public GameRules Rules { get; }

    /// <summary>The stakes of a game for coins. In games without a stake only winning counts.</summary>
    public static Stakes Coins(GameRules rules)
    {
        var most = rules.Bet == 0 ? 1 : (double)rules.MaxLoss / rules.Bet;
        return new(rules, points => Math.Min(points, most), points => -Math.Min(points, most));
    }

    /// <summary>The stakes in a match in which the sides still need these numbers of points.</summary>
    public static Stakes Match(GameRules rules, int own, int their)
    {
        var known = new Dictionary<(int, int), double>();
        return Between(own, their);

        Stakes Between(int own, int their) =>
            new(rules, points => Chance(own - points, their), points => Chance(own, their - points));

        double Chance(int own, int their)
        {
            if (own <= 0 || their <= 0)
                return own <= 0 ? 1 : 0;
            if (!known.TryGetValue((own, their), out var chance))
                known[(own, their)] = chance = new CubeSense(Between(own, their)).Worth(Even, Cube.Centred, Side.White);
            return chance;
        }
    }

    public double Won(int points) => _won(points);

    public double Lost(int points) => _lost(points);

    /// <summary>Half the difference between winning and losing a plain game.</summary>
    public double Unit(int cube) => (Won(cube) - Lost(cube)) / 2;

    /// <summary>
    /// What the winner gets for each pip by which the loser is behind; less if the loser can't pay for the pips of a usual game.
    /// </summary>
    public double Pip(int cube) =>
        Rules.StakeForPoint == 0 ? 0 : Math.Min(Rules.StakeForPoint, (Won(int.MaxValue) - Won(cube)) / UsualLead);

    /// <summary>What a game is worth on average if nobody doubles any more.</summary>
    public double Expect(in Chances chances, int cube) =>
        (Won(cube) + Lost(cube)) / 2 + Unit(cube) * chances.WorthAt(At(cube));

    /// <summary>How much gammons and backgammons count with this cube.</summary>
    public Premiums At(int cube)
    {
        var plain = Unit(cube);
        return new(
            (float)((Won(2 * cube) - Won(cube)) / plain),
            (float)((Won(3 * cube) - Won(2 * cube)) / plain),
            (float)((Lost(cube) - Lost(2 * cube)) / plain),
            (float)((Lost(2 * cube) - Lost(3 * cube)) / plain),
            (float)(Pip(cube) / plain)
        );
    }
}
