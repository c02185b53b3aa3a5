using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A shade that is lighter in the middle, for example over everything behind a popup.</summary>
public sealed record ScrimPainter : Painter
{
    public Shades Tones { get; init; } = "rgba(4,15,20,.5), rgba(4,15,20,.74)";

    public override void Paint(SKCanvas canvas, SKSize size) =>
        canvas.Fill(
            0,
            0,
            size.Width,
            size.Height,
            Tones.Oval(size.Width / 2, size.Height / 2, size.Width * .484f, size.Height * .583f)
        );
}
