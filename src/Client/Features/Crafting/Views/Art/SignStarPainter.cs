/*
 * Draws a five-pointed star from the canvas's width alone, and lays a pale crack over it when it
 * is broken.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Crafting;

/// <summary>The star that stands for a building's level that isn't built yet or was lost.</summary>
public sealed record SignStarPainter : Painter
{
    public bool IsBroken { get; init; }

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (middle, radius) = (size.Width / 2, size.Width * .37f);
        var corners = new SKPoint[10];
        // The corners go clockwise from the top in steps of 36 degrees. Even ones are tips at the
        // full radius and odd ones are notches at half of it: at a width of 100, 37 and 18.5.
        for (var i = 0; i < corners.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 5);
            var reach = i % 2 == 0 ? radius : radius / 2;
            corners[i] = new(middle + reach * sin, middle - reach * cos);
        }
        canvas.Face(IsBroken ? "#b4553a" : "#cdb48a", 3, corners);
        if (!IsBroken)
            return;
        using var crack = Shape.Polygon(
            new(middle + 1, middle - radius - 1),
            new(middle - 2, middle - 1),
            new(middle + 2, middle + 1),
            new(middle - 1, middle + radius),
            new(middle + 4, middle),
            new(middle, middle - 2)
        );
        canvas.Fill(crack, "#f6e8cd");
    }
}
