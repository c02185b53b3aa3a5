using SkiaSharp;

namespace Kestrune.Client.Game.Art;

/// <summary>A mint light over a point of the board, such as one on which the selected checker may land.</summary>
public sealed record TargetPainter(int Point) : Painter
{
    private static readonly Shades Wash = "rgba(120,255,214,.62), rgba(120,255,214,.22), rgba(120,255,214,.06)";

    public override float Bleed => 3;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var box = BoardGeometry.PointBox(Point);
        var (rail, tip) = BoardGeometry.IsTop(Point) ? (box.Top, box.Bottom) : (box.Bottom, box.Top);
        using var outline = BoardGeometry.PointOutline(Point);
        canvas.Save();
        canvas.Translate(-box.Left, -box.Top);
        canvas.Fill(outline, Wash.Down(rail, tip));
        canvas.Stroke(outline, 2, "rgba(134,255,217,.75)");
        canvas.Restore();
    }
}
