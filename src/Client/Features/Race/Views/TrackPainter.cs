/*
 * Paints the track from back to front, as later layers cover earlier ones. Paint draws the frame
 * over the whole size, then moves the origin inside the rail and clips to the rounded bed, so all
 * further coordinates count from the bed's corner and nothing spills onto the frame. Water, the
 * tint of the first lane, jetty, finish and ropes follow, with the recess on top. Jetty and finish
 * have fixed horizontal places, while the lanes divide whatever height the bed has.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Race;

/// <summary>
/// Paints the track of the race: water, a jetty with planks for the names, ropes between the lanes, and the finish.
/// </summary>
/// <param name="Lanes">The number of lanes. The uppermost is the player's.</param>
public sealed record TrackPainter(int Lanes) : Painter
{
    public const float Rail = 18;
    /// <summary>
    /// RacerView shortens a boat's wake so that it doesn't cover the planks: a boat at 258 has its
    /// foam at 218, which leaves 218 - 172 = 46 for the wake.
    /// </summary>
    public const float Jetty = 172;
    public const float Finish = 972;

    private const float FinishWidth = 26;

    private static readonly Shades Water = "#62c9dc, #2c9fc2, #1b7ba6, #135c86";
    private static readonly Shades Shade = "rgba(3,28,50,.6), rgba(3,28,50,0)";
    private static readonly Shades[] Planks = ["#c68650, #ad6f40, #925a30", "#b97a48, #a2663a, #8a5229"];
    private static readonly Shades[] Floats = ["#ff8a6c, #d94832, #8f2a1a", "#fffaf0, #e6d4b2, #a98653"];

    private static readonly WoodFramePainter Frame = new()
    {
        Rail = Rail,
        Radius = 28,
        Bed = null,
        Seed = 811,
    };

    /// <summary>
    /// Only the frame can paint outside the given size, as the rest is clipped to the bed.
    /// </summary>
    public override float Bleed => Frame.Bleed;

    public override Painter FromTheRight() => new MirrorPainter(this);

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        Frame.Paint(canvas, size);
        canvas.Save();
        canvas.Translate(Rail, Rail);
        var bed = new SKSize(size.Width - 2 * Rail, size.Height - 2 * Rail);
        canvas.ClipRoundRect(Shape.Box(bed, 12), antialias: true);
        // A bed 420 high with 5 lanes gives 84 for each. Lanes must be above 0, and
        // RaceEvolutionMainView passes either the known racers or its number of empty lanes.
        var lane = bed.Height / Lanes;
        PaintWater(canvas, bed);
        canvas.Fill(Jetty, 0, bed.Width - Jetty, lane, "rgba(134,255,217,.16)");
        PaintJetty(canvas, bed, lane);
        PaintFinish(canvas, bed);
        for (var i = 1; i < Lanes; i++)
            PaintRope(canvas, Jetty + 4, bed.Width, i * lane);
        new RecessPainter { Radius = 12 }.Paint(canvas, bed);
        canvas.Restore();
    }

    private static void PaintWater(SKCanvas canvas, SKSize size)
    {
        var (w, h) = (size.Width, size.Height);
        canvas.Fill(0, 0, w, h, Water.Down(0, h));
        // One sequence feeds ripples, swells and glints in turn, so an added or removed draw
        // shifts the values after it.
        var chance = new Chance(21);
        for (var i = 0; i < 620; i++)
        {
            var deep = chance.Next();
            // Ripples can be longer further down: with draws from 0 to 1 the longest is 25 at the
            // top and 59 at the bottom.
            var length = 8 + chance.Next() * 34 * (.5f + deep);
            Ink ripple =
                chance.Next() < .62f
                    ? Css.Rgba(220, 250, 255, .05f + chance.Next() * .15f)
                    : Css.Rgba(6, 52, 86, .05f + chance.Next() * .12f);
            canvas.Fill(
                Shape.Box(chance.Next() * w - length / 2, deep * h, length, 1.4f + chance.Next() * 1.8f, 1.5f),
                ripple
            );
        }
        for (var i = 0; i < 16; i++)
            PaintSwell(canvas, chance, w, 12 + i * 27 + chance.Next() * 10, i % 2 == 1);
        // The glints start right of the jetty's edge, and multiplying two draws for the height
        // gathers them near the top.
        for (var i = 0; i < 26; i++)
            PaintGlint(
                canvas,
                190 + chance.Next() * 780,
                8 + chance.Next() * chance.Next() * h * .8f,
                2 + chance.Next() * 4
            );
        Shades sun = "rgba(255,246,214,.34), rgba(255,246,214,.06) 50%, rgba(4,26,46,.28)";
        canvas.Fill(0, 0, w, h, sun.Around(w / 2, 40, 20, 620));
    }

    private static void PaintSwell(SKCanvas canvas, Chance chance, float width, float y, bool isLight)
    {
        var (height, phase) = (4 + chance.Next() * 5, chance.Next() * 6);
        using var builder = new SKPathBuilder();
        builder.MoveTo(0, Height(0));
        // Runs on to a point past the right edge, so that the swell leaves no gap there.
        for (var x = 20f; x <= width + 20; x += 20)
            builder.LineTo(x, Height(x));
        using var swell = builder.Detach();
        canvas.Stroke(swell, 5 + chance.Next() * 9, isLight ? "rgba(214,250,255,.075)" : "rgba(4,46,82,.07)");

        float Height(float x) =>
            y + MathF.Sin(x * .013f + phase) * height + MathF.Sin(x * .031f + phase * 2) * height * .4f;
    }

    private static void PaintGlint(SKCanvas canvas, float x, float y, float size)
    {
        // Every second point is pulled in to 0.22 of the size, which turns the eight points into a
        // star with four rays.
        var rays = new SKPoint[8];
        for (var i = 0; i < rays.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 4);
            var length = i % 2 == 0 ? size : size * .22f;
            rays[i] = new(x + cos * length, y + sin * length);
        }
        using var glint = Shape.Polygon(rays);
        canvas.Fill(glint, Css.White(.75f));
    }

    private void PaintJetty(SKCanvas canvas, SKSize bed, float lane)
    {
        for (var i = 0; i < Lanes; i++)
            new WoodPainter { Tones = Planks[i % 2], Seed = 821 + i }.Paint(
                canvas,
                SKRect.Create(0, i * lane, Jetty, lane)
            );
        // Counts up to and including Lanes, so the outer edges get a seam too: 5 lanes have 6
        // seams.
        for (var i = 0; i <= Lanes; i++)
        {
            canvas.Fill(0, i * lane - 1, Jetty, 2, "rgba(30,8,0,.55)");
            canvas.Fill(0, i * lane + 1, Jetty, 1.2f, "rgba(255,222,176,.3)");
        }
        canvas.Fill(Jetty, 0, 24, bed.Height, Shade.Across(Jetty, Jetty + 24));
        Shades edge = "rgba(255,222,176,.4), #5f2f14";
        canvas.Fill(Jetty - 8, 0, 10, bed.Height, edge.Across(Jetty - 8, Jetty + 2));
    }

    private static void PaintFinish(SKCanvas canvas, SKSize bed)
    {
        const float square = FinishWidth / 2;
        // Rounded up so that the checks reach the bottom: a bed 410 high gives 17 rows, and the
        // clip cuts off the rest of the last one.
        var rows = (int)MathF.Ceiling(bed.Height / 25);
        for (var row = 0; row < rows; row++)
        for (var column = 0; column < 2; column++)
            canvas.Fill(
                Finish + column * square,
                row * 25,
                square,
                25,
                (row + column) % 2 == 1 ? "#fffaf0" : "#26304e"
            );
        canvas.Fill(
            Finish + FinishWidth,
            0,
            14,
            bed.Height,
            Shade.Across(Finish + FinishWidth, Finish + FinishWidth + 14)
        );
    }

    private static void PaintRope(SKCanvas canvas, float from, float to, float y)
    {
        canvas.Line(new(from, y + 4), new(to, y + 4), 3, "rgba(6,40,66,.35)");
        canvas.Line(new(from, y), new(to, y), 2, "#e9dcc0");
        var i = 0;
        // A rope from 176 has its first float at 190 and the next at 224, in alternating colours.
        for (var x = from + 14; x < to; x += 34)
        {
            canvas.Fill(Shape.Box(x - 9, y + 1, 18, 8, 4), "rgba(6,40,66,.35)");
            canvas.Fill(Shape.Box(x - 8, y - 5, 16, 10.5f, 5), Floats[i++ % 2].Down(y - 5, y + 6));
        }
    }
}
