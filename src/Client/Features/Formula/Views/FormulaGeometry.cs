using SkiaSharp;

namespace Kestrune.Client.Features.Formula;

/// <summary>The places of a row. The row that is laid and those that were judged share them, so that colours stand below each other.</summary>
public static class FormulaColumns
{
    /// <summary>From the middle of the first place to that of the last.</summary>
    private const float Length = 384;

    /// <summary>The distance at which an orb has its full size.</summary>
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

/// <summary>The way of an orb through the air.</summary>
public static class FormulaThrow
{
    /// <param name="from">Where it starts.</param>
    /// <param name="to">Where it ends.</param>
    /// <param name="share">Of the way, from 0 to 1.</param>
    /// <param name="height">Above the straight way, at its middle.</param>
    public static SKPoint At(SKPoint from, SKPoint to, double share, float height)
    {
        var (way, passed) = (to - from, (float)share);
        return from + new SKPoint(way.X * passed, way.Y * passed - height * 4 * passed * (1 - passed));
    }
}
