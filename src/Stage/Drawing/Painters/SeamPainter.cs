using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A row of stitches that separates what lies above it from what lies below.</summary>
public sealed record SeamPainter : Painter
{
    public SKColor Thread { get; init; } = Css.Color("rgba(190,232,232,.2)");

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        using var line = new SKPathBuilder();
        line.MoveTo(0, size.Height / 2);
        line.LineTo(size.Width, size.Height / 2);
        using var seam = line.Detach();
        canvas.Dash(seam, size.Height, 6, 4, Thread);
    }
}
