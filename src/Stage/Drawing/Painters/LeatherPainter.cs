using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A piece of leather with its grain and a seam along the edge.</summary>
public sealed record LeatherPainter : Painter
{
    public Shades Tones { get; init; } = "#41939b, #2c6f7b";

    public float Radius { get; init; } = 16;

    public float Stitch { get; init; } = 8;

    public SKColor Thread { get; init; } = Css.Color("rgba(196,240,238,.34)");

    public int Seed { get; init; } = 1;

    public override float Bleed => 8;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var shape = Shape.Box(size, Radius);
        canvas.Shadow(shape, 1.8f, 4, "rgba(3,14,14,.55)");
        canvas.Fill(shape, Tones.Down(0, size.Height));
        canvas.Save();
        canvas.ClipRoundRect(shape, antialias: true);
        Grain(canvas, SKRect.Create(size), Seed);
        canvas.Stroke(shape, 2.2f, "rgba(255,240,215,.24)");
        canvas.Restore();
        if (Stitch > 0)
            canvas.Dash(shape.Grown(-Stitch), 1.4f, 6, 4, Thread);
    }

    /// <summary>
    /// Draws the fine light and dark grain of leather over an area; the number moves the grain, so that two pieces look different.
    /// </summary>
    public static void Grain(SKCanvas canvas, SKRect area, int number) => new GrainTexture().Lay(canvas, area, number);
}
