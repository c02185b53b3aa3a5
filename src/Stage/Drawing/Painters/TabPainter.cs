/*
 * Draws a tab as a wooden plank cut to a shape with round upper corners, with a shadow behind and
 * a light edge on top. Being chosen changes the tones, the grain and the strength of that edge.
 */
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A wooden tab that stands on the frame below it.</summary>
public sealed record TabPainter : Painter
{
    private static readonly Shades Lit = "#c07d48, #9a5a2c, #7a4320";
    private static readonly Shades Dim = "#75431f, #5c3014, #46220d";

    /// <summary>Whether this is the tab whose page is shown.</summary>
    public bool Chosen { get; init; }

    public float Radius { get; init; } = 18;

    public int Seed { get; init; } = 71;

    public override float Bleed => 20;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var corner = new SKPoint(Radius, Radius);
        using var shape = new SKRoundRect();
        // The radii run clockwise from the upper left, so the two lower corners stay square.
        shape.SetRectRadii(SKRect.Create(size), [corner, corner, default, default]);
        canvas.Shadow(shape, 4, 12, Css.Black(.5f));
        // The clip is needed because the plank is a plain rectangle; the drop shadow comes before
        // it, or it would be cut off.
        canvas.Save();
        canvas.ClipRoundRect(shape, antialias: true);
        new WoodPainter { Tones = Chosen ? Lit : Dim, Seed = Chosen ? Seed : Seed + 4 }.Paint(canvas, size);
        canvas.Restore();
        canvas.InnerShadow(shape, 2, 0, Css.Rgba(255, 226, 180, Chosen ? .8f : .3f));
    }
}
