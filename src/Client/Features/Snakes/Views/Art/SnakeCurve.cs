using SkiaSharp;

namespace Kestrune.Client.Features.Snakes;

/// <summary>The winding line of a snake, from its head at (0, 0) down to the tip of its tail near (0, length).</summary>
/// <param name="Side">The side to which the neck bends first: 1 for the left, -1 for the right.</param>
public readonly record struct SnakeCurve(float Length, int Side)
{
    private const float Sway = 27;

    /// <summary>The number of bends of a snake with the usual length; a longer one has more.</summary>
    private const float Waves = 3.1f;
    private const float UsualLength = 320;

    /// <summary>The length from which a snake winds with its full width.</summary>
    private const float RoomToWind = 200;

    private const float HeadShare = 0.04f;

    /// <summary>The rotation of the head in degrees, which follows the direction of the neck; 0 looks straight up.</summary>
    public float HeadTurn
    {
        get
        {
            var neck = At(HeadShare);
            return -MathF.Atan2(neck.X, neck.Y) * 180 / MathF.PI;
        }
    }

    private float Bends => Waves * Math.Max(1, Length / UsualLength);

    /// <summary>The point on the middle line at a part of the snake's length, from 0 at the head to 1 at the tail.</summary>
    public SKPoint At(float share)
    {
        var neck = MathF.Sin(Math.Min(1, share * 4) * MathF.PI / 2);
        var reach = Sway * Math.Min(1, Length / RoomToWind) * neck * (1 - share * 0.35f);
        return new(-Side * MathF.Sin(share * MathF.PI * Bends) * reach, Length * share);
    }

    /// <summary>Half of the body's width at a part of the length, from 0 to 1.</summary>
    public static float Girth(float share) => 15.5f * (1 - MathF.Pow(Math.Max(0, (share - 0.3f) / 0.72f), 1.8f)) + 1;
}
