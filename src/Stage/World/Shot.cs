using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A way of looking at the world: a place or a thing, how near, and what must not come into sight.</summary>
public sealed class Shot
{
    private const float Near = 0.1f;

    /// <summary>The point of the world in the middle of the picture.</summary>
    public SKPoint Center { get; set; }

    /// <summary>Interface units that a unit of the world covers.</summary>
    public float Zoom { get; set; } = 1;

    /// <summary>A thing of the world that is kept in the middle.</summary>
    public Node? Follow { get; set; }

    /// <summary>How eagerly it is followed: share of the distance that is made up in a second, as an exponent; 0 sticks to it.</summary>
    public float Haste { get; set; } = 6;

    /// <summary>The part of the world that may be seen.</summary>
    public SKRect? Bounds { get; set; }

    internal bool Rests { get; private set; } = true;

    /// <summary>Moves with what it follows, and stays within its bounds for a picture of this size.</summary>
    internal void Step(float time, World world)
    {
        Rests = true;
        if (Follow is { IsDestroyed: false } thing)
        {
            var way = world.ToGround(thing.WorldCenter) - Center;
            Rests = Haste <= 0 || way.Length < Near;
            var share = Rests ? 1 : 1 - MathF.Exp(-Haste * time);
            Center += new SKPoint(way.X * share, way.Y * share);
        }
        Center = Inside(Center, world.Node.Size);
    }

    /// <summary>Starts where the thing is that it follows, instead of travelling there.</summary>
    internal void CatchUp(World world)
    {
        if (Follow is { IsDestroyed: false } thing)
            Center = world.ToGround(thing.WorldCenter);
        Center = Inside(Center, world.Node.Size);
    }

    private SKPoint Inside(SKPoint center, SKSize view) =>
        Bounds is not { } bounds
            ? center
            : new SKPoint(
                Inside(center.X, bounds.Left, bounds.Right, view.Width / Zoom / 2),
                Inside(center.Y, bounds.Top, bounds.Bottom, view.Height / Zoom / 2)
            );

    private static float Inside(float center, float low, float high, float reach) =>
        high - low <= 2 * reach ? (low + high) / 2 : Math.Clamp(center, low + reach, high - reach);
}
