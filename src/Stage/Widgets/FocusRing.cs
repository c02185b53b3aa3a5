using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// The ring around the control that has the keyboard focus, if the control's own look doesn't show it. Where the ring would be cut
/// off, it is drawn further inside.
/// </summary>
public sealed class FocusRing : Graphic
{
    private const float Line = 3;
    private const float Edge = 1.5f;
    private const float Distance = 3;

    public FocusRing() => Hittable = false;

    public float Radius { get; set; } = 18;

    protected internal override float Bleed => Distance + Line + Edge;

    /// <summary>Draws a ring along an outline: a light line between two dark ones, which can be seen on any ground.</summary>
    public static void Draw(SKCanvas canvas, SKRoundRect outline, float alpha = 1)
    {
        canvas.Stroke(outline, Line + 2 * Edge, Tone.Outline.Faded(alpha));
        canvas.Stroke(outline, Line, Tone.Mint.Faded(alpha));
    }

    protected internal override void Draw(DrawContext context)
    {
        var inset = Line / 2 + Edge;
        var ring = SKRect.Inflate(Node.Uncut(Reach), -inset, -inset);
        if (ring.Width <= 0 || ring.Height <= 0)
            return;
        var radius = Math.Min(Radius, Math.Min(Node.Width, Node.Height) / 2) + Bleed - inset;
        Draw(context.Canvas, new SKRoundRect(ring, radius), context.Alpha);
    }
}
