/*
 * Paints the same rounded shape twice, first in the lip's colour 4 units lower and then as the
 * face, so that only a strip of the lip shows along the bottom edge.
 */
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A thick card, by default of ivory.</summary>
public sealed record CardPainter : Painter
{
    public Shades Tones { get; init; } = "#fffaf0, #f6e8cd 70%, #ead5ae";

    public SKColor Lip { get; init; } = Css.Color("#b79a6d");

    public float Radius { get; init; } = 20;

    public override float Bleed => 26;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var shape = Shape.Box(size, Radius);
        canvas.Shadow(shape, 10, 14, "rgba(20,4,22,.5)");
        canvas.Fill(shape.Moved(0, 4), Lip);
        canvas.Fill(shape, Tones.Down(0, size.Height));
        canvas.InnerShadow(shape, 2, 0, SKColors.White);
    }
}
