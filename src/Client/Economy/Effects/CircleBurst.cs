using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>The settings of a burst in which items spread out onto a circle, and vanish there.</summary>
/// <param name="Amount">The number of items.</param>
public sealed record CircleBurst(int Amount)
{
    /// <summary>The radius of the circle onto which the items spread, in multiples of 72 units of the scene.</summary>
    public float Radius { get; init; } = 1.2f;

    /// <summary>
    /// How much the items' distances from the centre vary: the standard deviation, in multiples of 72 units of the scene.
    /// </summary>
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

    /// <summary>The scale to which the items shrink while they vanish.</summary>
    public float EndScale { get; init; } = 0.2f;

    /// <summary>Whether the items also fade while they vanish.</summary>
    public bool FadesOut { get; init; } = true;

    /// <summary>The vector from the centre to each item's place on the circle, in multiples of 72 units of the scene.</summary>
    internal IEnumerable<SKPoint> Ways => MathTools.GetRandomPointsOnCircle(Amount, Radius, Spread, IsRandom, Angle);
}
