/*
 * Builds a frame in layers: shadow, dark ground, four planks, optional felt bed, and finally the
 * light and the inlaid line. Rails computes the place, corners and light of each rail, and both
 * the wood and the light pass use it, so they cover the same areas. The bed is painted by the felt
 * and recess painters in the box that the rails leave free. Seeds derived from one number give the
 * parts their own grain.
 */
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A wooden frame of four mitred rails, inlaid with a thin line. It can have a bed of felt.</summary>
public sealed record WoodFramePainter : Painter
{
    public float Rail { get; init; } = 18;

    public float Radius { get; init; } = 30;

    public Shades Tones { get; init; } = WoodPainter.Walnut;

    /// <summary>The colour of the line inlaid in the rails.</summary>
    public SKColor Line { get; init; } = Css.Rgba(243, 210, 158, .62f);

    /// <summary>The colours of the felt inside the frame; null for no felt.</summary>
    public Shades? Bed { get; init; } = Hue.Sea.Felt;

    /// <summary>The distance from the rails to the seam around the bed, in units; 0 for no seam.</summary>
    public float Stitch { get; init; }

    public int Seed { get; init; } = 50;

    public float Shadow { get; init; } = 1;

    /// <summary>
    /// Without a shadow nothing is painted beyond the box, so no extra room is asked for.
    /// </summary>
    public override float Bleed => Shadow > 0 ? 52 : 0;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var outline = Shape.Box(size, Radius);
        if (Shadow > 0)
            canvas.Shadow(outline, 12, 34, Css.Black(.6f * Shadow));
        // This ground lies under the rails, so that the softened edges of the mitres blend into
        // dark wood and not into what is behind the frame.
        canvas.Fill(outline, "#3a1c0c");
        canvas.Save();
        canvas.ClipRoundRect(outline, antialias: true);
        foreach (var rail in Rails(size))
            Wood(canvas, rail);
        canvas.Restore();
        if (Bed != null)
            PaintBed(canvas, size, Bed);
        PaintLight(canvas, size, outline);
    }

    /// <summary>
    /// Paints one rail: the full plank is clipped to its mitred shape. The lines along both mitres
    /// follow after Restore, since that clip would cut off half their width; the caller's clip to
    /// the outline still holds.
    /// </summary>
    private void Wood(SKCanvas canvas, RailPlace rail)
    {
        canvas.Save();
        using var mitred = Shape.Polygon(rail.Corners);
        canvas.ClipPath(mitred, antialias: true);
        new WoodPainter
        {
            Tones = Tones,
            Upright = rail.Upright,
            Seed = Seed + rail.Number,
        }.Paint(canvas, rail.Plank);
        canvas.Restore();
        canvas.Line(rail.Corners[0], rail.Corners[3], 1, "rgba(45,16,2,.5)");
        canvas.Line(rail.Corners[1], rail.Corners[2], 1, "rgba(45,16,2,.5)");
    }

    private void PaintBed(SKCanvas canvas, SKSize size, Shades tones)
    {
        // The inner corners are tighter than the outer ones: 30 - 18 * .8 = 15.6 with the default
        // sizes. At least 4 remains when the rails are wide.
        var radius = MathF.Max(4, Radius - Rail * .8f);
        var inside = SKRect.Inflate(SKRect.Create(size), -Rail, -Rail);
        new FeltPainter
        {
            Tones = tones,
            Radius = radius,
            Seed = Seed + 40,
        }.Paint(canvas, inside);
        // The recess goes over the felt with the same radius, so that its shadows fall on the bed
        // and follow its corners.
        new RecessPainter { Radius = radius }.Paint(canvas, inside);
        if (Stitch <= 0)
            return;
        var seam = new SKRoundRect(SKRect.Inflate(inside, -Stitch, -Stitch), MathF.Max(4, radius - 6));
        canvas.Dash(seam, 1.6f, 7, 5, "rgba(190,232,232,.26)");
    }

    /// <summary>
    /// Paints the line inlaid in the rails and the light on them. Each rail is round across its width and lit from above.
    /// </summary>
    private void PaintLight(SKCanvas canvas, SKSize size, SKRoundRect outline)
    {
        Shades edge = "rgba(255,226,180,.78), rgba(255,226,180,.28) 6%, rgba(40,14,2,.3) 90%, rgba(30,8,0,.7)";
        canvas.Stroke(outline.Grown(-1), 2, edge.Down(0, size.Height));
        canvas.Save();
        canvas.ClipRoundRect(outline, antialias: true);
        foreach (var rail in Rails(size))
        {
            using var mitred = Shape.Polygon(rail.Corners);
            canvas.Fill(mitred, rail.Light.Along(rail.LightFrom, rail.LightTo));
        }
        canvas.Restore();
        // The inlaid line runs at 36% of the rail's width from the outer edge, which is 6.48 units
        // for a rail of 18.
        var inset = Rail * .36f;
        var line = new SKRoundRect(SKRect.Inflate(SKRect.Create(size), -inset, -inset), Radius - inset * .9f);
        canvas.Stroke(line, Rail > 18 ? 1.6f : 1.2f, Line);
        // A thin dark line just outside the inlay makes it look set into the wood.
        canvas.Stroke(line.Grown(1.1f), .7f, "rgba(50,18,2,.5)");
    }

    /// <summary>
    /// Lists the rails in the order top, bottom, left, right. Corners holds the two outer points
    /// first and then the inner ones, going back, so that 0 to 3 and 1 to 2 are the mitres; Wood
    /// relies on this order.
    /// </summary>
    private RailPlace[] Rails(SKSize size)
    {
        var (w, h, r) = (size.Width, size.Height, Rail);
        SKPoint a = new(0, 0),
            b = new(w, 0),
            c = new(w, h),
            d = new(0, h);
        SKPoint ia = new(r, r),
            ib = new(w - r, r),
            ic = new(w - r, h - r),
            id = new(r, h - r);
        // The light of the upright rails runs from the outer edge inwards, so the right one starts
        // at w and mirrors the left. The light of the other two runs downwards.
        return
        [
            new(0, false, SKRect.Create(0, 0, w, r), [a, b, ib, ia], Above, new(0, 0), new(0, r)),
            new(1, false, SKRect.Create(0, h - r, w, r), [d, c, ic, id], Below, new(0, h - r), new(0, h)),
            new(2, true, SKRect.Create(0, 0, r, h), [a, d, id, ia], Beside, new(0, 0), new(r, 0)),
            new(3, true, SKRect.Create(w - r, 0, r, h), [b, c, ic, ib], Beside, new(w, 0), new(w - r, 0)),
        ];
    }

    private static readonly Shades Above = "rgba(255,222,176,.22), rgba(255,222,176,0), rgba(30,8,0,.42)";
    private static readonly Shades Below = "rgba(255,222,176,.34), rgba(255,222,176,.06) 30%, rgba(30,8,0,.34)";
    private static readonly Shades Beside = "rgba(30,8,0,.28), rgba(255,222,176,.12) 45%, rgba(30,8,0,.26)";

    /// <summary>
    /// Number is added to the frame's seed, Plank is the whole rectangle before mitring, and the
    /// light's shades run from LightFrom to LightTo.
    /// </summary>
    private sealed record RailPlace(
        int Number,
        bool Upright,
        SKRect Plank,
        SKPoint[] Corners,
        Shades Light,
        SKPoint LightFrom,
        SKPoint LightTo
    );
}
