/*
 * Paints the curtain in a fixed space 720 high, which Paint stretches to the picture's height
 * while x stays unscaled. Strip cuts slices whose sides follow Edge, so the folds gather at the
 * cord together with the outline. Shadow, base colour, folds, shading and cord cover one another
 * in that order, and PaintCord relies on the scale that Paint has set.
 */
using SkiaSharp;

namespace Kestrune.Client.UI.Art;

/// <summary>
/// The left velvet curtain of a stage, which a cord holds back at two thirds of its height. The curtain is as high as its
/// picture, and always 272 wide.
/// </summary>
public sealed record CurtainPainter : Painter
{
    private const float Height = 720;
    private const int Folds = 8;
    private const int ShadesOfFold = 8;

    private static readonly Shades Dusk =
        "rgba(20,4,10,.7), rgba(20,4,10,.1) 30%, rgba(20,4,10,.3) 60%, rgba(20,4,10,.62)";

    public override float Bleed => 40;

    public override Painter FromTheRight() => new MirrorPainter(this);

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Save();
        canvas.Scale(1, size.Height / Height);
        using var whole = Strip(0, 1);
        canvas.Shadow(whole, 0, 34, Css.Black(.7f));
        canvas.Fill(whole, "#35101b");
        // A float, since i / all would otherwise be an integer division and give 0 for every
        // strip.
        const float all = Folds * ShadesOfFold;
        for (var i = 0; i < all; i++)
        {
            // The sine makes one turn in 8 strips, and squaring it narrows the highlights. As
            // light stays between 0 and 1, red runs from 50 to 162 and fits a byte.
            var light = MathF.Pow(.5f + .5f * MathF.Sin((i + .5f) / ShadesOfFold * MathF.Tau - 1.2f), 2);
            // Each strip is a fifth too wide, so that the next one overlaps it and no seam shows;
            // the last is cut off at the cloth's edge.
            using var fold = Strip(i / all, Math.Min(1, (i + 1.2f) / all));
            canvas.Fill(fold, new SKColor((byte)(50 + light * 112), (byte)(14 + light * 38), (byte)(24 + light * 46)));
        }
        canvas.Fill(whole, Dusk.Down(0, Height));
        PaintCord(canvas);
        canvas.Restore();
    }

    private static void PaintCord(SKCanvas canvas)
    {
        // The second stroke, 1 higher and 2 narrower, leaves the dark one visible only below, as a
        // shaded underside.
        foreach (
            var (down, ink, width) in ((float, Ink, float)[])
                [(0, "#5c4426", 13), (-1, "#cdb48a", 11), (-2, "#f6e8cd", 5)]
        )
        {
            using var builder = new SKPathBuilder();
            builder.MoveTo(-10, 432 + down);
            builder.QuadTo(70, 480 + down, 148, 452 + down);
            using var cord = builder.Detach();
            using var pen = ink.Stroke(width);
            pen.StrokeCap = SKStrokeCap.Round;
            canvas.DrawPath(cord, pen);
        }
        foreach (var (x, y, length) in ((float, float, float)[])[(122, 458, 44), (134, 455, 34)])
        {
            canvas.Fill(Shape.Circle(x, y + 4, 6), "#f6e8cd");
            for (var i = -2; i < 3; i++)
                canvas.Line(
                    new(x + i * 1.6f, y + 8),
                    new(x + i * 3, y + length),
                    3,
                    i % 2 == 0 ? "#f6e8cd" : "#cdb48a"
                );
        }
    }

    /// <summary>The outline of a vertical strip of the cloth, between two shares of its width from 0 to 1.</summary>
    private static SKPath Strip(float from, float to)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(Edge(0) * from, 0);
        for (var y = 12f; y <= Height; y += 12)
            builder.LineTo(Edge(y) * from, y);
        for (var y = Height; y >= 0; y -= 12)
            builder.LineTo(Edge(y) * to, y);
        builder.Close();
        return builder.Detach();
    }

    /// <summary>
    /// A bell curve narrows the cloth: about 272 at the top, 146 at y 452 where the cord ends, and
    /// about 263 at the bottom.
    /// </summary>
    private static float Edge(float y) => 272 - 126 * MathF.Exp(-MathF.Pow((y - 452) / 165, 2));
}
