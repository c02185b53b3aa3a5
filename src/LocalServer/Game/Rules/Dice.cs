using System.Security.Cryptography;

namespace Kestrune.LocalServer;

/// <summary>Throws dice.</summary>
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

    /// <summary>Throws for the beginning: white throws the first die and black the second, until they differ.</summary>
    public IReadOnlyList<Roll> ThrowForStart()
    {
        List<Roll> throws = [Throw()];
        while (throws[^1].IsDouble)
            throws.Add(Throw());
        return throws;
    }
}
