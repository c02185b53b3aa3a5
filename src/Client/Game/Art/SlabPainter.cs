/*
 * Paints the checker in layers, each over the last: shadow, body in the stone's slab colours,
 * darkened ends, then a groove and a light upper rim.
 */
using SkiaSharp;

namespace Kestrune.Client.Game.Art;

/// <summary>A checker that has been borne off, seen from its edge.</summary>
public sealed record SlabPainter(Stone Stone) : Painter
{
    public override float Bleed => 6;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (width, height) = (size.Width, size.Height);
        var shape = Shape.Box(size, height * .34f);
        canvas.Shadow(shape, 1.5f, 3, Css.Black(.5f));
        canvas.Fill(shape, Stone.Slab.Down(0, height));
        // The clear stops spare the middle: at width 100, only 0 to 16 and 84 to 100 darken.
        Shades ends = "rgba(0,0,0,.34), rgba(0,0,0,0) 16%, rgba(0,0,0,0) 84%, rgba(0,0,0,.34)";
        canvas.Fill(shape, ends.Across(0, width));
        canvas.Line(new(4, height * .58f), new(width - 4, height * .58f), 1, Stone.Lines[0]);
        canvas.Line(new(5, 1.2f), new(width - 5, 1.2f), 1, Stone.Rim[0].Faded(.55f));
    }
}
