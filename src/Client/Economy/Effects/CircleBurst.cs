using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>The settings of a burst of items, which grow onto a circle and vanish there.</summary>
/// <param name="Amount">The number of items.</param>
public sealed record CircleBurst(int Amount)
{
    /// <summary>The radius of the circle, in multiples of 72 units.</summary>
    public float Radius { get; init; } = 1.2f;

    /// <summary>The standard deviation of the distances from the centre, in multiples of 72 units.</summary>
    public float Spread { get; init; } = 0.1f;

    /// <summary>Whether the items are placed at random angles; if not, evenly.</summary>
    public bool IsRandom { get; init; } = true;

    /// <summary>The angle in degrees by which the circle is turned.</summary>
    public float Angle { get; init; }

    /// <summary>The seconds from the start of one item to the next.</summary>
    public float Gap { get; init; } = 0.02f;

    /// <summary>The seconds in which each item grows and moves to the circle.</summary>
    public float Seconds { get; init; } = 1.2f;

    public Ease Ease { get; init; } = Ease.OutQuint;

    /// <summary>The scale of the items on the circle.</summary>
    public float Scale { get; init; } = 2 / 3f;

    public Ease ScaleEase { get; init; } = Ease.OutExpo;

    /// <summary>The seconds for which the items stay on the circle.</summary>
    public float StayTime { get; init; } = 0.4f;

    /// <summary>The seconds in which the items vanish.</summary>
    public float ExitTime { get; init; } = 0.3f;

    public Ease ExitEase { get; init; } = Ease.InExpo;

    /// <summary>The scale of the items at the end.</summary>
    public float EndScale { get; init; } = 0.2f;

    /// <summary>Whether the items also fade while they vanish.</summary>
    public bool FadesOut { get; init; } = true;

    /// <summary>The way of each item from the centre to the circle, in multiples of 72 units.</summary>
    internal IEnumerable<SKPoint> Ways => MathTools.GetRandomPointsOnCircle(Amount, Radius, Spread, IsRandom, Angle);
}
