using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Shadows and light over the edges of an area that make it look sunk: dark inside the edges, light on the lower lip.
/// </summary>
public sealed record RecessPainter : Painter
{
    public float Radius { get; init; } = 4;

    /// <summary>The strength of the shadows; 1 is the usual one.</summary>
    public float Depth { get; init; } = 1;

    public override float Bleed => 2;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (width, height) = (size.Width, size.Height);
        canvas.Save();
        canvas.ClipRoundRect(Shape.Box(size, Radius), antialias: true);
        canvas.Fill(0, 0, width, 26, Dark(.62f).Down(0, 26));
        canvas.Fill(0, 0, 12, height, Dark(.40f).Across(0, 12));
        canvas.Fill(width - 12, 0, 12, height, Dark(.40f).Across(width, width - 12));
        canvas.Fill(0, height - 7, width, 7, Dark(.30f).Down(height, height - 7));
        canvas.Restore();
        Shades lip = "rgba(40,14,2,.85), rgba(40,14,2,.6) 60%, rgba(255,214,160,.55)";
        canvas.Stroke(Shape.Box(-.7f, -.7f, width + 1.4f, height + 1.4f, Radius + .7f), 1.4f, lip.Down(0, height));
    }

    private Shades Dark(float opacity) => new((0, Css.Rgba(4, 12, 13, opacity * Depth)), (1, Css.Rgba(4, 12, 13, 0)));
}
