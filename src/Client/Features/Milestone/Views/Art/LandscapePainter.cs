/*
 * Paints the scenery of the milestone road in layers from back to front, so that nearer layers
 * hide the feet of the farther ones. Heights are mostly fixed distances from the top, while the
 * width may vary. LandscapePainter hands a single Chance through all its steps for the scattered
 * details. WalkedRoadPainter draws the player's lane separately, and both follow RoadCurve, which
 * keeps the lane within the groove of the road.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Milestone;

/// <summary>The kinds of landscape behind the road.</summary>
public enum Outlook
{
    /// <summary>
    /// The only outlook with clouds.
    /// </summary>
    Hills,
    Sea,
    /// <summary>
    /// The nearest ridge stays a row of soft hills even here, so a single ridge gives no peaks.
    /// </summary>
    Peaks,
}

/// <summary>The landscape of a tier, with the road through it.</summary>
public sealed record LandscapePainter : Painter
{
    /// <summary>The distance from the landscape's top to the middle of the road.</summary>
    public const float Road = 394;

    /// <summary>
    /// The height on which sky, ridges, sea and ground are all based. Moving it doesn't move the
    /// road, which has its own constant.
    /// </summary>
    private const float Horizon = 236;
    private const float HalfRoad = 27;

    private static readonly Shades Sun = "rgba(255,250,222,1), rgba(255,240,190,.85) 18%, rgba(255,226,150,0)";

    public Outlook View { get; init; }

    public Shades Sky { get; init; } = "#6fb7e6, #bfe4ee 70%, #f3efd2";

    /// <summary>The colours of the ridges, from the farthest to the nearest.</summary>
    public Shades Ridges { get; init; } = "#93c3c8, #74ad8c, #5c9a5c";

    public Shades Ground { get; init; } = "#7db455, #4f8a3c 55%, #2f5d2a";

    /// <summary>
    /// Needs at least three shades: the road's bank and pebbles take the third one by its index.
    /// </summary>
    public Shades Way { get; init; } = "#f2dba6, #d8b274, #b58a50";

    public SKColor Blades { get; init; } = Css.Color("#a9d672");

    /// <summary>Where the sun or the moon stands, as a part of the landscape's width.</summary>
    public float Light { get; init; } = .5f;

    /// <summary>
    /// Turns the scene to night: it adds the stars, raises the light from 74 to 58 and dims its
    /// halo.
    /// </summary>
    public bool HasStars { get; init; }

    public override Painter FromTheRight() => new MirrorPainter(this);

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        // Starting from the same number keeps the details in place from one painting to the next.
        // The order of draws matters: one more draw in an early step shifts the numbers for all
        // later steps.
        var chance = new Chance(17);
        // The sky reaches down to 296. The ground's uneven edge lies at 291 at the lowest, so no
        // gap opens between them.
        canvas.Fill(0, 0, size.Width, Horizon + 60, Sky.Down(0, Horizon + 20));
        PaintLights(canvas, size, chance);
        if (View == Outlook.Hills)
            PaintClouds(canvas, size, chance);
        for (var ridge = 0; ridge < Ridges.Count; ridge++)
            PaintRidge(canvas, size, ridge, chance);
        if (View == Outlook.Sea)
            PaintSea(canvas, size, chance);
        PaintGround(canvas, size, chance);
        PaintRoad(canvas, size, chance);
    }

    private void PaintLights(SKCanvas canvas, SKSize size, Chance chance)
    {
        // Without stars the loop draws no numbers at all, so clouds and ridges also differ between
        // day and night.
        for (var i = 0; HasStars && i < 90; i++)
            canvas.Fill(
                Shape.Circle(chance.Next() * size.Width, chance.Next() * Horizon * .9f, chance.Next(.6f, 1.9f)),
                Css.White(chance.Next(.25f, .9f))
            );
        var (x, y) = (size.Width * Light, HasStars ? 58 : 74);
        canvas.Fill(Shape.Circle(x, y, 190), Sun.Faded(HasStars ? .35f : .75f).Around(x, y, 0, 190));
        canvas.Fill(Shape.Circle(x, y, 30), HasStars ? "#fdf6dc" : "#fffbe6");
    }

    private static void PaintClouds(SKCanvas canvas, SKSize size, Chance chance)
    {
        for (var i = 0; i < 5; i++)
        {
            // Each cloud keeps to its own fifth of the width, which spreads them out. At a width
            // of 1000 the third one lies between 420 and 580.
            var (x, y) = (size.Width * (i + chance.Next(.1f, .9f)) / 5, chance.Next(112, 168));
            for (var puff = 0; puff < 5; puff++)
            {
                var across = chance.Next(16, 30);
                // The puffs stand 22 apart and are at least 32 wide, so neighbours overlap and
                // their thin white adds up to a denser middle.
                canvas.Fill(Oval(x + (puff - 2) * 22, y - across * .3f, across, across * .62f), Css.White(.42f));
            }
        }
    }

    /// <summary>Paints a ridge: soft hills, or sharp peaks with snow on their tops.</summary>
    private void PaintRidge(SKCanvas canvas, SKSize size, int ridge, Chance chance)
    {
        // Runs up to 1 for the nearest ridge; with three ridges it is 1/3, 2/3 and 1. Greater
        // depth makes a ridge lower.
        var depth = (ridge + 1f) / Ridges.Count;
        var foot = Horizon + 70;
        if (View != Outlook.Peaks || ridge == Ridges.Count - 1)
        {
            using var hills = new SKPathBuilder();
            hills.MoveTo(0, foot);
            var (shift, wave) = (chance.Next() * 9, chance.Next(120, 190));
            for (var x = 0f; x <= size.Width + 10; x += 10)
            {
                // The sines leave a factor between .08 and 1.16, so a hill never sinks below its
                // base line. With three ridges the farthest rises to about 65 and the nearest to
                // about 24.
                var up =
                    74 * (1 - depth * .72f) * (.62f + .38f * MathF.Sin(x / wave + shift) + .16f * MathF.Sin(x / 47));
                hills.LineTo(x, Horizon + 10 - up);
            }
            hills.LineTo(size.Width, foot);
            hills.Close();
            using var shape = hills.Detach();
            canvas.Fill(shape, new Shades((0, Ridges[ridge].Lit(1.12f)), (1, Ridges[ridge])).Down(Horizon - 70, foot));
            return;
        }
        // Peaks stand at most 180 apart, and each reaches at least 110 to both sides, so their
        // feet overlap without gaps.
        for (var x = chance.Next(-60, 20); x < size.Width + 80; x += chance.Next(110, 180))
        {
            var (up, across) = (chance.Next(96, 176) * (1.1f - depth * .5f), chance.Next(110, 160));
            SKPoint top = new(x, Horizon + 16 - up);
            using var dark = Shape.Polygon(top, new(x + across, foot), new(x - across, foot));
            canvas.Fill(dark, Ridges[ridge]);
            // The lighter face lies on the left over the dark triangle, as if the light came from
            // there.
            using var light = Shape.Polygon(top, new(x - across * .12f, foot), new(x - across, foot));
            canvas.Fill(light, Ridges[ridge].Lit(1.28f));
            var snow = up * .34f;
            var side = across * snow / (up + 14);
            // The points of the lower edge lie at .78, 1.12 and .8 of the snow's height, which
            // makes it jagged.
            using var cap = Shape.Polygon(
                top,
                new(x + side, top.Y + snow),
                new(x + side * .45f, top.Y + snow * .78f),
                new(x, top.Y + snow * 1.12f),
                new(x - side * .5f, top.Y + snow * .8f),
                new(x - side, top.Y + snow)
            );
            canvas.Fill(
                cap,
                new Shades((0, Css.Color("#ffffff")), (1, Css.Color("#cfdcf4"))).Across(x - side, x + side)
            );
        }
    }

    private static void PaintSea(SKCanvas canvas, SKSize size, Chance chance)
    {
        Shades water = "#8fe0e2, #35a9c6 40%, #1c7fa8";
        // Covers everything from 210 down to 320, so only those parts of the ridges that rise
        // above 210 still show. The ground then hides the lower edge.
        canvas.Fill(0, Horizon - 26, size.Width, 110, water.Down(Horizon - 26, Horizon + 84));
        for (var i = 0; i < 90; i++)
        {
            var y = chance.Next();
            // The same share sets place and size: a glint is 14 wide at the far edge and 60 at the
            // near one.
            canvas.Fill(
                Shape.Box(chance.Next() * size.Width, Horizon - 22 + y * 84, 14 + y * 46, 1.4f + y, 1),
                Css.White(chance.Next(.15f, .5f))
            );
        }
    }

    /// <summary>Paints the near ground with an uneven edge, and tufts of grass that are larger the nearer they are.</summary>
    private void PaintGround(SKCanvas canvas, SKSize size, Chance chance)
    {
        using var edge = new SKPathBuilder();
        edge.MoveTo(0, size.Height);
        for (var x = 0f; x <= size.Width + 12; x += 12)
            edge.LineTo(x, Horizon + 42 + 9 * MathF.Sin(x / 130) + 4 * MathF.Sin(x / 41));
        edge.LineTo(size.Width, size.Height);
        edge.Close();
        using var ground = edge.Detach();
        // The negative offset throws the shadow upwards onto ridges or sea. The fill that follows
        // covers the part inside the ground.
        canvas.Shadow(ground, -3, 8, Css.Black(.25f));
        canvas.Fill(ground, Ground.Down(Horizon + 30, size.Height));
        for (var i = 0; i < 260; i++)
        {
            var near = chance.Next();
            // Tufts begin at 302, below the lowest point of the ground's edge, and end 4 above the
            // bottom. Those in the road's way vanish when the road is painted.
            var (x, y) = (chance.Next() * size.Width, Horizon + 66 + near * (size.Height - Horizon - 70));
            var blade = 3 + near * 8;
            canvas.Line(new(x, y), new(x - blade * .4f, y - blade), 1 + near, Blades.Faded(.22f + near * .3f));
            canvas.Line(new(x, y), new(x + blade * .5f, y - blade * .8f), 1 + near, Blades.Faded(.18f + near * .25f));
        }
    }

    private void PaintRoad(SKCanvas canvas, SKSize size, Chance chance)
    {
        // The bank shows 4 above the road but 9 below it, which makes the road look raised.
        using var bank = RoadCurve.Band(0, size.Width, Road, HalfRoad + 4, HalfRoad + 9);
        canvas.Shadow(bank, 4, 12, Css.Black(.35f));
        canvas.Fill(bank, Way[2].Lit(.62f));
        using var road = RoadCurve.Band(0, size.Width, Road, HalfRoad, HalfRoad);
        canvas.Fill(road, Way.Down(Road - HalfRoad - 14, Road + HalfRoad + 14));
        canvas.Save();
        // Keeps pebbles near the edge from spilling onto the grass. The clip must be lifted again
        // before the groove is painted.
        canvas.ClipPath(road, antialias: true);
        for (var i = 0; i < 300; i++)
        {
            var (x, across) = (chance.Next() * size.Width, chance.Next(2, 7));
            var y = Road + RoadCurve.At(x) + chance.Next(-HalfRoad, HalfRoad);
            canvas.Fill(Oval(x, y + 1, across, across * .5f), Way[2].Lit(.7f).Faded(.4f));
            canvas.Fill(Oval(x, y, across, across * .5f), Way[0].Faded(.55f));
        }
        canvas.Restore();
        using var groove = RoadCurve.Band(0, size.Width, Road, 9, 9);
        canvas.Fill(groove, Css.Rgba(64, 34, 12, .5f));
        // A negative distance above the middle lies below it. This band runs from 8 to 9.6 below,
        // a thin light line on the groove's lower lip.
        using var rim = RoadCurve.Band(0, size.Width, Road, -8, 9.6f);
        canvas.Fill(rim, Css.White(.28f));
    }

    private static SKRoundRect Oval(float x, float y, float across, float up) =>
        new(SKRect.Create(x - across, y - up, 2 * across, 2 * up), across, up);
}

/// <summary>The part of the road that the player has walked, drawn along the middle of the painter's box.</summary>
public sealed record WalkedRoadPainter : Painter
{
    /// <summary>The distance from the landscape's left edge to the left edge of the painter's box.</summary>
    public float Start { get; init; }

    public override Painter FromTheRight() => new MirrorPainter(this);

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Save();
        // Shifts the canvas so that x counts from the landscape's edge, as RoadCurve expects. With
        // a Start of 200, the box's point 50 takes the bend at 250.
        canvas.Translate(-Start, size.Height / 2);
        using (var glow = RoadCurve.Band(0, Start + size.Width, 0, 11, 11))
            canvas.Fill(glow, Css.Rgba(90, 245, 198, .35f));
        // The lane is 14 high and fits into the groove of 18 that the landscape leaves for it.
        using (var lane = RoadCurve.Band(0, Start + size.Width, 0, 7, 7))
            canvas.Fill(lane, Tone.Progress.Down(-18, 18));
        // With -3 below, both edges lie above the middle: a strip of light from 6 to 3 over it.
        using (var shine = RoadCurve.Band(0, Start + size.Width, 0, 6, -3))
            canvas.Fill(shine, Css.White(.4f));
        canvas.Restore();
    }
}
