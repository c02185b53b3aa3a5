using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A small pill with a ring around it, for example behind a count.</summary>
public sealed record BadgePainter : Painter
{
    public Shades Tones { get; init; } = "#ff8a6c, #d94832";

    public SKColor Ring { get; init; } = Tone.Ivory;

    public float RingWidth { get; init; } = 2.5f;

    public override float Bleed => 14;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var shape = Shape.Box(size, 999);
        canvas.OuterShadow(shape, 4, 7, Css.Black(.45f));
        canvas.Stroke(shape.Grown(RingWidth / 2), RingWidth, Ring);
        canvas.Fill(shape, Tones.Down(0, size.Height));
    }
}
