/*
 * Paints the scenery of the lava quest in layers, and two smaller effects that reuse its parts.
 * LavaLandPainter works from back to front: sky with smoke and far ridge, mountain, near ridge,
 * sea with its rafts, and a warm light over the right side. The order matters, since the sea hides
 * the lower edges of what was painted before it. All its coordinates belong to a fixed design
 * size, which one scaling at the start fits to the box. LavaStreaksPainter lends its waves to the
 * sea and also paints them alone, while LavaLightPainter draws a glowing frame.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.LavaQuest;

/// <summary>A sea of lava at dusk, and the mountain from which it comes. Drawn for a box of 1204 x 544.</summary>
public sealed record LavaLandPainter : Painter
{
    private const float Right = 1204;
    private const float Bottom = 544;

    /// <summary>The distance from the top to the horizon.</summary>
    private const float Sea = 182;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Save();
        // Both axes are scaled separately, so the land fills the box but is stretched if the
        // proportions differ: a box of 602 x 544 halves the widths and keeps the heights.
        canvas.Scale(size.Width / Right, size.Height / Bottom);
        PaintSky(canvas);
        PaintMountain(canvas);
        Ridge(
            canvas,
            "#351636",
            [0, 156, 72, 140, 162, 164, 262, 172, 382, 178, 862, 180, 942, 162, 1042, 156, 1122, 138, 1204, 126]
        );
        PaintSea(canvas);
        Shades fire = "rgba(255,190,110,.75), rgba(255,140,80,0)";
        // The rectangle's left edge is 260 from the light's middle, beyond its radius of 250, so
        // no hard edge shows there.
        canvas.Fill(782, 0, 422, 420, fire.Around(1042, 210, 20, 250));
        canvas.Restore();
    }

    private static void PaintSky(SKCanvas canvas)
    {
        Shades dusk = "#1d1738, #4b2050 40%, #a83a44 72%, #ff9a4c";
        // The fill goes 8 below the horizon, so that no gap can open where the sea is laid over
        // it.
        canvas.Fill(0, 0, Right, Sea + 8, dusk.Down(0, Sea));
        // One Chance serves all the smoke, so an added or removed call of Next changes each puff
        // after it.
        var chance = new Chance(8);
        for (var i = 0; i < 44; i++)
        {
            // The smoke starts at the crater and drifts up and to the right, faster as t grows.
            // For i = 22, t is .5: the middle is at 685, 38 before the scatter, and the radius is
            // 46.8.
            var t = i / 44f;
            var x = 590 + t * t * 380 + (chance.Next() - .5f) * 70 * (1 + t);
            var y = 70 - t * 64 + (chance.Next() - .5f) * 34;
            var radius = (16 + t * 46) * 1.2f;
            // The colour cools from orange towards a dull red. As t stays below 1, red stays above
            // 105 and green above 60, so the casts to byte can't overflow.
            var smoke = new Shades(
                (0, Css.Rgba((byte)(255 - t * 150), (byte)(130 - t * 70), 96, .3f)),
                (1, Css.Rgba(60, 24, 70, 0))
            );
            // The gradient's middle lies a third of the radius lower than the puff's, which lights
            // the smoke from below.
            canvas.Fill(Shape.Circle(x, y, radius), smoke.Around(x, y + radius / 3, 0, radius));
        }
        Shades far = "#6b2a50, #b84640";
        Ridge(
            canvas,
            far.Down(80, Sea),
            [0, 122, 92, 96, 192, 136, 292, 110, 412, 152, 522, 160, 722, 150, 862, 122, 972, 86, 1072, 122, 1204, 92]
        );
    }

    private static void PaintMountain(SKCanvas canvas)
    {
        // The foot is at 188, which is 6 below the horizon, so the sea covers its straight edge.
        using var cone = SKPath.ParseSvgPathData(
            "M382 188C482 166 528 110 558 64Q590 72 622 64C652 110 706 166 812 188Z"
        );
        Shades rock = "#4a2044, #7c3348, #3c1a3c";
        canvas.Fill(cone, rock.Across(462, 722));
        Shades fire = "#fff0b0, #ff9a36, #f25a1e";
        (float X, float Y)[][] streams =
        [
            [
                (558, 64),
                (574, 72),
                (606, 72),
                (622, 64),
                (618, 82),
                (604, 100),
                (612, 122),
                (634, 140),
                (638, 164),
                (662, 190),
                (626, 190),
                (616, 166),
                (602, 148),
                (586, 130),
                (588, 106),
                (574, 86),
            ],
            [(566, 72), (578, 86), (562, 112), (546, 130), (540, 152), (528, 160), (534, 138), (546, 114), (556, 94)],
        ];
        foreach (var stream in streams)
        {
            // The points pull the outline but don't lie on it, because Blob passes through the
            // middles between them. A stream therefore looks slimmer than its list of points.
            using var path = LavaPainters.Blob([.. stream.Select(point => new SKPoint(point.X, point.Y))]);
            canvas.Shadow(path, 0, 16, "#ff7a30");
            canvas.Fill(path, fire.Down(64, Sea));
        }
    }

    private static void PaintSea(SKCanvas canvas)
    {
        Shades lava = "#ffdc86, #ffac48 7%, #f8702a 30%, #dd4519 65%, #a92a14";
        canvas.Fill(0, Sea, Right, Bottom - Sea, lava.Down(Sea, Bottom));
        LavaStreaksPainter.PaintStreaks(canvas, new Chance(33), 110, Right, Sea, Bottom);
        Shades glare = "rgba(255,246,200,.8), rgba(255,214,120,0)";
        // The glare's middle is on the horizon and the rectangle starts there, so just the lower
        // half of the light appears, on the lava and not in the sky.
        canvas.Fill(432, Sea, 330, 150, glare.Around(594, Sea, 4, 150));
        // The rafts share this Chance in the order of the list; moving an entry changes the shapes
        // of others.
        var chance = new Chance(5);
        foreach (
            var (x, y, scale) in ((float, float, float)[])
                [
                    (32, 226, .55f),
                    (132, 270, .8f),
                    (224, 248, .5f),
                    (414, 268, .6f),
                    (804, 252, .5f),
                    (22, 334, 1),
                    (652, 510, 1.2f),
                    (202, 510, 1.3f),
                    (1152, 510, 1.4f),
                    (1042, 528, .9f),
                    (366, 330, .7f),
                ]
        )
            PaintCrust(canvas, chance, x, y, scale);
    }

    /// <summary>Paints a raft of crust that drifts on the lava.</summary>
    private static void PaintCrust(SKCanvas canvas, Chance chance, float x, float y, float scale)
    {
        const int corners = 7;
        var edge = new SKPoint[corners];
        for (var i = 0; i < corners; i++)
        {
            // Corners are a seventh of a turn apart, about .9 radians. While Next stays within 0
            // and 1, the shift is at most .6, so the corners keep their order and the outline
            // doesn't cross itself.
            var (sin, cos) = MathF.SinCos(i / (float)corners * MathF.Tau + chance.Next() * .6f);
            var reach = .65f + chance.Next() * .55f;
            edge[i] = new(x + cos * 52 * scale * reach, y + sin * 14 * scale * reach);
        }
        using var raft = LavaPainters.Blob(edge);
        canvas.Save();
        // The same outline is painted three times, at 5, 3 and 0 units below its place, all times
        // the scale: glowing rim, dark side, upper face. The last shift returns to the start, so
        // the gradient around y fits the face.
        canvas.Translate(0, 5 * scale);
        canvas.Shadow(raft, 2 * scale, 12 * scale, "#ffc04a");
        canvas.Fill(raft, "#ff9a3a");
        canvas.Translate(0, -2 * scale);
        canvas.Fill(raft, "#4a1420");
        canvas.Translate(0, -3 * scale);
        Shades top = "#b0523f, #78283a";
        canvas.Fill(raft, top.Down(y - 14 * scale, y + 14 * scale));
        canvas.Restore();
    }

    /// <param name="heights">The ridge's bends: x and y of the first one, of the second one, and so on.</param>
    private static void Ridge(SKCanvas canvas, Ink ink, ReadOnlySpan<float> heights)
    {
        // Expects pairs from left to right, beginning at x = 0 and ending at the right edge. The
        // bends are control points, and the curve runs through the middles between them, so peaks
        // come out lower than their numbers.
        using var builder = new SKPathBuilder();
        builder.MoveTo(0, Sea + 6);
        var last = new SKPoint(0, heights[1]);
        for (var i = 0; i < heights.Length; i += 2)
        {
            var next = new SKPoint(heights[i], heights[i + 1]);
            builder.QuadTo(last, new((last.X + next.X) / 2, (last.Y + next.Y) / 2));
            last = next;
        }
        // The last curve ends halfway between the last two bends, for the near ridge at 1163, 132.
        // This line closes the rest of the way to the right edge.
        builder.LineTo(Right, last.Y);
        builder.LineTo(Right, Sea + 6);
        builder.Close();
        using var ridge = builder.Detach();
        canvas.Fill(ridge, ink);
    }
}

/// <summary>Waves on the lava. The nearer ones are longer.</summary>
public sealed record LavaStreaksPainter : Painter
{
    public override void Paint(SKCanvas canvas, SKSize size) =>
        PaintStreaks(canvas, new Chance(71), 44, size.Width, 0, size.Height);

    public static void PaintStreaks(SKCanvas canvas, Chance chance, int count, float width, float top, float bottom)
    {
        for (var i = 0; i < count; i++)
        {
            // The power crowds the waves towards the horizon. In the sea, wave 55 of 110 gets .41
            // instead of .5, and so a y of about 335. Later waves are nearer and cover earlier
            // ones.
            var near = MathF.Pow(i / (float)count, 1.3f);
            var (x, y) = (chance.Next() * width, top + 6 + near * (bottom - top));
            // These are reaches to each side of the middle, so a wave is twice as long as w.
            var (w, h) = ((22 + 150 * near) * (.5f + chance.Next()), (1 + 9 * near) * (.5f + chance.Next() * .8f));
            using var builder = new SKPathBuilder();
            builder.MoveTo(x - w, y);
            builder.CubicTo(x - w * .4f, y - h * 1.3f, x + w * .3f, y - h * .6f, x + w, y + h * .2f);
            builder.CubicTo(x + w * .4f, y + h * 1.4f, x - w * .3f, y + h * .8f, x - w, y);
            using var streak = builder.Detach();
            canvas.Fill(
                streak,
                chance.Next() < .5f
                    ? Css.Rgba(140, 26, 12, .1f + near * .16f)
                    : Css.Rgba(255, (byte)(190 - near * 40), (byte)(96 - near * 40), .42f - near * .2f)
            );
        }
    }
}

/// <summary>The light of the lava on the frame around it.</summary>
public sealed record LavaLightPainter : Painter
{
    public override float Bleed => 12;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        Shades light = "rgba(255,150,70,0), rgba(255,150,70,.35) 40%, rgba(255,170,90,.95)";
        var edge = Shape.Box(size, 14);
        // A wide, blurred stroke goes first; the thin one on the same edge then gives it a sharp
        // core.
        using var glow = ((Ink)light.Faded(.6f).Down(0, size.Height)).Stroke(6);
        glow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5);
        canvas.DrawRoundRect(edge, glow);
        canvas.Stroke(edge, 1.6f, light.Down(0, size.Height));
    }
}
