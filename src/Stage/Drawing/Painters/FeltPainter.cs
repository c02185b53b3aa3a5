/*
 * Clips the canvas to the rounded box before laying a gradient and wool fibres, so that both end
 * at the corners.
 */
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Felt, lit in the middle, with the short soft fibres of wool.</summary>
public sealed record FeltPainter : Painter
{
    public Shades Tones { get; init; } = Hue.Sea.Felt;

    public float Radius { get; init; } = 4;

    public int Seed { get; init; } = 1;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (width, height) = (size.Width, size.Height);
        canvas.Save();
        canvas.ClipRoundRect(Shape.Box(size, Radius), antialias: true);
        // The light's size depends on the height alone: 72 units in a box 100 high, centred 42
        // from the top.
        canvas.Fill(0, 0, width, height, Tones.Around(width / 2, height * .42f, 0, height * .72f));
        new WoolTexture().Lay(canvas, SKRect.Create(size), Seed);
        canvas.Restore();
    }
}
