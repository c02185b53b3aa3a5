/*
 * Paints a snake or a ladder into a box of any height, working from back to front. The snake takes
 * its middle line, girth and head rotation from SnakeCurve, so rim, skin, light and spots follow
 * the same bends, and the head comes last. The ladder stacks rungs upwards from the lower edge,
 * then covers their ends with a pole on each side.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Snakes;

/// <summary>
/// A snake without its eyes. Its head is in the middle of the upper edge, and the tip of its tail near the middle of the lower
/// one.
/// </summary>
public sealed record SnakePainter : Painter
{
    private const int Steps = 150;
    /// <summary>
    /// Counted in steps along the body, not in units of length, so a longer snake has its spots
    /// further apart instead of more of them.
    /// </summary>
    private const int SpotEvery = 10;

    /// <summary>The light, middle and dark tone of the skin.</summary>
    public Shades Tones { get; init; } = "#ff9aa8, #e5405f, #8a1236";

    public SKColor Spots { get; init; } = Css.Color("#ffd166");

    /// <summary>The side to which the neck bends first: 1 for the left, -1 for the right.</summary>
    public int Side { get; init; } = 1;

    /// <summary>
    /// The head is centred near the upper edge, so the tongue reaches up to 37 above the box.
    /// </summary>
    public override float Bleed => 60;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var curve = new SnakeCurve(size.Height, Side);
        canvas.Translate(size.Width / 2, 0);
        using (var shade = Body(curve, 1.08f, 0, .12f))
        {
            canvas.Shadow(shade, 9, 9, Css.Black(.55f));
            canvas.Fill(shade, Tones[2]);
        }
        using (var skin = Body(curve, 1, 0, 0))
            canvas.Fill(skin, Tones[1]);
        // Each layer is narrower and lies further to the upper left, so the faint tones add up to
        // a soft highlight without a hard edge.
        for (var layer = 0; layer < 9; layer++)
        {
            using var light = Body(curve, .9f - layer * .09f, -.05f - layer * .022f, -.06f - layer * .03f);
            canvas.Fill(light, Tones[0].Faded(.13f));
        }
        PaintSpots(canvas, curve);
        // Turns everything painted from here on about the curve's start, so body and spots have to
        // be finished before.
        canvas.RotateDegrees(curve.HeadTurn);
        PaintHead(canvas);
    }

    /// <param name="width">The factor for the snake's usual width.</param>
    private static SKPath Body(SnakeCurve curve, float width, float right, float down)
    {
        using var outline = new SKPathBuilder();
        for (var i = 0; i <= Steps; i++)
        {
            var share = i / (float)Steps;
            var (point, girth) = (curve.At(share), SnakeCurve.Girth(share));
            // The shift grows with the girth, so rim and highlight taper together with the tail.
            outline.AddCircle(point.X + right * girth, point.Y + down * girth, girth * width);
        }
        return outline.Detach();
    }

    private void PaintSpots(SKCanvas canvas, SnakeCurve curve)
    {
        // Runs from step 15 to 135, which leaves the head and the thin tip without spots.
        for (var i = 15; i < Steps - SpotEvery; i += SpotEvery)
        {
            var (share, next) = (i / (float)Steps, (i + 1) / (float)Steps);
            var (point, girth) = (curve.At(share), SnakeCurve.Girth(share));
            // The way to the next step gives the body's direction, so each spot lies across the
            // snake even in a bend.
            var way = curve.At(next) - point;
            canvas.Save();
            canvas.Translate(point.X, point.Y);
            canvas.RotateDegrees(MathF.Atan2(way.Y, way.X) * 180 / MathF.PI);
            canvas.Fill(Oval(0, 1, girth * .42f, girth * .56f), Tones[2].Faded(.35f));
            canvas.Fill(Oval(0, 0, girth * .36f, girth * .5f), Spots);
            canvas.Restore();
        }
    }

    /// <summary>Paints the head, which looks up with its tongue out.</summary>
    private void PaintHead(SKCanvas canvas)
    {
        // Starts at -20, inside the head that ends at -27, so the head painted afterwards hides
        // the tongue's root.
        using (var tongue = SKPath.ParseSvgPathData("M0 -20V-31M0 -31L-5 -37M0 -31L5 -37"))
        using (var pen = ((Ink)"#d8283f").Stroke(2.6f))
        {
            pen.StrokeCap = SKStrokeCap.Round;
            canvas.DrawPath(tongue, pen);
        }
        var head = Oval(0, -4, 19, 23);
        canvas.Shadow(head, 4, 5, Css.Black(.4f));
        canvas.Fill(head, Tones[2]);
        var skin = new Shades((0, Tones[0]), (.55f, Tones[1]), (1, Tones[1]));
        canvas.Fill(Oval(-.5f, -4, 17.5f, 21.5f), skin.Around(-4, -4, 2, 26));
    }

    private static SKRoundRect Oval(float x, float y, float across, float up) =>
        new(SKRect.Create(x - across, y - up, 2 * across, 2 * up), across, up);
}

/// <summary>A ladder that stands on the lower edge of its box and leans on the upper one.</summary>
public sealed record LadderPainter : Painter
{
    private const float RungEvery = 25;
    private const float Pole = 11;

    private static readonly Shades PoleWood = "#ffdca6, #d99b57, #93592a";
    private static readonly Shades RungWood = "#f3c98d, #c58a4a, #8a5426";

    public override float Bleed => 20;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var rungs = new List<SKRoundRect>();
        // The rungs' middles are measured from the foot: a height of 100 gives 16, 41, 66 and 91,
        // and one of 22 or less gives none.
        for (var up = 16f; up < size.Height - 6; up += RungEvery)
            rungs.Add(Shape.Box(0, size.Height - up - 4, size.Width, 8, 3));
        SKRoundRect[] poles = [PoleAt(0), PoleAt(size.Width)];
        // All shadows come before any wood, so that no part of the ladder darkens another.
        foreach (var part in (SKRoundRect[])[.. rungs, .. poles])
            canvas.Shadow(part, 7, 7, Css.Black(.5f));
        foreach (var rung in rungs)
            canvas.Fill(rung, RungWood.Down(rung.Rect.Top, rung.Rect.Bottom));
        foreach (var pole in poles)
            canvas.Fill(pole, PoleWood.Across(pole.Rect.Left, pole.Rect.Right));
        foreach (var rung in rungs)
        foreach (var x in (float[])[0, size.Width])
            canvas.Fill(Shape.Circle(x, rung.Rect.MidY, 2), "#7a4720");

        SKRoundRect PoleAt(float x) => Shape.Box(x - Pole / 2, -4, Pole, size.Height + 8, Pole / 2);
    }
}
