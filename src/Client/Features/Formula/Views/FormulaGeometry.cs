using SkiaSharp;

namespace Kestrune.Client.Features.Formula;

/// <summary>
/// The places of the orbs in a row. The row that the player lays and the judged ones share them, so that their orbs stand below
/// each other.
/// </summary>
public static class FormulaColumns
{
    /// <summary>The distance from the middle of the first place to that of the last.</summary>
    private const float Length = 384;

    /// <summary>The distance between two orbs at which they have their full size.</summary>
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

/// <summary>The curve in which an orb flies.</summary>
public static class FormulaThrow
{
    /// <param name="from">The start of the flight.</param>
    /// <param name="to">The end of the flight.</param>
    /// <param name="share">The part of the way, from 0 to 1.</param>
    /// <param name="height">How far the curve rises above the straight line, in its middle.</param>
    public static SKPoint At(SKPoint from, SKPoint to, double share, float height)
    {
        var (way, passed) = (to - from, (float)share);
        return from + new SKPoint(way.X * passed, way.Y * passed - height * 4 * passed * (1 - passed));
    }
}
