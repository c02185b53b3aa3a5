namespace Kestrune.LocalServer;

/// <summary>
/// The mistakes that an opponent makes in a turn. An opponent who doesn't think a move through goes by rules of thumb, as people
/// do, and overlooks some of them: that a blot can be hit, or a point be made.
/// </summary>
/// <param name="carelessness">How likely the opponent is to overlook a rule: 0 for never.</param>
/// <param name="random">The random numbers that decide what is overlooked.</param>
internal sealed class Oversight(double carelessness, Random random)
{
    /// <summary>The chance that an opponent goes by rules of thumb, as a multiple of the carelessness.</summary>
    private const double Haste = 1.5;

    /// <summary>Moves that are worse than the best one by more than this, in stakes, are never played.</summary>
    private const double Senseless = 0.6;

    // What the rules of thumb seem to be worth, in stakes.
    private const double OfAGoodPoint = 0.12;
    private const double OfAnyPoint = 0.04;
    private const double OfAHit = 0.15;
    private const double OfAPip = 0.003;
    private const double OfAPipInDanger = 0.04;
    private const double OfABuriedChecker = 0.06;
    private const double OfAnIdleChecker = 0.02;

    /// <summary>The number of checkers on a point beyond which further ones seem idle.</summary>
    private const int Busy = 5;

    /// <summary>The difference in worth below which moves can look alike to a careless player.</summary>
    private const double Blur = 0.1;

    private readonly bool _thinks = random.NextDouble() >= carelessness * Haste;
    private readonly bool _seesPoints = random.NextDouble() >= carelessness;
    private readonly bool _seesHits = random.NextDouble() >= carelessness;
    private readonly bool _seesDanger = random.NextDouble() >= carelessness;

    /// <summary>The move that seems best to this opponent.</summary>
    /// <param name="candidates">The moves to choose from, the best first.</param>
    public Candidate Choose(IReadOnlyList<Candidate> candidates) =>
        candidates.TakeWhile(one => one.Worth > candidates[0].Worth - Senseless).MaxBy(Judge);

    private double Judge(Candidate candidate) =>
        (_thinks || !candidate.Move.After.HasContact ? candidate.Worth : Guess(candidate.Move.After))
        + Math.Min(carelessness, 1) * Blur * random.NextDouble();

    private double Guess(in Board after)
    {
        var worth = -OfAPip * after.Own.Pips;
        if (_seesDanger)
            worth -= OfAPipInDanger * Threats.Shots(after.Their, after.Own).Pips;
        if (_seesHits)
            worth += OfAHit * after.Their[Checkers.Bar];
        for (var point = 1; point <= 24; point++)
        {
            if (_seesPoints && after.Own[point] > 1)
                worth += point is > 2 and < 9 ? OfAGoodPoint : OfAnyPoint;
            // This rule is never overlooked: everybody learns first that checkers deep in the home are lost for the game.
            if (point < 3)
                worth -= OfABuriedChecker * after.Own[point];
            worth -= OfAnIdleChecker * Math.Max(0, after.Own[point] - Busy);
        }
        return worth;
    }
}
