using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>How things grow onto a circle, and vanish there.</summary>
/// <param name="Amount">How many.</param>
public sealed record CircleBurst(int Amount)
{
    /// <summary>Of the circle, in parts of 72 units.</summary>
    public float Radius { get; init; } = 1.2f;

    /// <summary>How much the radius varies.</summary>
    public float Spread { get; init; } = 0.1f;

    /// <summary>False spreads them evenly.</summary>
    public bool IsRandom { get; init; } = true;

    /// <summary>Turns the circle.</summary>
    public float Angle { get; init; }

    /// <summary>Seconds from one to the next.</summary>
    public float Gap { get; init; } = 0.02f;

    /// <summary>Seconds in which each one grows and moves.</summary>
    public float Seconds { get; init; } = 1.2f;

    public Ease Ease { get; init; } = Ease.OutQuint;

    /// <summary>Their size on the circle.</summary>
    public float Scale { get; init; } = 2 / 3f;

    public Ease ScaleEase { get; init; } = Ease.OutExpo;

    /// <summary>Seconds that they stay.</summary>
    public float Rest { get; init; } = 0.4f;

    /// <summary>Seconds in which they vanish.</summary>
    public float ExitTime { get; init; } = 0.3f;

    public Ease ExitEase { get; init; } = Ease.InExpo;

    /// <summary>Their size at the end.</summary>
    public float EndScale { get; init; } = 0.2f;

    /// <summary>They also fade while they vanish.</summary>
    public bool FadesOut { get; init; } = true;

    /// <summary>From the middle to the place of each.</summary>
    internal IEnumerable<SKPoint> Ways => MathTools.GetRandomPointsOnCircle(Amount, Radius, Spread, IsRandom, Angle);
}
