/*
 * Draws a ribbon from back to front: first the two tails, then the band over their inner ends. One
 * method draws the left tail, and a flipped canvas turns the same drawing into the right one. The
 * band stops short of the bottom by the same drop that lowers the tails, so the tails show below
 * it.
 */
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A band of leather with folded, swallow-tailed ends that carries a word.</summary>
public sealed record RibbonPainter : Painter
{
    public Shades Tones { get; init; } = "#41939b, #2c6f7b 55%, #235b67";

    /// <summary>The approximate length of each folded end, in units.</summary>
    public float Tail { get; init; } = 34;

    public override float Bleed => 22;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (width, height) = (size.Width, size.Height);
        var drop = height * .18f;
        End(canvas, height, drop);
        canvas.Save();
        canvas.Scale(-1, 1, width / 2, 0);
        End(canvas, height, drop);
        canvas.Restore();

        // With a Tail of 34 the band starts at 20.4 while the tail reaches 44.2, so the band hides
        // the joint.
        var band = Shape.Box(Tail * .6f, 0, width - Tail * 1.2f, height - drop, 5);
        canvas.Shadow(band, 5, 9, Css.Black(.4f));
        canvas.Fill(band.Grown(1.5f), Tone.Outline);
        canvas.Fill(band, Tones.Down(0, height - drop));
        canvas.InnerShadow(band, 2, 0, Css.White(.25f));
        canvas.InnerShadow(band, -2, 0, Css.Black(.2f));
        canvas.Dash(band.Grown(-6), 1.4f, 6, 4, "rgba(226,250,246,.34)");
    }

    private void End(SKCanvas canvas, float height, float drop)
    {
        var dark = Tones.Each(c => c.Towards(SKColors.Black, .28f));
        // The last point cuts the swallow tail: it lies inwards by .4 of Tail, halfway down the
        // end.
        using var tail = Shape.Polygon(
            new(0, drop),
            new(Tail * 1.3f, drop),
            new(Tail * 1.3f, height),
            new(0, height),
            new(Tail * .4f, (height + drop) / 2)
        );
        canvas.Shadow(tail, 4, 7, Css.Black(.35f));
        canvas.Stroke(tail, 3, Tone.Outline);
        canvas.Fill(tail, dark.Down(drop, height));
        // This triangle hangs from the band's lower edge and looks like the leather turning back
        // behind it.
        using var fold = Shape.Polygon(
            new(Tail * .6f, height - drop),
            new(Tail * 1.3f, height - drop),
            new(Tail * 1.3f, height)
        );
        canvas.Fill(fold, dark[dark.Count - 1].Towards(SKColors.Black, .45f));
    }
}
