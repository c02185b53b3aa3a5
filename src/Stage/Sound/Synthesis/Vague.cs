namespace Kestrune.Stage;

/// <summary>A number that comes out a little different each time, as nothing sounds twice the same.</summary>
internal readonly record struct Vague(double Value, double Spread = 0)
{
    public double Pick(Random random) => Value * (1 + Spread * (2 * random.NextDouble() - 1));
}
