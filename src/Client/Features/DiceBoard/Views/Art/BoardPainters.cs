using SkiaSharp;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>What the dice board adds to the painters that styles can name.</summary>
public static class BoardPainters
{
    public static void Register()
    {
        Painters.Register("loop-bed", new LoopBedPainter());
        Painters.Register("ivory-field", new FieldPainter());
        Painters.Register("dish", new DishPainter());
        Painters.Register("star-ornament", new OrnamentPainter());
        Painters.Register("token-pin", new PinPainter());
        Painters.Register("name-plaque", new PlaquePainter());
        Painters.Register("gumball-machine", new MachinePainter());
        Painters.Register("gumball-glass", new GlassPainter());
        Painters.Register("gumball", new GumballPainter());
        Painters.Register("marsh-view", new MarshPainter());
        Painters.Register("sea-view", new SeaPainter());
        Painters.Register("keep-view", new KeepPainter());
        Painters.Register("volcano-view", new VolcanoPainter());
    }
}

/// <summary>
/// Where the tiles lie: a leather strap sewn onto felt, and in its middle a round wooden frame for the view behind the boss.
/// Drawn for a box of 868 x 652.
/// </summary>
public sealed record LoopBedPainter : Painter
{
    private const float Width = 868;
    private const float StrapWidth = 90;
    private const float Rail = 14;

    private static readonly SKRoundRect Loop = Shape.Box(50, 50, 768, 552, 172);
    private static readonly SKRoundRect Hoop = Shape.Box(114, 114, 640, 424, 118);

    public Shades Felt { get; init; } = "#8f3c50, #6c2839 55%, #501a2a";

    public Shades Strap { get; init; } = "#a8505f, #84384a, #662838";

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        new FeltPainter
        {
            Tones = Felt,
            Radius = 0,
            Seed = 420,
        }.Paint(canvas, size);
        canvas.Save();
        canvas.Scale(size.Width / Width);
        PaintStrap(canvas);
        foreach (var x in (float[])[28, 840])
        foreach (var y in (float[])[28, 624])
            new OrnamentPainter().Paint(canvas, SKRect.Create(x - 21, y - 21, 42, 42));
        PaintHoop(canvas);
        canvas.Restore();
        new RecessPainter { Radius = 9 }.Paint(canvas, size);
    }

    private void PaintStrap(SKCanvas canvas)
    {
        using (var shade = ((Ink)Css.Black(.6f)).Stroke(StrapWidth + 3))
        {
            shade.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3);
            canvas.DrawRoundRect(Loop.Moved(0, 3), shade);
        }
        canvas.Stroke(Loop, StrapWidth + 3, "#3f1520");
        canvas.Stroke(Loop, StrapWidth, Strap.Down(0, 652));
        foreach (var side in (int[])[-1, 1])
        {
            using var seam = new SKRoundRect(SKRect.Inflate(Loop.Rect, side * 40.5f, side * 40.5f), 172 + side * 40.5f);
            canvas.Dash(seam, 1.6f, 7, 5, "rgba(255,214,200,.5)");
        }
    }

    /// <summary>Sawn from one plank, with an upright piece let in on each side.</summary>
    private static void PaintHoop(SKCanvas canvas)
    {
        var (box, radius) = (Hoop.Rect, 118f);
        var hole = Hoop.Grown(-Rail);
        canvas.Shadow(Hoop, 8, 18, Css.Black(.5f));
        canvas.Save();
        canvas.ClipRoundRect(Hoop, antialias: true);
        new WoodPainter { Tones = "#bb7a47, #955528, #6f3a1b", Seed = 431 }.Paint(canvas, box);
        foreach (var x in (float[])[box.Left, box.Right - Rail])
        {
            var upright = SKRect.Create(x, box.Top + radius, Rail, box.Height - 2 * radius);
            new WoodPainter
            {
                Tones = "#a2633a, #965729, #8a5027",
                Upright = true,
                Seed = 431 + (int)x,
            }.Paint(canvas, upright);
            canvas.Fill(x, upright.Top, Rail, 1, "rgba(45,16,2,.55)");
            canvas.Fill(x, upright.Bottom, Rail, 1, "rgba(45,16,2,.55)");
        }
        canvas.Restore();
        Line(1, 2, "rgba(255,226,180,.8)", "rgba(40,14,2,.55)");
        Line(Rail * .5f, Rail * .34f, "rgba(255,222,176,.16)", "rgba(255,222,176,.1)");
        Line(Rail * .42f, 1.3f, "rgba(243,210,158,.6)", "rgba(243,210,158,.45)");
        Line(Rail - 1, 2.4f, "rgba(30,8,0,.6)", "rgba(255,222,176,.55)");
        canvas.Fill(hole, "#2a0f1c");

        void Line(float inset, float width, string top, string foot) =>
            canvas.Stroke(
                Hoop.Grown(-inset),
                width,
                new Shades((.12f, Css.Color(top)), (.88f, Css.Color(foot))).Down(box.Top, box.Bottom)
            );
    }
}

/// <summary>A round field of ivory; its rim is gold while prizes count twice.</summary>
public sealed record FieldPainter : Painter
{
    public bool IsGold { get; init; }

    public override float Bleed => IsGold ? 26 : 14;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var radius = size.Width / 2;
        canvas.Translate(radius, radius);
        if (IsGold)
        {
            Shades glow = "rgba(255,186,112,.51), rgba(255,186,112,.24) 40%, rgba(255,186,112,0)";
            canvas.Fill(Shape.Circle(0, 1, radius * 1.6f), glow.Around(0, 1, radius * .8f, radius * 1.6f));
        }
        Shades shadow = "rgba(3,6,10,.62), rgba(3,6,10,.38) 45%, rgba(3,6,10,0)";
        canvas.Fill(Shape.Circle(0, 5, radius + 6), shadow.Around(0, 5, radius * .62f, radius + 6));
        Shades side = IsGold ? "#b9771c, #7c4a0c" : "#b79a6d, #8c7048";
        canvas.Fill(Shape.Circle(0, 4, radius), side.Down(0, radius + 5));
        Shades face = IsGold ? "#fff0b4, #fbc545, #dd8f1f" : "#fffaf0, #f1e2c6, #dcc59c";
        canvas.Fill(Shape.Circle(0, 0, radius), face.Down(-radius, radius));
        Shades rim = IsGold ? "#fffbe6, #9c5a0c" : "#fffdf6, #a98653";
        canvas.Stroke(Shape.Circle(0, 0, radius - 1), 2, rim.Down(-radius, radius));
    }
}

/// <summary>The coloured hollow of a field.</summary>
public sealed record DishPainter : Painter
{
    /// <summary>From light to dark.</summary>
    public Shades Tones { get; init; } = "#efe0c3, #dcc59c";

    public override float Bleed => 2;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var radius = size.Width / 2;
        var hollow = Shape.Box(size, radius);
        canvas.Fill(hollow, Tones.Around(radius, radius * .7f, 0, radius * 1.35f));
        canvas.InnerShadow(hollow, 2.5f, 5, Css.Black(.4f));
        using var light = ((Ink)Css.White(.85f)).Stroke(1.2f);
        canvas.DrawArc(SKRect.Inflate(SKRect.Create(size), .5f, .5f), 20, 140, false, light);
    }
}

/// <summary>A star of eight points, pressed into leather or ivory.</summary>
public sealed record OrnamentPainter : Painter
{
    public SKColor Ink { get; init; } = Css.Color("rgba(255,205,205,.2)");

    public SKColor Under { get; init; } = Css.Color("rgba(0,0,0,.3)");

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var reach = size.Width / 2 - 1;
        canvas.Translate(size.Width / 2, size.Height / 2);
        Star(1.2f, Under);
        Star(0, Ink);

        void Star(float down, SKColor color)
        {
            using var pen = ((Ink)color).Stroke(2);
            pen.StrokeJoin = SKStrokeJoin.Round;
            canvas.Save();
            canvas.Translate(0, down);
            canvas.DrawCircle(0, 0, reach * .42f, pen);
            using var square = Shape.Polygon(new(reach, 0), new(0, reach), new(-reach, 0), new(0, -reach));
            canvas.DrawPath(square, pen);
            canvas.RotateDegrees(45);
            canvas.DrawPath(square, pen);
            canvas.Restore();
        }
    }
}

/// <summary>The player's token: a pin that stands on its point, with room for his picture. Drawn for a box of 78 x 97.</summary>
public sealed record PinPainter : Painter
{
    private const float Head = 39;

    public override float Bleed => 26;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Scale(size.Width / (2 * Head));
        Shades ground = "rgba(3,6,10,.6), rgba(3,6,10,0)";
        canvas.Fill(new SKRoundRect(SKRect.Create(Head - 22, 89, 44, 20), 22, 10), ground.Oval(Head, 99, 22, 10));
        Shades glow = "rgba(90,245,198,.54), rgba(90,245,198,.25) 40%, rgba(90,245,198,0)";
        canvas.Fill(Shape.Circle(Head, Head, Head * 1.6f), glow.Around(Head, Head, Head * .8f, Head * 1.6f));
        using var pin = SKPath.ParseSvgPathData("M6.6 60.7A39 39 0 1 1 71.4 60.7Q50 79 39 97Q28 79 6.6 60.7Z");
        canvas.Shadow(pin, 5, 7, Css.Black(.5f));
        Shades ivory = "#fffaf0, #f1e2c6, #b79a6d";
        canvas.Fill(pin, ivory.Down(0, 97));
        Shades face = "#8fe0c8, #2f8f7c";
        canvas.Fill(Shape.Circle(Head, Head, Head - 5), face.Around(Head, Head - 10, 2, 36));
        canvas.Stroke(Shape.Circle(Head, Head, Head + 1), 3, Tone.Mint);
    }
}

/// <summary>A name plate of ivory, pinned to the frame.</summary>
public sealed record PlaquePainter : Painter
{
    public override float Bleed => 14;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var plate = Shape.Box(size, size.Height * .32f);
        canvas.Shadow(plate, 8, 8, Css.Black(.5f));
        canvas.Fill(plate.Moved(0, 3), "#8c7048");
        Shades ivory = "#fffaf0, #f3e4c8, #dfc79f";
        canvas.Fill(plate, ivory.Down(0, size.Height));
        canvas.Stroke(plate.Grown(-4), 1.2f, "rgba(140,100,50,.5)");
        canvas.InnerShadow(plate, 1.6f, 0, SKColors.White);
        Shades pin = "#e6c999, #7a4a2e";
        foreach (var x in (float[])[15, size.Width - 15])
            canvas.Fill(Shape.Circle(x, size.Height / 2, 3.6f), pin.Around(x, size.Height / 2 - 1, 0, 4.5f));
    }
}
