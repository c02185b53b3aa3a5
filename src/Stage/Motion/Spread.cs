namespace Kestrune.Stage;

/// <summary>Any number between two others; written in views as one number, or as two.</summary>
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

    /// <summary>The largest distance from zero.</summary>
    internal float Reach => MathF.Max(MathF.Abs(Low), MathF.Abs(High));
}
