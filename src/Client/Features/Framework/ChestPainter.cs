/*
 * Scales the canvas so that a box of any size measures 100 x 110, then puts the origin at the
 * middle of its lower edge, so x runs from -50 to 50 and heights are negative. The parts are
 * painted from back to front, each hiding some of the one before.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// A wooden chest with ivory straps and a golden lock. Drawn for a box of 100 x 110, on whose lower edge it stands.
/// </summary>
public sealed record ChestPainter : Painter
{
    private const float Width = 100;
    private const float Height = 110;

    public bool Open { get; init; }

    public override float Bleed => 22;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Save();
        canvas.Scale(size.Width / Width, size.Height / Height);
        canvas.Translate(Width / 2, Height);
        if (Open)
            PaintInside(canvas);
        PaintBody(canvas);
        // The closed lid spans -84 to -42 and overlaps the body, whose top is at -48. The open one
        // spans -108 to -78, which leaves the inside visible between -78 and -48.
        PaintLid(canvas, Open ? -108 : -84, Open ? 30 : 42);
        if (!Open)
        {
            canvas.Fill(-50, -44, 100, 3, "rgba(40,14,2,.55)");
            PaintLock(canvas);
        }
        canvas.Restore();
    }

    private static void PaintInside(SKCanvas canvas)
    {
        canvas.Fill(Shape.Box(-46, -92, 92, 56, 8), "#3a1c0c");
        Shades light = "#7a4a10, #f5b93c 55%, #fff3c4";
        canvas.Fill(Shape.Box(-40, -80, 80, 40, 6), light.Down(-80, -44));
    }

    private static void PaintBody(SKCanvas canvas)
    {
        var body = Shape.Box(-46, -48, 92, 48, 9);
        canvas.Shadow(body, 6, 8, Css.Black(.5f));
        Shades wood = "#a9653a, #5f2f14";
        canvas.Fill(body, wood.Down(-50, 0));
        PaintStraps(canvas, -48, 48);
        canvas.Fill(-46, -48, 92, 3, "rgba(40,14,2,.55)");
    }

    private static void PaintLid(SKCanvas canvas, float top, float height)
    {
        Shades wood = "#d89a62, #8f4f27";
        var lid = new SKRoundRect();
        // Radii go clockwise from the top left. 24 + 6 just fits the open lid's height of 30; in a
        // lower lid Skia would shrink them.
        lid.SetRectRadii(SKRect.Create(-50, top, 100, height), [new(24, 24), new(24, 24), new(6, 6), new(6, 6)]);
        canvas.Fill(lid, wood.Down(top, top + height));
        canvas.InnerShadow(lid, 1.5f, 0, "rgba(255,232,200,.5)");
        PaintStraps(canvas, top + 1, height - 1);
    }

    private static void PaintStraps(SKCanvas canvas, float top, float height)
    {
        Shades ivory = "#fffaf0, #dcc59c, #a98653";
        foreach (var x in (float[])[-36, 24])
            canvas.Fill(x, top, 12, height, ivory.Down(-84, 0));
    }

    private static void PaintLock(SKCanvas canvas)
    {
        Shades gold = "#ffe594, #f5b93c 55%, #d98f22";
        canvas.Fill(Shape.Box(-13, -57, 26, 30, 7), gold.Down(-58, -28));
        canvas.Fill(Shape.Circle(0, -45, 4.5f), "#6d3d08");
        // Starts at the circle's centre, so that both join into one keyhole.
        canvas.Fill(-2, -45, 4, 11, "#6d3d08");
    }
}
