/*
 * Paints a plank in layers: a ground gradient, wide soft bands, optional arched figures, fine
 * grain lines and short pores. The layers are drawn as if the plank lay flat, with x along its
 * length and y across its width; for an upright plank the canvas swaps the axes. They share one
 * pen and one source of chance started from the seed. The order of the calls therefore matters: a
 * number drawn more or less in one layer changes the look of those after it.
 */
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A wooden plank with soft bands, fine grain and pores along its length and, if wanted, arched figures.</summary>
public sealed record WoodPainter : Painter
{
    public static readonly Shades Walnut = "#b06f3e, #87491f, #5f2f14";

    public Shades Tones { get; init; } = Walnut;

    /// <summary>Whether the grain runs up and down instead of across.</summary>
    public bool Upright { get; init; }

    public int Seed { get; init; } = 1;

    /// <summary>The number of arched figures in the plank's grain.</summary>
    public int Figures { get; init; }

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var chance = new Chance(Seed);
        var (length, width) = Upright ? (size.Height, size.Width) : (size.Width, size.Height);
        canvas.Save();
        canvas.ClipRect(SKRect.Create(size));
        // An upright plank shows its gradient along its length, so it only passes from the first
        // tone to the second by the middle and then stays there. This needs at least two tones.
        var tones = Upright ? new Shades((0, Tones[0]), (.5f, Tones[1]), (1, Tones[1])) : Tones;
        canvas.Fill(0, 0, size.Width, size.Height, tones.Down(0, size.Height));
        // The matrix swaps x and y: a point 100 along and 5 across lands at (5, 100). The ground
        // is filled before this, as it uses the box's own axes.
        if (Upright)
            canvas.Concat(new SKMatrix(0, 1, 0, 1, 0, 0, 0, 0, 1));
        using var pen = new SKPaint { IsAntialias = true, IsStroke = true };
        Bands(canvas, pen, chance, length, width);
        for (var i = 0; i < Figures; i++)
            Figure(canvas, pen, chance, length, width, i);
        Grain(canvas, pen, chance, length, width);
        Pores(canvas, pen, chance, length, width);
        canvas.Restore();
    }

    private static void Bands(SKCanvas canvas, SKPaint pen, Chance chance, float length, float width)
    {
        pen.StrokeCap = SKStrokeCap.Round;
        // The count grows with the width: a plank 18 wide gets 15 bands.
        for (var i = 0; i < width * .5f + 6; i++)
        {
            // The 12 extra units equal the step of the wave, so its last point lies beyond the
            // plank's end and no band stops short.
            using var band = Wave(chance, width, 5, (.003f, .006f), _ => (0, length + 12), 12);
            pen.StrokeWidth = 3 + chance.Next() * 9;
            pen.Color =
                chance.Next() < .55f
                    ? Css.Rgba(60, 22, 6, .03f + chance.Next() * .07f)
                    : Css.Rgba(255, 196, 132, .02f + chance.Next() * .06f);
            canvas.DrawPath(band, pen);
        }
    }

    /// <summary>
    /// Draws 15 long, flat rings around one point in the middle half of the width. They are far
    /// longer than the plank is wide, so its edges cut the outer ones into arches.
    /// </summary>
    private static void Figure(SKCanvas canvas, SKPaint pen, Chance chance, float length, float width, int phase)
    {
        var (x, y) = (chance.Next() * length, width * (.25f + chance.Next() * .5f));
        var (step, stretch) = (width * .06f, width * (5 + chance.Next() * 4));
        for (var k = 1; k < 16; k++)
        {
            var height = k * step * (1 + chance.Next() * .1f);
            using var ring = new SKPathBuilder();
            // The last angle is about 6.24, just short of a full turn, and Close draws the missing
            // piece.
            for (var a = 0f; a <= 6.3f; a += .12f)
            {
                // Bends each ring in and out three times by up to 5%; the figure's index shifts
                // the bends, so that figures differ.
                var wobble = 1 + MathF.Sin(a * 3 + phase) * .05f;
                var point = new SKPoint(
                    x + MathF.Cos(a) * stretch * k / 7 * wobble,
                    y + MathF.Sin(a) * height * wobble
                );
                if (a == 0)
                    ring.MoveTo(point);
                else
                    ring.LineTo(point);
            }
            ring.Close();
            pen.StrokeWidth = .6f + chance.Next() * 1.2f;
            pen.Color = Css.Rgba(62, 22, 6, .07f + chance.Next() * .12f);
            using var path = ring.Detach();
            canvas.DrawPath(path, pen);
        }
    }

    private static void Grain(SKCanvas canvas, SKPaint pen, Chance chance, float length, float width)
    {
        for (var i = 0; i < width * 1.1f; i++)
        {
            // The pen still has the round caps set in Bands, which soften the ends of these lines.
            using var line = Wave(chance, width, 2.2f, (.004f, .008f), Part, 9);
            pen.StrokeWidth = .4f + chance.Next() * .8f;
            pen.Color =
                chance.Next() < .62f
                    ? Css.Rgba(46, 16, 3, .08f + chance.Next() * .16f)
                    : Css.Rgba(255, 208, 150, .04f + chance.Next() * .09f);
            canvas.DrawPath(line, pen);
        }

        (float, float) Part(Chance c)
        {
            // About 40% of the lines start at the plank's end, the others somewhere in its first
            // 80%. A line covers 12% to 72% of the length and is cut off at the far end.
            var from = c.Next() < .4f ? 0 : c.Next() * length * .8f;
            return (from, MathF.Min(length, from + length * (.12f + c.Next() * .6f)));
        }
    }

    private static void Pores(SKCanvas canvas, SKPaint pen, Chance chance, float length, float width)
    {
        // Four depths look as good as thousands, and all pores of one depth are drawn at once.
        var depths = new List<SKPoint>[4];
        for (var i = 0; i < depths.Length; i++)
            depths[i] = [];
        // One pore for each 70 square units: a plank of 700 by 18 gets 180, dealt out in turn as
        // 45 per depth.
        for (var i = 0; i < width * length / 70; i++)
        {
            var start = new SKPoint(chance.Next() * length, chance.Next() * width);
            var end = new SKPoint(start.X + 1.5f + chance.Next() * 5, start.Y);
            // Points must be added in pairs, since the Lines mode joins each two into a separate
            // stroke.
            depths[i % 4].AddRange([start, end]);
        }
        pen.StrokeCap = SKStrokeCap.Butt;
        for (var i = 0; i < depths.Length; i++)
        {
            pen.StrokeWidth = .33f + i * .08f;
            pen.Color = Css.Rgba(38, 12, 2, .12f + i * .05f);
            canvas.DrawPoints(SKPointMode.Lines, [.. depths[i]], pen);
        }
    }

    /// <summary>
    /// Builds a sine line along the plank at a random height across it. The second number of the
    /// rate is added to the first and is no upper limit: (.003, .006) gives speeds from .003 to
    /// .009. The caller owns the path and must dispose it.
    /// </summary>
    private static SKPath Wave(
        Chance chance,
        float width,
        float height,
        (float Least, float More) rate,
        Func<Chance, (float, float)> part,
        float step
    )
    {
        var (y, swing) = (chance.Next() * width, chance.Next() * height);
        var (speed, phase) = (rate.Least + chance.Next() * rate.More, chance.Next() * 7);
        var (from, to) = part(chance);
        using var builder = new SKPathBuilder();
        builder.MoveTo(from, y + MathF.Sin(from * speed + phase) * swing);
        for (var x = from + step; x <= to; x += step)
            builder.LineTo(x, y + MathF.Sin(x * speed + phase) * swing);
        return builder.Detach();
    }
}
