using SkiaSharp;

namespace Kestrune.Client.Game.Art;

/// <summary>A glowing mint ring, such as the one around a checker that can be moved.</summary>
public sealed record HaloPainter : Painter
{
    private static readonly Shades Light = "rgba(120,255,214,.7), rgba(90,245,198,.28) 40%, rgba(90,245,198,0)";

    /// <summary>The width in units of the margin for the glow around the ring. A larger ring needs more.</summary>
    public float Reach { get; init; } = 20;

    public override float Bleed => Reach;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var radius = size.Width / 2;
        canvas.Save();
        canvas.Translate(radius, radius);
        canvas.Save();
        canvas.ClipRoundRect(Shape.Circle(0, 0, radius), SKClipOperation.Difference, antialias: true);
        canvas.Fill(Shape.Circle(0, 0, radius * 1.6f), Light.Around(0, 0, radius * .8f, radius * 1.6f));
        canvas.Restore();
        canvas.Stroke(Shape.Circle(0, 0, radius), 3.4f, Tone.Mint);
        canvas.Restore();
    }
}
