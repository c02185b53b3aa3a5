/*
 * Draws four equal sails around a hub in a box of 170 units, scaled by the width alone, so the hub
 * is in the middle only of a square canvas.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Crafting;

/// <summary>The sails of a finished mill, which can turn around the middle of their box.</summary>
public sealed record SailsPainter : Painter
{
    public override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Scale(size.Width / 170);
        canvas.Translate(85, 85);
        Shades cloth = "#fffaf0, #e6cda0";
        using var sail = SKPath.ParseSvgPathData(
            "M2.4 -76 H22.4 V-22 H2.4 Z M2.4 -65 H22.4 M2.4 -54 H22.4 M2.4 -44 H22.4 M2.4 -33 H22.4"
        );
        for (var i = 0; i < 4; i++)
        {
            // Each sail is drawn pointing up after a quarter turn. Four turns make 360 degrees, so
            // the hub below is painted upright again.
            canvas.RotateDegrees(90);
            canvas.Fill(-2.4f, -78, 4.8f, 78, "#8f4f27");
            canvas.Fill(sail, cloth.Along(new(0, -76), new(22, -20)));
            canvas.Stroke(sail, 1.5f, "rgba(143,79,39,.6)");
        }
        canvas.Fill(Shape.Circle(0, 0, 6.5f), "#5f2f14");
        canvas.Fill(Shape.Circle(0, -1, 4), "#ffcf57");
    }
}
