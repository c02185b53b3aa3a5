using SkiaSharp;

namespace Kestrune.Client.Features.Formula;

/// <summary>
/// Places the orbs of a row. The player's row and the judged ones have the same columns, so that their orbs stand below each
/// other.
/// </summary>
public static class FormulaColumns
{
    /// <summary>The distance from the first orb of a row to the last, from middle to middle.</summary>
    private const float Length = 384;

    /// <summary>The smallest distance between two orbs, from middle to middle, at which they have their full size.</summary>
    private const float Pitch = 96;

    public static void Place(Node orb, int index, int count)
    {
        var pitch = count > 1 ? Length / (count - 1) : 0;
        orb.Pivot = new SKPoint(.5f, .5f);
        orb.Position = new SKPoint(count > 1 ? index * pitch : Length / 2, 0);
        orb.Scale = ScaleOf(count);
    }

    public static SKPoint ScaleOf(int count)
    {
        var scale = count > 1 ? Math.Min(1, Length / (count - 1) / Pitch) : 1;
        return new SKPoint(scale, scale);
    }
}

/// <summary>The curve on which an orb flies.</summary>
public static class FormulaThrow
{
    /// <param name="share">How far the orb has flown, from 0 to 1.</param>
    /// <param name="height">How far the middle of the curve is above the straight line.</param>
    public static SKPoint At(SKPoint from, SKPoint to, double share, float height)
    {
        var (way, passed) = (to - from, (float)share);
        return from + new SKPoint(way.X * passed, way.Y * passed - height * 4 * passed * (1 - passed));
    }
}
