namespace Kestrune.Stage;

/// <summary>A range from which random numbers are picked. Views write it as one number, or as two.</summary>
public readonly record struct Spread(float Low, float High)
{
    public static implicit operator Spread(float value) => new(value, value);

    /// <exception cref="FormatException">The text is neither one nor two numbers.</exception>
    public static Spread Parse(string text) =>
        Values.Numbers(text) switch
        {
            [var all] => all,
            [var low, var high] => new Spread(low, high),
            _ => throw new FormatException(),
        };

    internal float Pick(Chance chance) => chance.Next(Low, High);

    /// <summary>The greatest distance from zero in the range.</summary>
    internal float Reach => MathF.Max(MathF.Abs(Low), MathF.Abs(High));
}
