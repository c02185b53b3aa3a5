using SkiaSharp;

namespace Kestrune.Client.Features.Snakes;

/// <summary>The winding line of a snake, from its head at (0, 0) down to the tip of its tail at (0, length).</summary>
/// <param name="Side">To which side its neck bends first: 1 or -1.</param>
public readonly record struct SnakeCurve(float Length, int Side)
{
    private const float Sway = 27;

    /// <summary>Bends of a snake that reaches from row to row; a longer one has more of them.</summary>
    private const float Waves = 3.1f;
    private const float UsualLength = 320;

    /// <summary>A short one has no room to wind as widely.</summary>
    private const float RoomToWind = 200;

    private const float HeadShare = 0.04f;

    /// <summary>Degrees by which the head is turned from looking straight up: away from the neck.</summary>
    public float HeadTurn
    {
        get
        {
            var neck = At(HeadShare);
            return -MathF.Atan2(neck.X, neck.Y) * 180 / MathF.PI;
        }
    }

    private float Bends => Waves * Math.Max(1, Length / UsualLength);

    /// <summary>The point at a share of the way down.</summary>
    public SKPoint At(float share)
    {
        var neck = MathF.Sin(Math.Min(1, share * 4) * MathF.PI / 2);
        var reach = Sway * Math.Min(1, Length / RoomToWind) * neck * (1 - share * 0.35f);
        return new(-Side * MathF.Sin(share * MathF.PI * Bends) * reach, Length * share);
    }

    /// <summary>Half of the body's width there.</summary>
    public static float Girth(float share) => 15.5f * (1 - MathF.Pow(Math.Max(0, (share - 0.3f) / 0.72f), 1.8f)) + 1;
}
