/*
 * Paints the whole empty board in the units of BoardGeometry, fitted to the box it is given. Paint
 * sets up that mapping once, and the private steps rely on it, drawing on the same canvas from the
 * bottom up: frame, planks, fields with their points, then the bar's shading and the wells. Later
 * steps cover or tint earlier ones, so their order matters.
 */
using SkiaSharp;

namespace Kestrune.Client.Game.Art;

/// <summary>The empty board: frame, felt, the twenty-four points, the bar and the wells for what is borne off.</summary>
public sealed record BoardPainter(Board Board) : Painter
{
    /// <summary>
    /// The frame less its rail of 26 on each side, as in 136 + 26 = 162; it has to change along
    /// with BoardGeometry.
    /// </summary>
    private static readonly SKRect Inside = new(162, 38, 1058, 682);

    public override float Bleed => 52;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var frame = BoardGeometry.Frame;
        canvas.Save();
        canvas.Scale(size.Width / frame.Width, size.Height / frame.Height);
        // Applies to coordinates before the scaling does, so the offset is in board units: the
        // frame's corner (136, 12) lands on (0, 0).
        canvas.Translate(-frame.Left, -frame.Top);
        new WoodFramePainter
        {
            Rail = BoardGeometry.Rail,
            Radius = 22,
            Tones = Board.Wood,
            Bed = null,
            Seed = 11,
        }.Paint(canvas, frame);
        PaintTimber(canvas);
        PaintField(canvas, BoardGeometry.LeftField, 1);
        PaintField(canvas, BoardGeometry.RightField, 2);
        PaintBar(canvas);
        PaintWell(canvas, BoardGeometry.TopWell);
        PaintWell(canvas, BoardGeometry.BottomWell);
        canvas.Restore();
    }

    private void PaintTimber(SKCanvas canvas)
    {
        var bar = BoardGeometry.Bar;
        Plank(bar.Left, bar.MidX, Board.Bar, 22, 3);
        Plank(bar.MidX, bar.Right, Board.Bar, 27, 3);
        Plank(BoardGeometry.RightField.Right, Inside.Right, Board.Wood, 23, 0);

        void Plank(float left, float right, Shades tones, int seed, int figures) =>
            new WoodPainter
            {
                Tones = tones,
                Upright = true,
                Seed = seed,
                Figures = figures,
            }.Paint(canvas, new SKRect(left, Inside.Top - 1, right, Inside.Bottom + 1));
    }

    private void PaintField(SKCanvas canvas, SKRect field, int side)
    {
        new FeltPainter { Tones = Board.Felt, Seed = 30 + side }.Paint(canvas, field);
        // The middle of a point decides its field: point 6 lies at x = 629, in the right one, and
        // point 7 at x = 503, in the left.
        for (var point = 1; point <= 24; point++)
            if (field.Contains(BoardGeometry.PointX(point), field.MidY))
                PaintPoint(canvas, point, point % 2 == 1 ? Board.Odd : Board.Even);
        // Follows the points so that recess and lamp shade them too. Both fields share one lamp
        // centre, so their light matches.
        new RecessPainter().Paint(canvas, field);
        canvas.Fill(field.Left, field.Top, field.Width, field.Height, Lamp.Around(640, 300, 60, 640));
    }

    private static void PaintPoint(SKCanvas canvas, int point, Leather leather)
    {
        using var outline = BoardGeometry.PointOutline(point);
        using var seam = BoardGeometry.PointOutline(point, 5);
        var top = BoardGeometry.IsTop(point);
        var box = BoardGeometry.PointBox(point);
        canvas.Shadow(outline, 1.8f, 4, "rgba(3,14,14,.55)");
        // The ends are swapped for the lower points so that the first tone lies at the rail on
        // both sides.
        canvas.Fill(outline, top ? leather.Tones.Down(box.Top, box.Bottom) : leather.Tones.Down(box.Bottom, box.Top));
        canvas.Save();
        canvas.ClipPath(outline, antialias: true);
        LeatherPainter.Grain(canvas, box, point);
        // The clip hides the outer half of this stroke, which leaves about 1.1 units inside the
        // edge.
        canvas.Stroke(outline, 2.2f, Css.Rgba(255, 240, 215, top ? .1f : .34f));
        canvas.Restore();
        canvas.Dash(seam, 1.1f, 4.5f, 3.5f, leather.Thread);
    }

    /// <summary>Paints the bar, which is round across its width and has a joint where the board folds.</summary>
    private static void PaintBar(SKCanvas canvas)
    {
        var bar = BoardGeometry.Bar;
        canvas.Fill(bar.Left, bar.Top - 1, bar.Width, bar.Height + 2, Roundness.Across(bar.Left, bar.Right));
        // PaintTimber splits the bar into two planks at MidX; the dark line covers their seam and
        // the light one edges it.
        canvas.Fill(bar.MidX - .8f, bar.Top, 1.6f, bar.Height, "rgba(30,8,0,.6)");
        canvas.Fill(bar.MidX + .8f, bar.Top, 1, bar.Height, "rgba(255,220,170,.25)");
    }

    private void PaintWell(SKCanvas canvas, SKRect well)
    {
        new FeltPainter
        {
            Tones = Board.Well,
            Radius = 10,
            Seed = 41,
        }.Paint(canvas, well);
        new RecessPainter { Radius = 10, Depth = 1.2f }.Paint(canvas, well);
    }

    /// <summary>The light of one warm lamp above the centre of the board; the corners are darker.</summary>
    private static readonly Shades Lamp =
        "rgba(255,236,200,.13), rgba(255,236,200,.03) 45%, rgba(4,16,20,.10) 70%, rgba(4,16,20,.40)";

    private static readonly Shades Roundness =
        "rgba(30,8,0,.45), rgba(255,214,160,.16) 12%, rgba(255,214,160,.10) 50%, rgba(255,214,160,.02) 88%, rgba(30,8,0,.5)";
}
