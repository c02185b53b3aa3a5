using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>The ring around the control that has the keyboard focus, if the control's own look doesn't show it.</summary>
public sealed class FocusRing : Graphic
{
    private const float Line = 3;
    private const float Distance = 3;

    public FocusRing() => Hittable = false;

    public float Radius { get; set; } = 18;

    protected internal override float Bleed => Distance + Line;

    protected internal override void Draw(DrawContext context)
    {
        using var paint = new SKPaint
        {
            Color = context.Fade(new SKColor(0xff86ffd9)),
            IsStroke = true,
            StrokeWidth = Line,
            IsAntialias = true,
        };
        var ring = Node.Bounds;
        var reach = Distance + Line / 2;
        ring.Inflate(reach, reach);
        var radius = Math.Min(Radius, Math.Min(Node.Width, Node.Height) / 2) + reach;
        context.Canvas.DrawRoundRect(ring, radius, radius, paint);
    }
}
