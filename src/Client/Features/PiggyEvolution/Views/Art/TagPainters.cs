/*
 * Draws a price tag and the thread it hangs from as two separate painters, each fitted to the size
 * it is given and keeping no state between calls. Both paint from back to front: the darker, lower
 * layer comes first, and the lighter one then covers most of it.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>A price tag of ivory card with a hole at its right end.</summary>
public sealed record TagPainter : Painter
{
    private const float Corner = 8;
    /// <summary>
    /// Taken off both right corners, so the outline only stays free of crossings while the height
    /// is at least twice this, 32.
    /// </summary>
    private const float Cut = 16;
    private const float Hole = 12;

    public override float Bleed => 18;

    public override Painter FromTheRight() => new MirrorPainter(this);

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (width, height) = (size.Width, size.Height);
        using var builder = new SKPathBuilder();
        builder.MoveTo(Corner, 0);
        builder.LineTo(width - Cut, 0);
        builder.LineTo(width, Cut);
        builder.LineTo(width, height - Cut);
        builder.LineTo(width - Cut, height);
        builder.LineTo(Corner, height);
        builder.QuadTo(0, height, 0, height - Corner);
        builder.LineTo(0, Corner);
        builder.QuadTo(0, 0, Corner, 0);
        builder.Close();
        using var body = builder.Detach();
        canvas.Save();
        // Moves only the shadow and the darker card down, which leaves a 3 unit edge below the
        // ivory. Without the restore before the ivory fill, the ivory would hide that edge.
        canvas.Translate(0, 3);
        canvas.Shadow(body, 6, 9, "rgba(20,4,10,.55)");
        canvas.Fill(body, "#b79a6d");
        canvas.Restore();
        Shades ivory = "#fffaf0, #f6e8cd, #ead5ae";
        canvas.Fill(body, ivory.Down(0, height));
        var hole = Shape.Circle(width - Hole, height / 2, 5);
        canvas.Fill(hole, "#5a2b39");
        canvas.Stroke(hole, 1.6f, "#b79a6d");
    }
}

/// <summary>The thread of the price tag, from the upper right corner down to the lower left one.</summary>
public sealed record ThreadPainter : Painter
{
    public override float Bleed => 4;

    public override Painter FromTheRight() => new MirrorPainter(this);

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        foreach (var (shift, color) in ((float, string)[])[(1.5f, "rgba(20,4,10,.5)"), (0, "#f0dcb8")])
        {
            using var builder = new SKPathBuilder();
            builder.MoveTo(size.Width, shift);
            // The control point lies below the straight line between the ends, so the thread sags:
            // at 200 by 90 it is about (185, 60), where the line is at 6.75.
            builder.QuadTo(size.Width * .925f, size.Height * .667f + shift, 0, size.Height + shift);
            using var thread = builder.Detach();
            canvas.Stroke(thread, 2.4f, color);
        }
    }
}
