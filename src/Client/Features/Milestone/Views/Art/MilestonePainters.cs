/*
 * Paints the things that stand on or hide the road: the milestone, the glow behind it and the
 * mist. Each painter works in layers, where later ones cover earlier ones. Milestone and glow
 * share one outline, so a change of the stone's shape reaches both. MilestonePainters makes these
 * painters, the landscape and the tray's wheel known by name.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Milestone;

/// <summary>A milestone: a squared post in the grass. The band for its number points along the road.</summary>
public sealed record MilestonePainter : Painter
{
    private const float Depth = 9;

    /// <summary>The length of the band's tip.</summary>
    private const float Tip = 13;

    private static readonly Shades Band = "#4d8a99, #2c6171 55%, #1f4c5b";

    private static readonly Shades Niche = "rgba(120,92,58,.3), rgba(120,92,58,.12) 30%, rgba(255,255,255,.18)";

    /// <summary>Whether the milestone is the last one of a tier, which has a golden rim and points nowhere.</summary>
    public bool IsGolden { get; init; }

    public Shades Face { get; init; } = "#fbf5e6, #e9dec6 45%, #cbbb9c";

    public Shades Side { get; init; } = "#b3a284, #85745a";

    public SKColor Grass { get; init; } = Css.Color("#4f8f3a");

    /// <summary>
    /// Room for what lies outside the box: the band's tip ends 16 beyond the right edge, blades of
    /// grass reach up to 20 beyond it, and the shadow spreads around the foot.
    /// </summary>
    public override float Bleed => 44;

    public override Painter FromTheRight() => new MirrorPainter(this);

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        using var outline = Outline(size, 0);
        canvas.Shadow(Shape.Box(6, size.Height - 12, size.Width + 8, 18, 9), 3, 12, Css.Black(.5f));
        canvas.Save();
        // The same outline, moved 6.3 to the right and painted first, shows beside the face as the
        // stone's thickness.
        canvas.Translate(Depth * .7f, 0);
        canvas.Fill(outline, Side.Down(0, size.Height));
        canvas.Restore();
        canvas.Fill(outline, Face.Down(0, size.Height));
        PaintGrain(canvas, size, outline);
        if (IsGolden)
            using (var rim = Outline(size, 4))
                canvas.Stroke(rim, 5, Tone.Gold.Down(0, size.Height));
        canvas.Stroke(outline, 2, Css.White(.75f));
        // The niche runs from 47, just under the band, to 18 above the foot. The box must
        // therefore be higher than 65 and wider than 24.
        var niche = Shape.Box(12, 47, size.Width - 24, size.Height - 65, 10);
        canvas.Fill(niche, Niche.Down(47, size.Height - 18));
        canvas.InnerShadow(niche, 2, 4, Css.Rgba(70, 44, 16, .35f));
        PaintBand(canvas, size.Width);
        // Comes last, so that the blades hide the straight foot of the stone.
        PaintGrass(canvas, size);
    }

    /// <summary>
    /// Only the two upper corners are cut, and the inset leaves the foot at the full height, where
    /// the grass covers it. The caller owns the path and must dispose of it.
    /// </summary>
    internal static SKPath Outline(SKSize size, float inset)
    {
        const float cut = 12;
        var (left, right, top) = (inset, size.Width - inset, inset);
        return Shape.Polygon(
            new(left, size.Height),
            new(left, top + cut),
            new(left + cut, top),
            new(right - cut, top),
            new(right, top + cut),
            new(right, size.Height)
        );
    }

    private void PaintBand(SKCanvas canvas, float width)
    {
        const float top = 9;
        const float foot = 40;
        // The golden band ends 5 beyond the stone, as far as it starts before it on the left.
        var end = width + (IsGolden ? 5 : 3);
        using var band = Shape.Polygon(
            new(-5, top),
            new(end, top),
            new(end + (IsGolden ? 0 : Tip), (top + foot) / 2),
            new(end, foot),
            new(-5, foot)
        );
        canvas.Shadow(band, 3, 5, Css.Black(.4f));
        canvas.Fill(band, Band.Down(top, foot));
        canvas.Stroke(band, 2, Css.White(.3f));
    }

    private static void PaintGrain(SKCanvas canvas, SKSize size, SKPath outline)
    {
        // Separate from the Chance of the grass, so a change to the specks leaves the blades as
        // they are.
        var chance = new Chance(31);
        canvas.Save();
        canvas.ClipPath(outline, antialias: true);
        for (var i = 0; i < 90; i++)
        {
            var (x, y, spot) = (chance.Next() * size.Width, chance.Next() * size.Height, chance.Next(.8f, 2.6f));
            canvas.Fill(Shape.Circle(x, y, spot), chance.Next() < .5 ? Css.Rgba(110, 88, 58, .2f) : Css.White(.4f));
        }
        canvas.Restore();
    }

    private void PaintGrass(SKCanvas canvas, SKSize size)
    {
        var chance = new Chance(8);
        for (var i = 0; i < 34; i++)
        {
            var (x, up) = (chance.Next(-8, size.Width + 14), chance.Next(7, 17));
            // A blade starts 5 below the foot and is 7 to 17 high, so its tip ends 2 to 12 above
            // the foot.
            using var blade = Shape.Polygon(
                new(x - 3, size.Height + 5),
                new(x + chance.Next(-6, 6), size.Height + 5 - up),
                new(x + 3, size.Height + 5)
            );
            canvas.Fill(blade, Grass.Lit(chance.Next(.8f, 1.35f)));
        }
    }
}

/// <summary>A glow behind a milestone whose prize waits.</summary>
public sealed record MilestoneGlowPainter : Painter
{
    public override float Bleed => 44;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        using var outline = MilestonePainter.Outline(size, 0);
        // The wide, soft shadow goes first and the tighter one over it, so the glow grows stronger
        // towards the stone.
        canvas.Shadow(outline, 0, 40, Css.Color("#5affd0"));
        canvas.Shadow(outline, 0, 18, Tone.Mint);
        canvas.Stroke(outline, 8, Tone.Mint);
    }
}

/// <summary>A wall of mist that covers everything, soft on both sides.</summary>
public sealed record MistPainter : Painter
{
    private static readonly Shades Puff = "rgba(255,255,255,.75), rgba(255,255,255,.5) 60%, rgba(255,255,255,0)";
    private static readonly Shades Shade = "rgba(120,150,186,.34), rgba(120,150,186,0)";

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var chance = new Chance(5);
        // Solid only between 14% and 86% of the width: at 1000 wide, what lies left of 140 or
        // right of 860 can still show through.
        Shades wall = "rgba(214,228,240,0), rgba(214,228,240,1) 14%, rgba(214,228,240,1) 86%, rgba(214,228,240,0)";
        canvas.Fill(0, 0, size.Width, size.Height, wall.Across(0, size.Width));
        for (var i = 0; i < 110; i++)
        {
            var (x, y, puff) = (
                chance.Next(.08f, .92f) * size.Width,
                chance.Next() * size.Height,
                chance.Next(46, 120)
            );
            // Each puff's shade lies lower by .4 of its radius and is painted just before the
            // puff, so it darkens the puffs already there and gives the mist depth.
            canvas.Fill(Shape.Circle(x, y + puff * .4f, puff), Shade.Around(x, y + puff * .4f, 0, puff));
            canvas.Fill(Shape.Circle(x, y, puff), Puff.Around(x, y, 0, puff));
        }
    }
}

/// <summary>Registers the milestone road's painters under the names that styles use.</summary>
public static class MilestonePainters
{
    /// <summary>
    /// The names must match those in the styles exactly. The painters are registered with their
    /// default values, such as a milestone without the golden rim.
    /// </summary>
    public static void Register()
    {
        Painters.Register("road-landscape", new LandscapePainter());
        Painters.Register("walked-road", new WalkedRoadPainter());
        Painters.Register("milestone", new MilestonePainter());
        Painters.Register("milestone-glow", new MilestoneGlowPainter());
        Painters.Register("mist", new MistPainter());
        Painters.Register("tray-wheel-rim", new TrayWheelRimPainter());
        Painters.Register("tray-wheel", new TrayWheelPainter());
        Painters.Register("tray-wheel-hub", new TrayWheelHubPainter());
        Painters.Register("tray-wheel-pin", new TrayWheelPinPainter());
    }
}
