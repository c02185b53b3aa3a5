/*
 * Draws a podium step from back to front: the shadow, the slanted top, the wooden front with its
 * lit and shaded sides, and last the metal plate. The front stretches with the box, while the top
 * and the plate keep fixed heights.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Leagues;

/// <summary>A step of the podium, as high as its box, with a metal plate for the name.</summary>
public sealed record StepPainter : Painter
{
    public Shades Metal { get; init; } = "#fff3c4, #ffcf57, #eda02b";

    public int Seed { get; init; } = 31;

    public override float Bleed => 18;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (width, height) = (size.Width, size.Height);
        const float Top = 17;
        using var top = Shape.Polygon(new(10, 0), new(width - 10, 0), new(width, Top), new(0, Top));
        Shades lit = "#e0a873, #b9784a";
        canvas.Shadow(Shape.Box(0, Top, width, height - Top), 0, 16, "rgba(14,6,34,.5)");
        canvas.Fill(top, lit.Down(0, Top));
        new WoodPainter
        {
            Tones = "#a8683a, #8a4c22, #5f2f14",
            Seed = Seed,
            Figures = 1,
        }.Paint(canvas, SKRect.Create(0, Top, width, height - Top));
        canvas.Fill(0, Top, width, 2, "rgba(255,226,180,.6)");
        Shades sides = "rgba(255,222,176,.2), rgba(255,222,176,0) 6%, rgba(30,8,0,0) 92%, rgba(30,8,0,.5)";
        canvas.Fill(0, Top, width, height - Top, sides.Across(0, width));
        // The plate reaches from 17 + 14 = 31 to 161 whatever the box's height, so a lower box
        // would let it stick out below. The gradient's end, Top + 144, is 14 + 130 and has to
        // change with it.
        var plate = Shape.Box(10, Top + 14, width - 20, 130, 12);
        canvas.Shadow(plate, 3, 5, "rgba(30,8,0,.7)");
        canvas.Fill(plate, Metal.Down(Top + 14, Top + 144));
        canvas.InnerShadow(plate, 2, 0, Css.White(.8f));
        canvas.InnerShadow(plate, -2, 0, "rgba(60,20,0,.3)");
    }
}
