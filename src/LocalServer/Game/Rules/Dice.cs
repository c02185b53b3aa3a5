using System.Security.Cryptography;

namespace Kestrune.LocalServer;

/// <summary>Throws dice; where a single die's value comes from is the caller's choice.</summary>
public sealed class Dice(Func<int> throwOne)
{
    public static Dice Fair { get; } = new(() => RandomNumberGenerator.GetInt32(1, 7));

    public static Dice Seeded(int seed)
    {
        var random = new Random(seed);
        return new(() => random.Next(1, 7));
    }

    public Roll Throw() => new(throwOne(), throwOne());

    /// <summary>White throws the first die and black the second until they differ; the last throw decides who starts.</summary>
    public IReadOnlyList<Roll> ThrowForStart()
    {
        List<Roll> throws = [Throw()];
        while (throws[^1].IsDouble)
            throws.Add(Throw());
        return throws;
    }
}
