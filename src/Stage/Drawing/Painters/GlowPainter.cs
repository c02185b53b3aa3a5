using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A soft light that fades out towards the edges of the box.</summary>
public sealed record GlowPainter : Painter
{
    public SKColor Color { get; init; } = Css.Color("rgba(255,214,120,.45)");

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var light = new Shades((0, Color), (1, Color.WithAlpha(0)));
        canvas.Fill(
            0,
            0,
            size.Width,
            size.Height,
            light.Oval(size.Width / 2, size.Height / 2, size.Width / 2, size.Height / 2)
        );
    }
}
