using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>A plain box with round corners, all around or only at the bottom.</summary>
public sealed class RoundRectGraphic : Graphic
{
    public int radius { get; set; }

    /// <summary>Whether the upper corners are round, too.</summary>
    public bool hasTop { get; set; }

    protected override void Draw(DrawContext context)
    {
        var (round, top) = (new SKPoint(radius, radius), hasTop ? new SKPoint(radius, radius) : SKPoint.Empty);
        using var shape = new SKRoundRect();
        shape.SetRectRadii(Node.Bounds, [top, top, round, round]);
        using var paint = new SKPaint { Color = context.Fade(Color), IsAntialias = true };
        context.Canvas.DrawRoundRect(shape, paint);
    }
}
