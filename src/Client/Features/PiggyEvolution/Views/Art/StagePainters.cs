/*
 * Paints the theatre in which the piggy bank is broken: the room, the lamp's light and the trace
 * of the hammer. StagePainter and LampPainter measure from the middle of the size they are given,
 * so floor and light stay together in windows of any height. SwingPainter uses fixed coordinates
 * instead.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>The back wall and the floor of a small theatre, for a window of any size.</summary>
public sealed record StagePainter : Painter
{
    /// <summary>The distance from the middle of the window down to the floor.</summary>
    internal const float Floor = 212;

    /// <summary>
    /// The order matters: the wall fills everything, the wood covers its lower part, and the joints
    /// and the dusk go on top.
    /// </summary>
    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (x, floor) = (size.Width / 2, size.Height / 2 + Floor);
        var depth = size.Height - floor;
        Shades wall = "#7a3a46, #4a212d 50%, #230f18";
        // The outer radius grows with wide windows, from 760 to 960 at a width of 1600.
        canvas.Fill(0, 0, size.Width, size.Height, wall.Around(x, floor - 272, 40, Math.Max(760, x * 1.2f)));
        new WoodPainter { Tones = "#6a351a, #8a4d28, #a0602f", Seed = 41 }.Paint(
            canvas,
            SKRect.Create(0, floor, size.Width, depth)
        );
        for (var i = -14; i <= 14; i++)
        {
            // The slope of a joint depends only on `i`, so a taller window lengthens the joints
            // without bending the perspective. At a height of 720 the depth is 148, and the first
            // joint runs from 78 to 118 beside the middle.
            var (far, near) = (x + i * 78, x + i * (78 + 40 * depth / 148));
            using var joint = Shape.Polygon(
                new(far, floor),
                new(far + 2, floor),
                new(near + 4, size.Height),
                new(near, size.Height)
            );
            canvas.Fill(joint, "rgba(30,8,4,.55)");
        }
        Shades dusk = "rgba(24,6,8,.72), rgba(24,6,8,.2) 30%, rgba(24,6,8,.62)";
        canvas.Fill(0, floor, size.Width, depth, dusk.Down(floor, size.Height));
    }
}

/// <summary>The lamp above the stage: its cone of light, and the bright place on the floor.</summary>
public sealed record LampPainter : Painter
{
    private const float Softness = 7;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        // The light ends 28 below StagePainter.Floor, so a change of that constant has to be made
        // here too.
        var (x, end) = (size.Width / 2, size.Height / 2 + 240);
        using var blur = SKImageFilter.CreateBlur(Softness, Softness);
        using var soft = new SKPaint { ImageFilter = blur };
        // The cone is drawn into a layer that gets blurred as a whole on Restore, so the pool
        // painted afterwards keeps its own edge.
        canvas.SaveLayer(soft);
        Shades cone = "rgba(255,204,130,.4), rgba(255,176,110,.14)";
        using var light = Shape.Polygon(new(x - 80, -20), new(x + 80, -20), new(x + 340, end), new(x - 340, end));
        canvas.Fill(light, cone.Down(0, end));
        canvas.Restore();
        Shades pool = "rgba(255,214,150,.5), rgba(255,214,150,0)";
        canvas.Save();
        canvas.Translate(x, end + 4);
        // Scaling after the move flattens the circle around its own centre, to 400 by 80; the
        // other way round, the move would shrink as well.
        canvas.Scale(1, .2f);
        canvas.Fill(Shape.Circle(0, 0, 400), pool.Around(0, 0, 60, 400));
        canvas.Restore();
    }
}

/// <summary>The trace of a hammer that swings down to the lower left.</summary>
public sealed record SwingPainter : Painter
{
    public override Painter FromTheRight() => new MirrorPainter(this);

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        for (var i = 0; i < 3; i++)
        {
            var radius = 262 - i * 26;
            using var builder = new SKPathBuilder();
            // Angles run clockwise from the right, so the first arc goes from 203.4 to 239.4
            // degrees. Each further arc is shorter at both ends, and also smaller, thinner and
            // fainter.
            var (from, to) = (180 * (1.13f + i * .012f), 180 * (1.33f - i * .02f));
            builder.ArcTo(SKRect.Create(256 - radius, 258 - radius, 2 * radius, 2 * radius), from, to - from, true);
            using var arc = builder.Detach();
            // The trace is clear at the upper right and brightest at the lower left, where the
            // hammer arrives.
            Shades trace = new((0, Css.Rgba(255, 246, 214, 0)), (1, Css.Rgba(255, 246, 214, .7f - i * .16f)));
            using var paint = ((Ink)trace.Along(new(160, 20), new(20, 150))).Stroke(7 - i * 1.6f);
            paint.StrokeCap = SKStrokeCap.Round;
            canvas.DrawPath(arc, paint);
        }
    }
}
