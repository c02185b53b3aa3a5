/*
 * Fills a circle with DiePainter's shadow tones and proportions, but with an unscaled drop of 8,
 * so both shadows coincide at a width of 54.
 */
using SkiaSharp;

namespace Kestrune.Client.Game.Art;

/// <summary>The shadow of a die alone.</summary>
public sealed record DieShadowPainter : Painter
{
    public override float Bleed => 30;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (half, side) = (size.Width / 2, size.Width);
        canvas.Fill(
            Shape.Circle(half, half + 8, side * .86f),
            DiePainter.Shadow.Around(half, half + 8, side * .3f, side * .86f)
        );
    }
}
