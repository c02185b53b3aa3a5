using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>An upright groove in wood that separates two things.</summary>
public sealed record GroovePainter : Painter
{
    public override float Bleed => 2;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Fill(0, 0, 2, size.Height, "rgba(30,8,0,.6)");
        canvas.Fill(2, 0, 1.2f, size.Height, "rgba(255,222,176,.3)");
    }
}
