/*
 * Gives the styles access to the lava quest's painters, and holds two outlines that those painters
 * share. Register must run before a style's name is looked up; the instances carry their default
 * settings, such as a stone without gold.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.LavaQuest;

/// <summary>Registers the lava quest's painters under the names that styles use.</summary>
public static class LavaPainters
{
    public static void Register()
    {
        Painters.Register("lava-land", new LavaLandPainter());
        Painters.Register("lava-streaks", new LavaStreaksPainter());
        Painters.Register("lava-stone", new StonePainter());
        Painters.Register("lava-cracks", new CracksPainter());
        Painters.Register("lava-rings", new LavaRingsPainter());
        Painters.Register("lava-coins", new CoinPilePainter());
        Painters.Register("lava-figure", new FigurePainter());
        Painters.Register("lava-light", new LavaLightPainter());
    }

    /// <summary>
    /// The point is the middle, and width and height are half the oval's size: 26 and 12 give an
    /// oval of 52 x 24.
    /// </summary>
    public static SKRoundRect Oval(float x, float y, float width, float height) =>
        new(SKRect.Create(x - width, y - height, 2 * width, 2 * height), width, height);

    /// <summary>Creates a soft outline, which passes through the middles between neighbouring points.</summary>
    public static SKPath Blob(ReadOnlySpan<SKPoint> points)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(Middle(points[0], points[1]));
        // Runs one step past the last index, so that the modulo brings in point 0 as the last
        // control point and the curve ends where it began. At least two points are needed.
        for (var i = 1; i <= points.Length; i++)
            builder.QuadTo(
                points[i % points.Length],
                Middle(points[i % points.Length], points[(i + 1) % points.Length])
            );
        builder.Close();
        return builder.Detach();

        static SKPoint Middle(SKPoint a, SKPoint b) => new((a.X + b.X) / 2, (a.Y + b.Y) / 2);
    }
}
