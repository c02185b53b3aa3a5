/*
 * Paints a fuse and, separately, the spark at its burning end. FusePainter builds one path for the
 * rope, which Pull strokes in several widths and Twist then measures to set strands along it; the
 * clamps come last and so cover both. SparkPainter takes its measures from the picture's width and
 * layers glow, flying sparks and a star around the centre.
 */
using SkiaSharp;

namespace Kestrune.Client.UI.Art;

/// <summary>A twisted fuse in golden clamps. It runs straight along the lower edge, and rises at its end.</summary>
public sealed record FusePainter : Painter
{
    private const float Thickness = 14;
    private const float FirstClamp = 103;
    private const float Between = 205;

    private static readonly Shades Gold = "#fff0b8, #e6ad40, #8a5a14";

    /// <summary>The length of the straight part, after which the fuse rises.</summary>
    public float Straight { get; init; } = 820;

    /// <summary>The distance from the lower edge of the picture to the middle of the straight part.</summary>
    public float Above { get; init; } = 16;

    public override float Bleed => 12;

    public override Painter FromTheRight() => new MirrorPainter(this);

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var y = size.Height - Above;
        using var builder = new SKPathBuilder();
        builder.MoveTo(0, y);
        builder.LineTo(Straight, y);
        // The first control point is level with the start and the second with the end, so the rope
        // leaves the straight part without a kink and is horizontal again 80 higher, at x 938 by
        // default.
        builder.CubicTo(Straight + 62, y, Straight + 42, y - 80, Straight + 118, y - 80);
        using var rope = builder.Detach();
        Pull(canvas, rope, "rgba(20,6,0,.45)", Thickness + 3, 4);
        Pull(canvas, rope, "#6e4c28", Thickness, 0);
        // At 11.2 wide and .84 higher, this leaves about .6 of the dark rope visible above and 2.2
        // below, which makes it look round.
        Pull(canvas, rope, "#d9b981", Thickness * .8f, -Thickness * .06f);
        Twist(canvas, rope);
        // With the default length, clamps stand at 103, 308, 513 and 718; the next, at 923, would
        // be beyond the straight part.
        for (var x = FirstClamp; x < Straight; x += Between)
        {
            var clamp = Shape.Box(x - 5, y - 13, 10, 26, 4);
            canvas.Shadow(clamp, 2, 2, Css.Black(.5f));
            canvas.Fill(clamp, Gold.Down(y - 13, y + 13));
        }
    }

    private static void Pull(SKCanvas canvas, SKPath rope, Ink ink, float width, float down)
    {
        canvas.Save();
        canvas.Translate(0, down);
        canvas.Stroke(rope, width, ink);
        canvas.Restore();
    }

    /// <summary>Draws the strands that wind around the fuse.</summary>
    private static void Twist(SKCanvas canvas, SKPath rope)
    {
        using var measure = new SKPathMeasure(rope);
        using var dark = ((Ink)"rgba(104,64,26,.75)").Stroke(2);
        using var light = ((Ink)"rgba(255,240,205,.6)").Stroke(1.4f);
        using var strandPath = new SKPathBuilder();
        strandPath.MoveTo(-3.5f, Thickness * .36f);
        strandPath.QuadTo(1, 0, 3.5f, -Thickness * .4f);
        using var strand = strandPath.Detach();
        for (var at = 4f; at < measure.Length; at += 7)
        {
            if (!measure.GetPositionAndTangent(at, out var place, out var way))
                continue;
            canvas.Save();
            canvas.Translate(place.X, place.Y);
            // Turns the x axis along the rope, so that the strands keep their slant to it on the
            // rise too.
            canvas.RotateRadians(MathF.Atan2(way.Y, way.X));
            canvas.DrawPath(strand, dark);
            // Moves along the rope, not the picture, as the canvas is already turned; the light
            // line thus stays beside its dark one.
            canvas.Translate(2, 0);
            canvas.DrawPath(strand, light);
            canvas.Restore();
        }
    }
}

/// <summary>The burning end of a fuse.</summary>
public sealed record SparkPainter : Painter
{
    private static readonly Shades Glow = "rgba(255,214,120,.85), rgba(255,150,50,.42) 30%, rgba(255,120,30,0)";
    private static readonly Shades Heart = "#ffffff, #fff3b0, #ffb03a";

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        // The glow's radius of 1.5 s is half the width, so it just reaches the sides.
        var s = size.Width / 3;
        canvas.Save();
        canvas.Translate(size.Width / 2, size.Height / 2);
        canvas.Fill(Shape.Circle(0, 0, s * 1.5f), Glow.Around(0, 0, 0, s * 1.5f));
        var chance = new Chance(6);
        for (var i = 0; i < 22; i++)
        {
            var (sin, cos) = MathF.SinCos(chance.Next() * MathF.Tau);
            var from = s * chance.Next(.3f, .55f);
            var to = from + s * chance.Next(.14f, .64f);
            // Factor .9 flattens the ring of sparks, and the 2 added to the outer end alone makes
            // them droop.
            canvas.Line(
                new(cos * from, sin * from * .9f),
                new(cos * to, sin * to * .9f + 2),
                chance.Next(1.4f, 3.6f),
                chance.Next() < .5f ? "#fff3c0" : "#ffc45a"
            );
        }
        Span<SKPoint> rays = stackalloc SKPoint[16];
        for (var i = 0; i < rays.Length; i++)
        {
            // Odd points are the notches of the star. Of the even ones, 0, 4, 8 and 12 are long
            // rays along the axes, and the others shorter diagonals.
            var reach =
                s
                * (
                    i % 2 == 1 ? .17f
                    : i % 4 == 0 ? .5f
                    : .36f
                );
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 8);
            rays[i] = new(cos * reach, sin * reach);
        }
        using var star = Shape.Polygon(rays);
        canvas.Fill(star, Heart.Around(0, 0, 0, s * .5f));
        canvas.Restore();
    }
}
