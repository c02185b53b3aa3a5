/*
 * Paints the stones of the lava and the things that lie on or around them. StonePainter and
 * CracksPainter both put their origin in the middle of the upper face and share the Face ratio, so
 * cracks fit a stone when both boxes have the same width and top. LavaRingsPainter works from the
 * middle of its box, and CoinPilePainter from a point near the lower edge. Sizes mostly follow the
 * width, and each painter restores the canvas it has moved.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.LavaQuest;

/// <summary>A stone like a checker, which lies in the lava. Its upper face touches the top of the box.</summary>
public sealed record StonePainter : Painter
{
    /// <summary>Half the height of the upper face, as a part of the width.</summary>
    public const float Face = .23f;

    /// <summary>The height of the side below the upper face, as a part of the width.</summary>
    public const float Side = .17f;

    /// <summary>Whether the stone is the last one, which has a golden ring.</summary>
    public bool IsGold { get; init; }

    /// <summary>
    /// The glow reaches .28 of the width beyond each side, so 90 is enough for stones up to about
    /// 321 wide.
    /// </summary>
    public override float Bleed => 90;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var width = size.Width;
        var (half, face, side) = (width / 2, width * Face, width * Side);
        canvas.Save();
        // From here on, 0, 0 is the middle of the upper face, and the top of the face touches the
        // box's upper edge.
        canvas.Translate(half, face);
        PaintGlow(canvas, width, side);
        using var body = BodyOf(half, face, side);
        Shades rock = "#3b2c40, #6f5c70, #4c3b50, #2a1e30";
        canvas.Fill(body, rock.Across(-half, half));
        Shades heat = "rgba(255,90,30,0), rgba(255,110,40,.9)";
        canvas.Fill(body, heat.Down(face * .4f, face + side));
        PaintFace(canvas, half, face);
        canvas.Restore();
    }

    private static void PaintGlow(SKCanvas canvas, float width, float side)
    {
        canvas.Save();
        canvas.Translate(0, side);
        // Squashes the circle into the proportions of the face: Face is .23 of the width and half
        // the width is .5, which makes .46. A change to Face needs a change here too.
        canvas.Scale(1, .46f);
        Shades glow = "rgba(255,236,150,.95), rgba(255,190,80,.5), rgba(255,150,50,0)";
        // The light is strongest up to .46 of the width, which the stone covers, so just the
        // fading part shows around it.
        canvas.Fill(Shape.Circle(0, 0, width * .78f), glow.Around(0, 0, width * .46f, width * .78f));
        canvas.Restore();
    }

    private static SKPath BodyOf(float half, float face, float side)
    {
        using var builder = new SKPathBuilder();
        // Goes clockwise: down the right side, along the front of the lower oval to the left, up
        // the left side, and back over the far edge of the upper oval.
        builder.MoveTo(half, 0);
        builder.LineTo(half, side);
        builder.ArcTo(new SKRect(-half, side - face, half, side + face), 0, 180, false);
        builder.LineTo(-half, 0);
        builder.ArcTo(new SKRect(-half, -face, half, face), 180, 180, false);
        builder.Close();
        return builder.Detach();
    }

    private void PaintFace(SKCanvas canvas, float half, float face)
    {
        var top = LavaPainters.Oval(0, 0, half, face);
        Shades stone = "#cdbfca, #988696, #6b5a6c";
        canvas.Fill(top, stone.Down(-face, face));
        canvas.Save();
        // The specks are scattered over the whole rectangle around the face; the clip cuts off
        // those in its corners. It is lifted again before the rim is painted.
        canvas.ClipRoundRect(top, antialias: true);
        var chance = new Chance(17);
        for (var i = 0; i < 260; i++)
        {
            SKColor speck = chance.Next() < .5f ? Css.Rgba(255, 236, 236, .14f) : Css.Rgba(20, 8, 26, .15f);
            var (x, y) = ((chance.Next() - .5f) * 2 * half, (chance.Next() - .5f) * 2 * face);
            canvas.Fill(LavaPainters.Oval(x, y, 1 + chance.Next() * 3, .6f + chance.Next() * 1.2f), speck);
        }
        canvas.Restore();
        Shades rim = "#fff2ee, rgba(40,24,44,.7)";
        // The oval is drawn in by at least half the stroke's width, so the rim doesn't stick out
        // over the stone's edge.
        canvas.Stroke(LavaPainters.Oval(0, 0, half - 1.5f, face - 1.2f), 2.4f, rim.Down(-face, face));
        if (IsGold)
        {
            // The dish painted next covers the middle, so a ring remains. For a stone 200 wide, it
            // goes from 82 to 74 along the x axis.
            Shades gold = "#c98a2a, #ffe594, #eda02b";
            canvas.Fill(LavaPainters.Oval(0, 0, half * .82f, face * .82f), gold.Down(-face, face));
        }
        var dish = LavaPainters.Oval(0, 0, half * .74f, face * .73f);
        Shades hollow = "#6f5d70, #a795a6";
        canvas.Fill(dish, hollow.Down(-face * .7f, face * .7f));
        Shades edge = "rgba(30,16,36,.8), rgba(255,240,245,.65)";
        canvas.Stroke(dish, 1.8f, edge.Down(-face * .7f, face * .7f));
    }
}

/// <summary>Cracks in a <see cref="StonePainter"/>, through which the lava shines.</summary>
public sealed record CracksPainter : Painter
{
    public override float Bleed => 10;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (width, face) = (size.Width, size.Width * StonePainter.Face);
        canvas.Save();
        canvas.Translate(width / 2, face);
        var chance = new Chance(11);
        // Each crack goes from a, b to c, d, in parts of the face's full width and height. At a
        // width of 200, the first goes from -100, 9.2 to 72, -18.4, before the scatter.
        foreach (
            var (a, b, c, d) in ((float, float, float, float)[])
                [(-.5f, .1f, .36f, -.2f), (-.12f, -.02f, -.02f, .46f), (.08f, -.12f, .12f, -.5f)]
        )
        {
            using var builder = new SKPathBuilder();
            for (var step = 0; step <= 7; step++)
            {
                // The scatter is in plain units, not parts of the width, so a small stone gets
                // relatively rougher cracks.
                var point = new SKPoint(
                    (a + (c - a) * step / 7) * width + (chance.Next() - .5f) * 9,
                    (b + (d - b) * step / 7) * face * 2 + (chance.Next() - .5f) * 8
                );
                if (step == 0)
                    builder.MoveTo(point);
                else
                    builder.LineTo(point);
            }
            using var crack = builder.Detach();
            // The blurred stroke has to come before the thin bright one, or it would cover the
            // crack's core.
            using var glow = ((Ink)"#ff7a20").Stroke(7);
            glow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3.5f);
            canvas.DrawPath(crack, glow);
            using var pen = ((Ink)"#ffd27a").Stroke(3);
            (pen.StrokeCap, pen.StrokeJoin) = (SKStrokeCap.Round, SKStrokeJoin.Round);
            canvas.DrawPath(crack, pen);
        }
        canvas.Restore();
    }
}

/// <summary>Rings and bubbles where a stone has sunk, around the middle of the box.</summary>
public sealed record LavaRingsPainter : Painter
{
    public override float Bleed => 20;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var width = size.Width;
        canvas.Save();
        canvas.Translate(width / 2, size.Height / 2);
        // From the outermost ring inwards, light and stroke decrease: the strokes are 3.5, 2.9 and
        // 2.2 wide. The heights follow from the width, so the box's own height just sets the
        // middle.
        foreach (var (reach, light) in ((float, float)[])[(.5f, .9f), (.38f, .7f), (.24f, .55f)])
        {
            var ring = new Shades((0, Css.Rgba(255, 150, 60, light * .5f)), (1, Css.Rgba(255, 236, 160, light)));
            canvas.Stroke(
                LavaPainters.Oval(0, 0, width * reach, width * reach * .4f),
                5 * reach + 1,
                ring.Down(-width * .2f, width * .2f)
            );
        }
        // The bubbles' places scale with the width, but their radii are fixed.
        Shades bubble = "#fff0b0, #ff9a3c, #d8481c";
        foreach (
            var (x, y, radius) in ((float, float, float)[])
                [(-.1f, -.02f, 9), (.07f, .05f, 13), (.2f, -.04f, 6), (-.24f, .06f, 6)]
        )
            canvas.Fill(
                Shape.Circle(x * width, y * width, radius),
                bubble.Around(x * width - radius * .3f, y * width - radius * .4f, 0, radius * 1.2f)
            );
        canvas.Restore();
    }
}

/// <summary>A pile of coins. Drawn for a width of 50.</summary>
public sealed record CoinPilePainter : Painter
{
    private const float Radius = 24;
    private const float Flat = .46f;

    /// <summary>
    /// Each coin adds 8 units of height. At a width of 50, three coins reach about 46 above the
    /// box's lower edge.
    /// </summary>
    public int Coins { get; init; } = 3;

    public override float Bleed => 6;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Save();
        canvas.Scale(size.Width / 50);
        // The height is converted to the units of the scaled canvas: a box of 100 x 80 is 40 units
        // high, so the lowest coin's middle is at 27.
        canvas.Translate(25, size.Height * 50 / size.Width - 13);
        canvas.Fill(LavaPainters.Oval(0, 4, 26, 12), "rgba(40,14,20,.45)");
        Shades gold = "#fff0ae, #ffcf57 50%, #eda02b";
        for (var i = 0; i < Coins; i++)
        {
            // The shifts add up, since the canvas isn't restored between coins. The coins thus
            // stand at 1, 0, 1 and so on, which makes the pile slightly uneven.
            canvas.Translate(i % 2 == 0 ? 1 : -1, 0);
            // Three ovals, each 3 higher than the one before, form the coin's dark edge, lighter
            // edge and face.
            canvas.Fill(LavaPainters.Oval(0, 0, Radius, Radius * Flat), "#a8641a");
            canvas.Fill(LavaPainters.Oval(0, -3, Radius, Radius * Flat), "#e79a2c");
            canvas.Fill(LavaPainters.Oval(0, -6, Radius, Radius * Flat), gold.Down(-17, 5));
            canvas.Stroke(LavaPainters.Oval(0, -6, Radius * .7f, Radius * .7f * Flat), 1.8f, "rgba(160,92,16,.7)");
            canvas.Translate(0, -8);
        }
        canvas.Restore();
    }
}
