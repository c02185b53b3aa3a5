/*
 * Registers painters by name for the slot machine and draws them as vector shapes fitted to the
 * given size. The curtain is built in a fixed space of 300 x 720: one width curve shapes its
 * outline and its folds, then a shade and the cord go on top. The arrow is a single triangle
 * computed from the size itself.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Slots;

/// <summary>What only the slot machine of the lobby needs: its curtains, and the arrows at its lines.</summary>
public static class SlotMachinePainters
{
    public static void Register()
    {
        Painters.Register("stage-curtain", new CurtainPainter());
        Painters.Register("line-arrow", new LineArrowPainter());
    }
}

/// <summary>A velvet curtain, held back at two thirds of its height by a cord. Drawn for 300 x 720.</summary>
public sealed record CurtainPainter : Painter
{
    private const float Height = 720;
    private const int Folds = 8;
    private const int ShadesOfFold = 8;

    private static readonly Shades Dusk =
        "rgba(20,4,10,.7), rgba(20,4,10,.1) 30%, rgba(20,4,10,.3) 60%, rgba(20,4,10,.62)";

    public bool IsRight { get; init; }

    public override float Bleed => 40;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Save();
        // Everything below uses 300 x 720 units, so another aspect ratio stretches the curtain and
        // its cord alike.
        canvas.Scale(size.Width / 300, size.Height / Height);
        if (IsRight)
        {
            // Together these map x to 300 - x, so the straight edge moves from 0 to 300.
            canvas.Translate(300, 0);
            canvas.Scale(-1, 1);
        }
        using var outline = Strip(0, 1);
        canvas.Shadow(outline, 0, 34, Css.Black(.7f));
        canvas.Fill(outline, "#35101b");
        for (var i = 0; i < Folds * ShadesOfFold; i++)
        {
            // One sine wave spans eight strips, hence one fold. Squaring keeps the light within 0
            // to 1 but narrows the bright ridge; red thus runs from 50 to 162 and fits a byte.
            var light = .5f + .5f * MathF.Sin((i + .5f) / ShadesOfFold * MathF.PI * 2 - 1.2f);
            var shine = light * light;
            // Each strip reaches 0.2 of a strip into the next, which hides seams; the last would
            // end at 64.2 / 64, so it is capped at 1.
            using var fold = Strip(i / (float)(Folds * ShadesOfFold), Math.Min(1, (i + 1.2f) / (Folds * ShadesOfFold)));
            canvas.Fill(fold, Css.Rgba((byte)(50 + shine * 112), (byte)(14 + shine * 38), (byte)(24 + shine * 46), 1));
        }
        // The shade is a full rectangle and needs the clip. The clip must end before the cord,
        // which starts outside the outline at x = -10.
        canvas.Save();
        canvas.ClipPath(outline, antialias: true);
        canvas.Fill(0, 0, 300, Height, Dusk.Down(0, Height));
        canvas.Restore();
        PaintCord(canvas);
        canvas.Restore();
    }

    /// <summary>
    /// About 272 at the top, 146 at y = 452 where the cord holds it, and 263 at the bottom.
    /// </summary>
    private static float WidthAt(float y) => 272 - 126 * MathF.Exp(-MathF.Pow((y - 452) / 165, 2));

    /// <summary>
    /// Both bounds are shares of the width at each height, so folds narrow together towards the
    /// cord. The caller disposes of the path.
    /// </summary>
    private static SKPath Strip(float from, float to)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(WidthAt(0) * from, 0);
        // The step must divide 720 evenly, or the strip would miss the bottom edge.
        for (var y = 0f; y <= Height; y += 12)
            path.LineTo(WidthAt(y) * from, y);
        for (var y = Height; y >= 0; y -= 12)
            path.LineTo(WidthAt(y) * to, y);
        path.Close();
        return path.Detach();
    }

    private static void PaintCord(SKCanvas canvas)
    {
        // Widest and darkest first: each narrower stroke lies one unit higher, leaving a dark rim
        // below.
        foreach (
            var (shift, color, width) in ((float, string, float)[])
                [(0, "#5c4426", 13), (-1, "#cdb48a", 11), (-2, "#f6e8cd", 5)]
        )
        {
            using var way = new SKPathBuilder();
            way.MoveTo(-10, 432 + shift);
            way.QuadTo(70, 480 + shift, 148, 452 + shift);
            using var cord = way.Detach();
            canvas.Stroke(cord, width, color);
        }
        foreach (var (x, y, length) in ((float, float, float)[])[(122, 458, 44), (134, 455, 34)])
        {
            canvas.Fill(Shape.Circle(x, y + 4, 6), "#f6e8cd");
            for (var i = -2; i < 3; i++)
            {
                using var thread = Shape.Polygon(new(x + i * 1.6f, y + 8), new(x + i * 3, y + length));
                canvas.Stroke(thread, 3, i % 2 == 0 ? "#f6e8cd" : "#cdb48a");
            }
        }
    }
}

/// <summary>A golden arrow at the end of a line that has won.</summary>
public sealed record LineArrowPainter : Painter
{
    private static readonly Shades Gold = "#fff3c4, #ffcf57, #eda02b";

    public bool IsLeftwards { get; init; }

    public override float Bleed => 8;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        // At a width of 30, a leftward arrow has its tip at 0 and its foot at 30.
        var (tip, foot) = IsLeftwards ? (0f, size.Width) : (size.Width, 0f);
        using var arrow = Shape.Polygon(new(foot, 0), new(tip, size.Height / 2), new(foot, size.Height));
        canvas.Fill(arrow, Gold.Down(0, size.Height));
    }
}
