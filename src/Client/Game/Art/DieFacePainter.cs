/*
 * Draws a square die face at the fixed side of BoardGeometry.Die and scales it by the box's width
 * alone. DiePainter uses it for the upper face, after it has moved and turned the canvas.
 */
using SkiaSharp;

namespace Kestrune.Client.Game.Art;

/// <summary>One face of a die, seen straight on.</summary>
public sealed record DieFacePainter(Die Die, int Value) : Painter
{
    private static readonly SKPoint[][] Pips =
    [
        [new(0, 0)],
        [new(-1, -1), new(1, 1)],
        [new(-1, -1), new(0, 0), new(1, 1)],
        [new(-1, -1), new(1, -1), new(-1, 1), new(1, 1)],
        [new(-1, -1), new(1, -1), new(0, 0), new(-1, 1), new(1, 1)],
        [new(-1, -1), new(1, -1), new(-1, 0), new(1, 0), new(-1, 1), new(1, 1)],
    ];

    public override float Bleed => 1;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        const float side = BoardGeometry.Die;
        const float half = side / 2;
        canvas.Save();
        canvas.Scale(size.Width / side);
        canvas.Translate(half, half);
        var face = Shape.Box(-half, -half, side, side, side * .23f);
        canvas.Fill(face, Die.Face.Down(-half, half));
        var shine = new Shades((0, Css.White(Die.Shine)), (.6f, Css.White(Die.Shine / 3)), (1, Css.White(0)));
        canvas.Fill(face.Grown(-2.5f), shine.Around(0, -half * .1f, side * .2f, side * .72f));
        canvas.Stroke(face.Grown(-.8f), 1.4f, Die.Rim.Down(-half, half));
        // Value must be from 1 to 6, or the index throws. An offset of 1 in the table becomes 54 *
        // .255, about 13.8 units.
        foreach (var pip in Pips[Value - 1])
            PaintPip(canvas, pip.X * side * .255f, pip.Y * side * .255f, side * .092f);
        canvas.Restore();
    }

    private void PaintPip(SKCanvas canvas, float x, float y, float radius)
    {
        // The pip drawn next covers all but a crescent of this circle, at the bottom if
        // PipEdgeDown is positive and at the top if negative.
        canvas.Fill(Shape.Circle(x, y + Die.PipEdgeDown, radius), Die.PipEdge);
        canvas.Fill(Shape.Circle(x, y, radius), Die.Pip.Down(y - radius, y + radius));
    }
}
