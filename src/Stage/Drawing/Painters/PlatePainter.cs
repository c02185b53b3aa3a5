using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A raised plate, for example behind a prize.</summary>
public sealed record PlatePainter : Painter
{
    public Shades Tones { get; init; } = Hue.Sea.Plate;

    public float Radius { get; init; } = 20;

    /// <summary>Whether the plate has a bright ring, for example because it is chosen.</summary>
    public bool Turn { get; init; }

    public SKColor Ring { get; init; } = Tone.Mint;

    /// <summary>The colour of the glow around the ring.</summary>
    public SKColor Light { get; init; } = Css.Color("rgba(110,255,210,.42)");

    /// <summary>The distance from the edge to the seam, in units; 0 for no seam.</summary>
    public float Stitch { get; init; }

    public override float Bleed => Turn ? 34 : 28;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var shape = Shape.Box(size, Radius);
        canvas.Shadow(shape, 8, 18, Css.Black(.36f));
        if (Turn)
        {
            canvas.Shadow(shape, 0, 22, Light);
            canvas.Fill(shape.Grown(3), Ring);
        }
        else
            canvas.Fill(shape.Grown(2), "rgba(4,16,21,.5)");
        canvas.Fill(shape, Tones.Down(0, size.Height));
        canvas.InnerShadow(shape, 2, 0, Css.White(.17f));
        if (!Turn)
            canvas.InnerShadow(shape, -2, 0, Css.Black(.2f));
        if (Stitch > 0)
            canvas.Dash(shape.Grown(-Stitch), 1.2f, 4, 3, "rgba(255,232,244,.24)");
    }
}
