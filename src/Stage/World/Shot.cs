using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// A view of the world for a <see cref="Camera"/>: the place or thing in its middle, the zoom, and the part of the world that may
/// be visible.
/// </summary>
public sealed class Shot
{
    private const float Near = 0.1f;

    /// <summary>The point of the world in the middle of the picture.</summary>
    public SKPoint Center { get; set; }

    /// <summary>The number of interface units that one unit of the world covers.</summary>
    public float Zoom { get; set; } = 1;

    /// <summary>
    /// The node that is kept in the middle of the picture, as far as <see cref="Bounds"/> allow this; null for none.
    /// </summary>
    public Node? Follow { get; set; }

    /// <summary>
    /// How quickly the shot follows its node: each second, the distance shrinks by the factor e^Haste. With 0, it never lags
    /// behind.
    /// </summary>
    public float Haste { get; set; } = 6;

    /// <summary>The part of the world that may be visible; null for all of it.</summary>
    public SKRect? Bounds { get; set; }

    /// <summary>Whether the shot has caught up with its node; true without a node.</summary>
    internal bool HasArrived { get; private set; } = true;

    /// <summary>Follows the shot's node for one frame, and keeps the picture within its bounds.</summary>
    internal void Step(float time, World world)
    {
        HasArrived = true;
        if (Follow is { IsDestroyed: false } thing)
        {
            var way = world.ToGround(thing.WorldCenter) - Center;
            HasArrived = Haste <= 0 || way.Length < Near;
            var share = HasArrived ? 1 : 1 - MathF.Exp(-Haste * time);
            Center += new SKPoint(way.X * share, way.Y * share);
        }
        Center = Inside(Center, world.Node.Size);
    }

    /// <summary>Jumps to the shot's node instead of travelling there.</summary>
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
