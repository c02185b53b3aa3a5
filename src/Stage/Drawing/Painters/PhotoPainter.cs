/*
 * Fills a rounded box with its tones, spread from a spot at half the width and 34% of the height,
 * then shades the inner edge.
 */
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>The tinted background of a picture on a card.</summary>
public sealed record PhotoPainter : Painter
{
    public Shades Tones { get; init; } = "#c4ecf2, #5fb2c8";

    public float Radius { get; init; } = 13;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var shape = Shape.Box(size, Radius);
        canvas.Fill(shape, Tones.Spot(size, .5f, .34f));
        canvas.InnerShadow(shape, 2, 5, "rgba(40,16,20,.35)");
    }
}
