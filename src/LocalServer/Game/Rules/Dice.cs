using System.Security.Cryptography;

namespace Kestrune.LocalServer;

/// <summary>A source of dice throws.</summary>
/// <param name="throwOne">Returns the value of a single die.</param>
public sealed class Dice(Func<int> throwOne)
{
    public static Dice Fair { get; } = new(() => RandomNumberGenerator.GetInt32(1, 7));

    public static Dice Seeded(int seed)
    {
        var random = new Random(seed);
        return new(() => random.Next(1, 7));
    }

    public Roll Throw() => new(throwOne(), throwOne());

    /// <summary>The throws that decide who begins: one die for white and one for black, repeated until they differ.</summary>
    public IReadOnlyList<Roll> ThrowForStart()
    {
        List<Roll> throws = [Throw()];
        while (throws[^1].IsDouble)
            throws.Add(Throw());
        return throws;
    }
}
