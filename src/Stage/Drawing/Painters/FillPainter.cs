using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>The filled part of a bar, such as a progress bar.</summary>
public sealed record FillPainter : Painter
{
    public Shades Tones { get; init; } = Tone.Progress;

    public float Radius { get; init; } = 999;

    public override bool IsLive => true;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var shape = Shape.Box(size, Radius);
        canvas.Fill(shape, Tones.Down(0, size.Height));
        canvas.InnerShadow(shape, 2, 0, Css.White(.5f));
    }
}
