/*
 * Paints two golden backgrounds in layers from back to front; both reach beyond the given size, so
 * the bleed must cover what sticks out.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>Felt with a golden edge and a seam, on which a great prize lies.</summary>
public sealed record GoldenPlatePainter : Painter
{
    private const float Rim = 5,
        Radius = 22;

    public static readonly Shades Gold = "#ffe9a8, #f6c750, #b9741c";

    /// <summary>
    /// Rim 5, shadow offset 10 and blur 20 add up to 35, so raising one of them needs a larger
    /// bleed.
    /// </summary>
    public override float Bleed => 36;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (shape, felt) = (Shape.Box(size, Radius), SKRect.Create(size));
        canvas.Shadow(shape.Grown(Rim), 10, 20, Css.Black(.55f));
        // Fills the whole shape; the felt painted next leaves only the outer 5 visible as the
        // edge.
        canvas.Fill(shape.Grown(Rim), Gold.Down(0, size.Height));
        new FeltPainter
        {
            Tones = "#27626d, #184853 55%, #113741",
            Radius = Radius,
            Seed = 5,
        }.Paint(canvas, felt);
        new RecessPainter { Radius = Radius }.Paint(canvas, felt);
        canvas.Dash(shape.Grown(-8), 1.6f, 7, 5, "rgba(190,232,232,.3)");
    }
}

/// <summary>A golden, glowing rim around what has been completed.</summary>
public sealed record GoldenRimPainter : Painter
{
    private const float Width = 7,
        Glow = 44;

    private static readonly Shades Gold = "#fff3c4, #ffcf57, #d9922a";

    public float Radius { get; init; } = 24;

    public override float Bleed => 2 * Glow;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var shape = Shape.Box(size, Radius);
        canvas.Shadow(shape.Grown(Width), 0, Glow, "rgba(255,207,87,.85)");
        // The middle is filled too, so it looks like a rim only with something on top. At height
        // 100 the shades run from -7 to 107.
        canvas.Fill(shape.Grown(Width), Gold.Down(-Width, size.Height + Width));
    }
}
