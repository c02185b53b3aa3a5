/*
 * Draws the round fields, ornaments, token and name plates of a board with SkiaSharp, and
 * registers one painter of each kind under a text key. The painters don't call each other and keep
 * no state between calls: Paint works only from the size it is given and the init-only settings of
 * its record. Each Paint stacks its layers from back to front, shadows and glows first, so the
 * order of the calls decides what stays visible.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>Registers the painters for boards on which a token walks, under the names that styles use.</summary>
public static class PiecePainters
{
    public static void Register()
    {
        // The keys are plain text, so renaming one here also means renaming it in the styles. The
        // field is registered in ivory, since IsGold starts as false.
        Painters.Register("ivory-field", new FieldPainter());
        Painters.Register("dish", new DishPainter());
        Painters.Register("star-ornament", new OrnamentPainter());
        Painters.Register("token-pin", new PinPainter());
        Painters.Register("name-plaque", new PlaquePainter());
    }
}

/// <summary>A round field of a board, of ivory, or of gold while prizes count twice.</summary>
public sealed record FieldPainter : Painter
{
    public bool IsGold { get; init; }

    /// <summary>
    /// The gold glow reaches .6 of the radius plus 1 below the box: 25 for a radius of 40. The
    /// shadow reaches 11 at any size.
    /// </summary>
    public override float Bleed => IsGold ? 26 : 14;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var radius = size.Width / 2;
        // Moves the origin to the centre of the field. Only the width is read, so the box must be
        // square.
        canvas.Translate(radius, radius);
        if (IsGold)
        {
            Shades glow = "rgba(255,186,112,.51), rgba(255,186,112,.24) 40%, rgba(255,186,112,0)";
            canvas.Fill(Shape.Circle(0, 1, radius * 1.6f), glow.Around(0, 1, radius * .8f, radius * 1.6f));
        }
        Shades shadow = "rgba(3,6,10,.62), rgba(3,6,10,.38) 45%, rgba(3,6,10,0)";
        canvas.Fill(Shape.Circle(0, 5, radius + 6), shadow.Around(0, 5, radius * .62f, radius + 6));
        Shades side = IsGold ? "#b9771c, #7c4a0c" : "#b79a6d, #8c7048";
        // Lies 4 lower than the face, which covers all of it but a crescent at the bottom. That
        // crescent looks like the field's thickness.
        canvas.Fill(Shape.Circle(0, 4, radius), side.Down(0, radius + 5));
        Shades face = IsGold ? "#fff0b4, #fbc545, #dd8f1f" : "#fffaf0, #f1e2c6, #dcc59c";
        canvas.Fill(Shape.Circle(0, 0, radius), face.Down(-radius, radius));
        Shades rim = IsGold ? "#fffbe6, #9c5a0c" : "#fffdf6, #a98653";
        canvas.Stroke(Shape.Circle(0, 0, radius - 1), 2, rim.Down(-radius, radius));
    }
}

/// <summary>The coloured hollow of a board's field.</summary>
public sealed record DishPainter : Painter
{
    /// <summary>The hollow's colours, from light to dark.</summary>
    public Shades Tones { get; init; } = "#efe0c3, #dcc59c";

    public override float Bleed => 2;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var radius = size.Width / 2;
        var hollow = Shape.Box(size, radius);
        canvas.Fill(hollow, Tones.Around(radius, radius * .7f, 0, radius * 1.35f));
        canvas.InnerShadow(hollow, 2.5f, 5, Css.Black(.4f));
        using var light = ((Ink)Css.White(.85f)).Stroke(1.2f);
        // Angles run clockwise from the right, so 20 plus a sweep of 140 ends at 160 and lights
        // the lower edge.
        canvas.DrawArc(SKRect.Inflate(SKRect.Create(size), .5f, .5f), 20, 140, false, light);
    }
}

/// <summary>A star of eight points that looks pressed into the ground below it.</summary>
public sealed record OrnamentPainter : Painter
{
    public SKColor Ink { get; init; } = Css.Color("rgba(255,205,205,.2)");

    public SKColor Under { get; init; } = Css.Color("rgba(0,0,0,.3)");

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        // Leaves 1 unit for half of the pen's width of 2. The round joins keep the tips within it,
        // where mitred ones would reach 1.41.
        var reach = size.Width / 2 - 1;
        canvas.Translate(size.Width / 2, size.Height / 2);
        Star(1.2f, Under);
        Star(0, Ink);

        void Star(float down, SKColor color)
        {
            using var pen = ((Ink)color).Stroke(2);
            pen.StrokeJoin = SKStrokeJoin.Round;
            // Undone by Restore, so that the second star doesn't inherit the shift and the turn of
            // the first.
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

/// <summary>The player's token: a pin that stands on its point, with room for a picture. Drawn for a box of 78 x 97.</summary>
public sealed record PinPainter : Painter
{
    private const float Head = 39;

    public override float Bleed => 26;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        // From here on all numbers count in a box of 78 x 97: a width of 156 doubles them. The
        // height isn't read.
        canvas.Scale(size.Width / (2 * Head));
        Shades ground = "rgba(3,6,10,.6), rgba(3,6,10,0)";
        canvas.Fill(new SKRoundRect(SKRect.Create(Head - 22, 89, 44, 20), 22, 10), ground.Oval(Head, 99, 22, 10));
        Shades glow = "rgba(90,245,198,.54), rgba(90,245,198,.25) 40%, rgba(90,245,198,0)";
        canvas.Fill(Shape.Circle(Head, Head, Head * 1.6f), glow.Around(Head, Head, Head * .8f, Head * 1.6f));
        // The large arc is the head, with radius 39 around (39, 39); the two curves meet in the
        // tip at (39, 97).
        using var pin = SKPath.ParseSvgPathData("M6.6 60.7A39 39 0 1 1 71.4 60.7Q50 79 39 97Q28 79 6.6 60.7Z");
        canvas.Shadow(pin, 5, 7, Css.Black(.5f));
        Shades ivory = "#fffaf0, #f1e2c6, #b79a6d";
        canvas.Fill(pin, ivory.Down(0, 97));
        Shades face = "#8fe0c8, #2f8f7c";
        canvas.Fill(Shape.Circle(Head, Head, Head - 5), face.Around(Head, Head - 10, 2, 36));
        canvas.Stroke(Shape.Circle(Head, Head, Head + 1), 3, Tone.Mint);
    }
}

/// <summary>An ivory plate with a pin at each end, for a name or a time.</summary>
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
        // The pins sit 15 from each end, at 15 and 185 for a width of 200.
        foreach (var x in (float[])[15, size.Width - 15])
            canvas.Fill(Shape.Circle(x, size.Height / 2, 3.6f), pin.Around(x, size.Height / 2 - 1, 0, 4.5f));
    }
}
