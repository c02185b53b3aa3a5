/*
 * Draws one village building as a picture 220 units wide, with the ground line at y 0 and heights
 * negative. Paint sets up that space, lays a shadow, picks a method by level and kind, and tints
 * the result if the building has burnt. The methods for the kinds ask Has which of their five
 * pieces to paint and go through them in rising order, since later pieces cover the joints of
 * earlier ones. Masonry's helpers do most of the drawing, in colours that VillageTones gives for
 * the village.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Crafting;

/// <summary>The buildings that every village has.</summary>
public enum BuildingKind
{
    Inn,
    Mill,
    Church,
    Market,
    Lighthouse,
}

/// <summary>Paints a building of a village: a crater at level 0, and one more piece for each level.</summary>
public sealed record BuildingPainter : Painter
{
    private static readonly SKColor Floor = Css.Color("#c98a55");
    private static readonly SKColor Stone = Css.Color("#a9a5b8");

    private static readonly SKColor Soot = Css.Color("rgba(42,26,20,.66)");

    public BuildingKind Kind { get; init; }

    /// <summary>The level, from 0 for a crater to 5 for a finished building.</summary>
    public int Level { get; init; } = 5;

    /// <summary>Whether only the newest level's piece is painted, to let it fall onto the others.</summary>
    public bool IsLastPiece { get; init; }

    /// <summary>Whether the sails of a mill are left out, since a <see cref="SailsPainter"/> turns them.</summary>
    public bool HasTurningSails { get; init; }

    /// <summary>Whether the building has burnt in an attack.</summary>
    public bool IsBurnt { get; init; }

    /// <summary>The village whose colours the building has: 1 by the sea, 2 in the desert, 3 in the snow.</summary>
    public int Village { get; init; } = 1;

    private VillageTones Tones => VillageTones.Of(Village);

    public override float Bleed => 6;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        // Only the width sets the scale: at a width of 110 each unit is halved, and the ground
        // line at 236 comes to 118 from the top.
        canvas.Scale(size.Width / 220);
        canvas.Translate(100, 236);
        if (Level > 0 && !IsLastPiece)
        {
            using var ground = new SKRoundRect(SKRect.Create(-74, -12, 168, 26), 84, 13);
            canvas.Fill(ground, "rgba(34,58,24,.36)");
        }
        // Level 0 wins over the kind. The last arm also takes values outside the enum, so a new
        // kind without its own arm would be painted as a lighthouse.
        Action<SKCanvas> build =
            Level == 0
                ? PaintCrater
                : Kind switch
                {
                    BuildingKind.Inn => PaintInn,
                    BuildingKind.Mill => PaintMill,
                    BuildingKind.Church => PaintChurch,
                    BuildingKind.Market => PaintMarket,
                    _ => PaintLighthouse,
                };
        if (!IsBurnt || Level == 0)
        {
            build(canvas);
            return;
        }
        // The layer keeps the building apart from the canvas below. SrcATop tints only where the
        // layer already has paint, so the soot takes the building's outline and leaves the shadow
        // and the background as they are. Restore also undoes the shift that PaintMill leaves
        // behind.
        canvas.SaveLayer();
        build(canvas);
        canvas.DrawColor(Soot, SKBlendMode.SrcATop);
        canvas.Restore();
    }

    /// <summary>
    /// Level 3 gives pieces 1, 2 and 3, or only piece 3 when IsLastPiece is set. Above 5 the full
    /// building still gives all five, but the last piece alone gives nothing, as no method asks for
    /// a sixth.
    /// </summary>
    private bool Has(int piece) => IsLastPiece ? Level == piece : Level >= piece;

    private static void PaintCrater(SKCanvas canvas)
    {
        Shades earth = "#2c1c18, #4a3226 62%, #8a6a48 84%, rgba(138,106,72,0)";
        using var hole = new SKRoundRect(SKRect.Create(-70, -26, 140, 44), 70, 22);
        canvas.Fill(hole, earth.Oval(0, -4, 70, 22));
        foreach (
            var (x, y, radius) in ((float, float, float)[])
                [(-58, 2, 9), (-38, 12, 6), (44, 10, 8), (62, -4, 6), (18, 15, 5)]
        )
        {
            Shades rock = "#c9c4d6, #827b9c";
            canvas.Fill(
                Shape.Box(x - radius, y - radius, radius * 2, radius * 1.5f, radius * .6f),
                rock.Down(y - radius, y + radius)
            );
        }
    }

    private void PaintInn(SKCanvas canvas)
    {
        var (lower, upper) = (Tones.Wall, Tones.SecondWall);
        if (Has(1))
            canvas.Block(-56, 0, 92, 12, 44, Stone);
        if (Has(2))
        {
            // The blocks of the walls overlap by one unit, which hides the seams: the footing ends
            // at -12, this storey runs from -11 to -55, and the beam above it starts at -54.
            canvas.Block(-53, -11, 86, 44, 42, lower, Floor);
            canvas.Door(-30, -11, 17, 30);
            canvas.Window(6, -22, 15, 19);
        }
        if (Has(3))
        {
            canvas.Block(-57, -54, 94, 8, 45, Css.Color("#9c5f35"));
            canvas.Block(-53, -61, 86, 38, 42, upper, Floor);
            foreach (var x in (float[])[-32, -10, 12])
                canvas.Window(x, -68, 13, 18, isLit: x != -10);
        }
        if (Has(4))
        {
            canvas.Block(30, -126, 13, 34, 9, Css.Color("#c9705a"));
            canvas.Gable(-53, -99, 86, 42, 42, Tones.Roof, upper);
        }
        if (!Has(5))
            return;
        canvas.Window(-10, -107, 12, 14);
        // These are the x values of the upper windows, so both lists must change together. Each
        // box gets four flowers, at -7.5, -2.5, 2.5 and 7.5 from its middle, with every second one
        // 1.5 higher.
        foreach (var x in (float[])[-32, -10, 12])
        {
            canvas.Fill(Shape.Box(x - 10, -66, 20, 6, 2), "#8f4f27");
            for (var i = 0; i < 4; i++)
                canvas.Fill(
                    Shape.Circle(x - 7.5f + i * 5, -68 - i % 2 * 1.5f, 3.2f),
                    i % 2 == 0 ? "#ff7f8e" : "#ffd257"
                );
        }
        PaintLantern(canvas, -55, -40);
    }

    private void PaintMill(SKCanvas canvas)
    {
        // Four even stops: the first third stays plain and the rest darkens to the right, which
        // makes the flat faces look like a round tower.
        Shades wall = Masonry.Mix(Tones.Plaster, Tones.Plaster, Tones.Plaster.Dim(.3f), Tones.Plaster.Dim(.5f));
        Shades base_ = "#c9c4d6, #8e88a6";
        if (Has(1))
            canvas.Face(base_.Across(-50, 52), 3, new(-50, 0), new(-46, -18), new(46, -18), new(52, 0));
        if (Has(2))
        {
            canvas.Face(wall.Across(-40, 42), 3, new(-40, -17), new(-32, -66), new(33, -66), new(41, -17));
            canvas.Door(-6, -17, 18, 31);
        }
        if (Has(3))
        {
            canvas.Face(wall.Across(-33, 35), 3, new(-32, -66), new(-25, -114), new(26, -114), new(33, -66));
            canvas.Window(-2, -76, 14, 18);
        }
        if (Has(4))
            canvas.Face(
                Masonry.Mix(Tones.Roof.Up(.2f), Tones.Roof, Tones.Roof.Dim(.35f)).Across(-34, 34),
                3,
                new(-33, -112),
                new(-16, -140),
                new(0, -148),
                new(17, -140),
                new(34, -112)
            );
        if (Has(5) && !HasTurningSails)
        {
            // The sails centre themselves in a box of 170, so this shift puts their hub at (0,
            // -122), on the cap: -85 + 85 and -207 + 85. It isn't undone here, so the sails must
            // stay the last thing painted.
            canvas.Translate(-85, -207);
            new SailsPainter().Paint(canvas, new SKSize(170, 170));
        }
    }

    private void PaintChurch(SKCanvas canvas)
    {
        var (wall, roof) = (Tones.Plaster, Tones.SecondRoof);
        if (Has(1))
        {
            canvas.Block(-66, 0, 84, 10, 40, Stone);
            canvas.Block(-62, -9, 78, 44, 38, wall, Floor);
            canvas.Door(-34, -9, 18, 30);
            canvas.Window(-6, -20, 13, 20);
        }
        if (Has(2))
            canvas.Gable(-62, -52, 78, 38, 34, roof, wall);
        if (Has(3))
        {
            // The tower comes after the nave, because it covers the nave's right side, which runs
            // from x 16 to 54.
            canvas.Block(14, -2, 42, 104, 24, wall, Floor);
            canvas.Window(35, -26, 13, 22);
            canvas.Window(35, -66, 11, 16);
        }
        if (Has(4))
        {
            canvas.Block(11, -104, 48, 7, 27, Css.Color("#d8a46a"));
            canvas.Block(14, -110, 42, 34, 24, wall, Floor);
            canvas.Fill(Shape.Circle(35, -127, 13), "#5f2f14");
            canvas.Fill(Shape.Circle(35, -127, 11), "#fffaf0");
            canvas.Line(new(35, -134), new(35, -127), 2, "#43240f");
            canvas.Line(new(35, -127), new(40, -124), 2, "#43240f");
        }
        if (!Has(5))
            return;
        canvas.Face(Masonry.Mix(roof.Up(.35f), roof).Across(10, 60), 3, new(9, -142), new(46, -184), new(60, -142));
        canvas.Face(roof.Dim(.35f), 3, new(60, -142), new(46, -184), new(84, -153));
        canvas.Fill(44.5f, -199, 3, 16, "#8f4f27");
        canvas.Fill(Shape.Circle(46, -200, 4), "#ffcf57");
    }

    private void PaintMarket(SKCanvas canvas)
    {
        if (Has(1))
            canvas.Block(-66, 0, 118, 9, 26, Stone);
        if (Has(2))
            canvas.Block(-60, -9, 104, 30, 20, Css.Color("#b5713f"), Css.Color("#e0a66c"));
        if (Has(3))
            PaintFruit(canvas);
        if (Has(4))
            PaintAwning(canvas);
        if (!Has(5))
            return;
        using var rope = SKPath.ParseSvgPathData("M-58 -122 Q0 -138 62 -122");
        canvas.Stroke(rope, 1.4f, "#fff4df");
        string[] flags = ["#45d39c", "#ffcf57", "#5fb2c8", "#e47d62", "#a07fd0", "#45d39c"];
        for (var i = 0; i < flags.Length; i++)
        {
            // Half a sine wave lifts the flags roughly along the rope: the first hangs at about
            // -126.2 and the fourth, the highest, at about -130.9. The divisor 6 is the number of
            // flags.
            var (x, y) = (-50 + i * 20, -125 - 6 * MathF.Sin((i + .4f) / 6 * MathF.PI));
            canvas.Face(flags[i], .5f, new(x - 6, y), new(x + 6, y), new(x, y + 13));
        }
    }

    /// <summary>Paints five heaps of fruit on a counter.</summary>
    private static void PaintFruit(SKCanvas canvas)
    {
        string[] kinds = ["#ffa23c", "#e8503f", "#ffd84a", "#8ccf4e", "#a05fc0"];
        for (var heap = 0; heap < kinds.Length; heap++)
        for (var i = 0; i < 5; i++)
        {
            // Three fruits lie at -6.5, 0 and 6.5 from the heap's middle, then two at -3.2 and 3.3
            // in the row above. The upper two come later in the loop, so they overlap the lower
            // ones.
            var (x, y) = (-47 + heap * 20 + (i < 3 ? i * 6.5f - 6.5f : i * 6.5f - 22.7f), i < 3 ? -44 : -50);
            var color = Css.Color(kinds[heap]);
            canvas.Fill(
                Shape.Circle(x, y, 4.6f),
                Masonry.Mix(color.Up(.5f), color, color.Dim(.3f)).Around(x - 1.5f, y - 2, 0, 6.5f)
            );
        }
    }

    private void PaintAwning(SKCanvas canvas)
    {
        foreach (var x in (float[])[-62, 42])
            canvas.Fill(x, -88, 6, 80, "#8f4f27");
        for (var i = 0; i < 7; i++)
        {
            var x = -72 + i * 18;
            Shades cloth = i % 2 == 1 ? "#fffaf0, #ead5ae" : Masonry.Mix(Tones.Cloth.Up(.3f), Tones.Cloth);
            // Each strip is 18 wide at the foot and 16.2 at the top, where the next one starts 16
            // further on, so they overlap by 0.2 and leave no gap. The arc rounds the foot into a
            // half circle. Invariant formatting is needed because path data takes only a point as
            // the decimal sign.
            using var strip = SKPath.ParseSvgPathData(
                FormattableString.Invariant(
                    $"M{x + 18 - i * 2} -120 L{x + 34.2f - i * 2} -120 L{x + 18} -78 A9 9 0 0 1 {x} -78 Z"
                )
            );
            canvas.Fill(strip, cloth.Down(-120, -66));
        }
    }

    private void PaintLighthouse(SKCanvas canvas)
    {
        var (stripe, white) = (Tones.Cloth, Css.Color("#fffaf0"));
        Shades rock = "#c9c4d6, #827b9c";
        if (Has(1))
            canvas.Face(
                rock.Across(-50, 54),
                3,
                new(-54, 2),
                new(-44, -16),
                new(-20, -22),
                new(22, -20),
                new(46, -14),
                new(56, 2)
            );
        if (Has(2))
        {
            Band(-18, -54, white);
            canvas.Door(-2, -18, 16, 26);
        }
        if (Has(3))
            Band(-54, -92, stripe);
        if (Has(4))
        {
            Band(-92, -130, white);
            canvas.Window(0, -100, 10, 15);
        }
        if (!Has(5))
            return;
        canvas.Block(-22, -129, 44, 6, 0, Css.Color("#5a6a77"));
        Shades glow = "rgba(255,240,170,.8), rgba(255,240,170,0)";
        canvas.Fill(Shape.Circle(0, -144, 70), glow.Around(0, -144, 0, 70));
        canvas.Fill(Shape.Box(-13, -154, 26, 20, 3), "#fff2b8");
        canvas.Face(stripe, 3, new(-19, -154), new(0, -172), new(19, -154));

        void Band(float foot, float head, SKColor color) =>
            canvas.Face(
                Masonry.Mix(color, color, color.Dim(.35f)).Across(-30, 30),
                1,
                new(-Width(foot), foot),
                new(-Width(head), head),
                new(Width(head), head),
                new(Width(foot), foot)
            );

        // Heights are negative, so the tower narrows upwards: 29.2 at -18, 25.6 at -54, 21.8 at
        // -92 and 18 at -130. Bands that meet at one height thus get the same width there, and the
        // sides stay straight.
        static float Width(float height) => 31 + height * .1f;
    }

    private static void PaintLantern(SKCanvas canvas, float x, float y)
    {
        Shades paper = "#ff9a6a, #e0452f";
        canvas.Fill(x - .8f, y - 16, 1.6f, 8, "#5f2f14");
        canvas.Fill(Shape.Box(x - 8, y - 9, 16, 17, 7), paper.Down(y - 9, y + 8));
        canvas.Fill(Shape.Box(x - 5, y - 11, 10, 3, 1), "#ffcf57");
        canvas.Fill(Shape.Box(x - 5, y + 7, 10, 3, 1), "#ffcf57");
    }
}
