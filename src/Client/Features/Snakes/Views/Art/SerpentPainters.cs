using SkiaSharp;

namespace Kestrune.Client.Features.Snakes;

/// <summary>Registers the painters of snakes and ladders under the names that styles use.</summary>
public static class SerpentPainters
{
    public static void Register()
    {
        Painters.Register("serpent-way", new WayPainter());
        Painters.Register("meadow", new MeadowPainter());
        Painters.Register("night-meadow", new NightMeadowPainter());
        Painters.Register("snake", new SnakePainter());
        Painters.Register("ladder", new LadderPainter());
        Painters.Register("reel-glass", new ReelGlassPainter());
        Painters.Register("leaf-curtain", new LeafCurtainPainter());
    }
}

/// <summary>The pieces of the grass path in snakes and ladders.</summary>
public enum WayPart
{
    /// <summary>A straight piece, open at both ends.</summary>
    Row,

    /// <summary>A straight piece with a round end.</summary>
    End,

    /// <summary>A curve that leads to the row above.</summary>
    Climb,
}

/// <summary>A piece of the grass path on which the tiles lie. The pieces meet without a visible seam.</summary>
public sealed record WayPainter : Painter
{
    /// <summary>Half of the path's width, including its edge.</summary>
    public const float Half = 41;

    private const float Seam = 35.5f;
    private const float Stitch = 12;

    public WayPart Part { get; init; }

    /// <summary>Whether the piece bends, or has its round end, on the left instead of the right.</summary>
    public bool Mirrored { get; init; }

    public SKColor Edge { get; init; } = Css.Color("#1c351b");

    public SKColor Grass { get; init; } = Css.Color("#729a55");

    public SKColor Thread { get; init; } = Css.Color("rgba(226,246,190,.5)");

    public override float Bleed => 10;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        if (Mirrored)
            canvas.Scale(-1, 1, size.Width / 2, 0);
        var right = Part == WayPart.Row ? size.Width : size.Width + Bleed;
        canvas.ClipRect(new(0, -Bleed, right, size.Height + Bleed));
        using var middle = Line(size, 0);
        using (var shade = Pen(Css.Black(.6f), 2 * Half))
        {
            shade.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3);
            canvas.Save();
            canvas.Translate(0, 3);
            canvas.DrawPath(middle, shade);
            canvas.Restore();
        }
        foreach (var (ink, width) in (ReadOnlySpan<(SKColor, float)>)[(Edge, 82), (Grass.Lit(1.12f), 79), (Grass, 75)])
        {
            using var pen = Pen(ink, width);
            canvas.DrawPath(middle, pen);
        }
        foreach (var beside in (float[])[-Seam, Seam])
        {
            using var line = Line(size, beside);
            using var measure = new SKPathMeasure(line);
            // Whole stitches, so that the next piece goes on with a new one.
            var stitch = measure.Length / MathF.Round(measure.Length / Stitch);
            canvas.Dash(line, 1.6f, stitch * 7 / 12, stitch * 5 / 12, Thread);
        }
    }

    private SKPaint Pen(SKColor color, float width)
    {
        var pen = ((Ink)color).Stroke(width);
        pen.StrokeCap = Part == WayPart.End ? SKStrokeCap.Round : SKStrokeCap.Butt;
        return pen;
    }

    /// <param name="beside">The distance from the path's middle line: downwards or, in a curve, outwards.</param>
    private SKPath Line(SKSize size, float beside)
    {
        using var line = new SKPathBuilder();
        if (Part == WayPart.Climb)
        {
            var (across, up) = (size.Width - Half + beside, size.Height / 2 - Half + beside);
            line.AddArc(new(-across, size.Height / 2 - up, across, size.Height / 2 + up), 90, -180);
        }
        else
        {
            line.MoveTo(0, Half + beside);
            line.LineTo(Part == WayPart.End ? size.Width - Half : size.Width, Half + beside);
        }
        return line.Detach();
    }
}

/// <summary>Felt that looks like a meadow, with ferns pressed into it. Pieces lie above each other without a seam.</summary>
public record MeadowPainter : Painter
{
    /// <summary>The places, sizes and rotations of the ferns, in a piece of 956 x 476.</summary>
    private static readonly (float X, float Y, float Size, float Turn)[] Ferns =
    [
        (24, 310, 38, -57),
        (34, 356, 40, 29),
        (164, 40, 34, -17),
        (924, 430, 38, -143),
        (914, 40, 34, -109),
        (484, 52, 30, 11),
        (524, 290, 30, -11),
    ];

    protected virtual Shades Tones => "#5f8c4f, #4b7740 45%, #2f5429";

    protected virtual SKColor Print => Css.Color("rgba(212,240,176,.2)");

    public int Seed { get; init; } = 520;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        new FeltPainter
        {
            Tones = new((0, Tones[1]), (1, Tones[1])),
            Radius = 0,
            Seed = Seed,
        }.Paint(canvas, size);
        // Light that changed from bottom to top would show where one piece ends and the next begins.
        var (light, dark) = (Tones[0], Tones[2]);
        var lamp = new Shades(
            (0, dark.Faded(.9f)),
            (.16f, dark.Faded(.45f)),
            (.3f, dark.Faded(0)),
            (.3f, light.Faded(0)),
            (.42f, light.Faded(.42f)),
            (.5f, light.Faded(.5f)),
            (.58f, light.Faded(.42f)),
            (.7f, light.Faded(0)),
            (.7f, dark.Faded(0)),
            (.84f, dark.Faded(.45f)),
            (1, dark.Faded(.9f))
        );
        canvas.Fill(0, 0, size.Width, size.Height, lamp.Across(0, size.Width));
        PaintThings(canvas, size);
    }

    protected virtual void PaintThings(SKCanvas canvas, SKSize size)
    {
        foreach (var (x, y, reach, turn) in Ferns)
            Fern(canvas, x, y, reach, turn);
    }

    private void Fern(SKCanvas canvas, float x, float y, float reach, float turn)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(turn);
        foreach (var (down, ink) in (ReadOnlySpan<(float, SKColor)>)[(1.3f, Css.Black(.28f)), (0, Print)])
        {
            using var pen = ((Ink)ink).Stroke(2);
            for (var i = 0; i < 6; i++)
                foreach (var side in (int[])[-1, 1])
                    Leaf(canvas, i * reach * .34f, down, reach * (.62f - i * .07f), side * (57 - i * 5.7f), pen);
            Leaf(canvas, reach * 2.04f, down, reach * .4f, 0, pen);
        }
        canvas.Restore();
    }

    private static void Leaf(SKCanvas canvas, float x, float y, float reach, float turn, SKPaint pen)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(turn);
        canvas.Scale(reach);
        using var thin = pen.Clone();
        thin.StrokeWidth = pen.StrokeWidth / reach;
        using var leaf = SKPath.ParseSvgPathData("M0 0Q.5 -.42 1 0Q.5 .42 0 0M.12 0H.8");
        canvas.DrawPath(leaf, thin);
        canvas.Restore();
    }
}

/// <summary>The meadow at night, under stars.</summary>
public sealed record NightMeadowPainter : MeadowPainter
{
    protected override Shades Tones => "#4a5fa8, #33458a 45%, #1b2656";

    protected override SKColor Print => Css.Color("rgba(190,214,255,.2)");

    protected override void PaintThings(SKCanvas canvas, SKSize size)
    {
        var chance = new Chance(Seed);
        for (var i = 0; i < 90; i++)
        {
            var (x, y, radius) = (chance.Next(0, size.Width), chance.Next(0, size.Height), chance.Next(.8f, 2.2f));
            canvas.Fill(Shape.Circle(x, y, radius), Css.Rgba(226, 236, 255, chance.Next(.12f, .6f)));
        }
        Hill(canvas, size, 0.76f, 30, 2.1f, "#2c3d80, #1d2a60");
        Hill(canvas, size, 0.84f, 24, 3.3f, "#22316c, #151f4c");
        Hill(canvas, size, 0.92f, 16, 4.9f, "#182352, #0e1536");
    }

    /// <param name="high">The part of the picture's height that lies above the hill, from 0 to 1.</param>
    private static void Hill(SKCanvas canvas, SKSize size, float high, float reach, float waves, Shades tones)
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(0, size.Height);
        for (var x = 0f; x < size.Width + 8; x += 8)
            outline.LineTo(x, size.Height * high - reach * MathF.Sin(x / size.Width * waves * MathF.PI + waves));
        outline.LineTo(size.Width, size.Height);
        outline.Close();
        using var hill = outline.Detach();
        canvas.Fill(hill, tones.Down(size.Height * high - reach, size.Height));
    }
}

/// <summary>The glass over a reel: dark at the sides, with two marks where the number is read.</summary>
public sealed record ReelGlassPainter : Painter
{
    /// <summary>The distance of the two marks from the right edge.</summary>
    public float Read { get; init; } = 96;

    public float Radius { get; init; } = 14;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var window = Shape.Box(size, Radius);
        Shades dusk =
            "rgba(12,6,4,.92), rgba(12,6,4,.2) 26%, rgba(12,6,4,0) 50%, rgba(12,6,4,.2) 74%, rgba(12,6,4,.92)";
        canvas.Fill(window, dusk.Across(0, size.Width));
        canvas.InnerShadow(window, 5, 9, Css.Black(.7f));
        Shades rim = "rgba(30,8,0,.8), rgba(255,222,176,.6)";
        canvas.Stroke(window.Grown(-1.2f), 2.4f, rim.Down(0, size.Height));
        var x = size.Width - Read;
        using var above = Shape.Polygon(new(x - 10, 1), new(x + 10, 1), new(x, 11));
        using var below = Shape.Polygon(
            new(x - 10, size.Height - 1),
            new(x + 10, size.Height - 1),
            new(x, size.Height - 11)
        );
        canvas.Fill(above, "#fff4df");
        canvas.Fill(below, "#fff4df");
    }
}

/// <summary>A curtain of leaves.</summary>
public sealed record LeafCurtainPainter : Painter
{
    /// <summary>The colours of the leaves, from the front to the back.</summary>
    public Shades Tones { get; init; } = "#86b565, #5b8b48, #34592c";

    /// <summary>Room for the leaves, which hang over the edges.</summary>
    public override float Bleed => Edge;

    private const float Edge = 76;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Fill(Edge / 3, Edge / 3, size.Width - Edge * 2 / 3, size.Height - Edge * 2 / 3, Tones[2]);
        var chance = new Chance(77);
        using var leaf = SKPath.ParseSvgPathData("M0 -1Q.72 -.36 .5 .3Q.34 .78 0 1Q-.34 .78 -.5 .3Q-.72 -.36 0 -1Z");
        for (var layer = 0; layer < 3; layer++)
        for (var i = 0; i < 90; i++)
        {
            var tone = Tones[2 - layer].Lit(chance.Next(.86f, 1.14f));
            canvas.Save();
            canvas.Translate(chance.Next(0, size.Width), chance.Next(0, size.Height));
            canvas.RotateDegrees(chance.Next(-60, 60));
            canvas.Scale(chance.Next(44, 74));
            canvas.Shadow(leaf, .08f, .16f, Css.Black(.34f));
            canvas.Fill(leaf, new Shades((0, tone.Lit(1.14f)), (1, tone.Lit(.84f))).Across(-.6f, .6f));
            canvas.Line(new(0, -.8f), new(0, .9f), .03f, Css.White(.22f));
            canvas.Restore();
        }
    }
}
