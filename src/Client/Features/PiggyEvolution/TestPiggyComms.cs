/*
 * Plays the server for the piggy bank: K1 describes a plan built from the tier and balance kept
 * here, and X6 changes these two. A change becomes visible only with the next K1 answer, which is
 * why the cheats ask for the plan afterwards.
 */
namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>Answers the requests of the piggy bank and its cheats without a server.</summary>
public sealed class TestPiggyComms : MockComms
{
    private const int MaxTier = 10;
    private const int Cap = 333;
    private const int Hour = 3600;

    private int _tier = 1;
    /// <summary>
    /// With a cap of 333 this is about 30 per cent, so the plan starts in the range from 25 to 50.
    /// </summary>
    private long _balance = 100;

    [Answer("K1")]
    private object[] Plan() =>
        [
            0,
            1, // piggy
            MaxTier,
            _tier,
            _balance,
            Now.Seconds + Hour,
            1, // what it began with
            Cap,
            2.99,
            "piggy-1",
            1, // no boost
            0,
            0,
            1.5, // a rush
            Now.Seconds - 10,
            Now.Seconds + Hour,
            new CompositeParam(), // reminders
            "",
            new[] { (0, 24), (25, 50), (51, 74), (75, 100) }.Select(interval =>
                QuillmarMessages.Group(interval.Item1, interval.Item2, new CompositeParam())
            ),
            new CompositeParam(),
            QuillmarMessages.Group(new[] { "piggy" }, Array.Empty<string>()),
        ];

    [Answer("X6")]
    private object[] Change(MMessage request)
    {
        switch (request.GetInt(0))
        {
            // A purge starts over at tier 1 with one coin; K1 still answers with a plan.
            case 0:
                (_tier, _balance) = (1, 1);
                break;
            case 1:
                _tier = Math.Clamp(request.GetInt(1), 1, MaxTier);
                break;
            default:
                // The division drops fractions, so 50 per cent gives 166 coins. The highest rate,
                // 101, would give 336 and is cut to 333.
                _balance = Math.Min(Cap, Cap * request.GetInt(1) / 100);
                break;
        }
        return [0];
    }
}
