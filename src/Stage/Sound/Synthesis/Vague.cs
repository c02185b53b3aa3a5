namespace Kestrune.Stage;

/// <summary>A number that may vary at random each time, since nothing sounds exactly the same twice.</summary>
internal readonly record struct Vague(double Value, double Spread = 0)
{
    public double Pick(Random random) => Value * (1 + Spread * (2 * random.NextDouble() - 1));
}
