using SkiaSharp;

namespace Kestrune.Client.Game.Art;

/// <summary>The star that is pressed into the felt of the board.</summary>
public sealed record WatermarkPainter : Painter
{
    private const float Line = 1.6f;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        // The light at the lower edge of the groove is drawn first, so that upright lines stay dark.
        Star(canvas, size, 1.2f, "rgba(226,246,240,.13)");
        Star(canvas, size, 0, "rgba(2,16,20,.3)");
    }

    private static void Star(SKCanvas canvas, SKSize size, float down, string color)
    {
        using var pen = ((Ink)color).Stroke(Line);
        var (x, y, reach) = (size.Width / 2, size.Height / 2 + down, size.Width / 2 - Line);
        using var diamond = Shape.Polygon(new(x + reach, y), new(x, y + reach), new(x - reach, y), new(x, y - reach));
        canvas.DrawPath(diamond, pen);
        var half = reach * MathF.Sqrt(.5f);
        canvas.DrawRect(x - half, y - half, 2 * half, 2 * half, pen);
        canvas.DrawCircle(x, y, reach * .4f, pen);
    }
}
