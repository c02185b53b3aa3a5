/*
 * Draws a row of half-round flaps over the full width in three layers: filled scallops with
 * shadows, dashed seams, then a dark gradient across the top 20 units.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Quests;

/// <summary>Paints scallops of leather along the upper edge, like the awning of a booth at a fair.</summary>
internal sealed record AwningPainter : Painter
{
    private const float Straight = 12;

    private static readonly Shades Sand = "#e6c999, #b98d55";
    private static readonly Shades Jade = "#2f8a69, #1a5a44";
    private static readonly Shades Shade = "rgba(3,12,9,.55), rgba(3,12,9,0)";

    public int Scallops { get; init; } = 16;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        // The flaps share the width evenly: at 640 wide with 16 scallops the radius is 20, the
        // middles lie at 20, 60, 100 and so on, and the lowest point is 12 + 20 = 32.
        var radius = size.Width / Scallops / 2;
        for (var i = 0; i < Scallops; i++)
        {
            var middle = radius * (2 * i + 1);
            using var outline = new SKPathBuilder();
            outline.AddRect(SKRect.Create(middle - radius, -9, 2 * radius, 9 + Straight));
            outline.AddArc(Around(middle, radius), 0, 180);
            using var scallop = outline.Detach();
            canvas.Shadow(scallop, 5, 8, "rgba(3,12,9,.6)");
            canvas.Fill(scallop, (i % 2 == 1 ? Sand : Jade).Down(0, 46));
        }
        // The seams get their own pass so that they lie above all fills and shadows; in a single
        // loop, a neighbour's shadow could fall on a finished seam.
        for (var i = 0; i < Scallops; i++)
        {
            using var line = new SKPathBuilder();
            line.AddArc(Around(radius * (2 * i + 1), radius - 5), 6, 168);
            using var seam = line.Detach();
            canvas.Dash(seam, 1.3f, 5, 4, i % 2 == 1 ? "rgba(110,58,20,.5)" : "rgba(196,240,220,.4)");
        }
        canvas.Fill(0, 0, size.Width, 20, Shade.Down(0, 20));
    }

    private static SKRect Around(float middle, float radius) =>
        new(middle - radius, Straight - radius, middle + radius, Straight + radius);
}
