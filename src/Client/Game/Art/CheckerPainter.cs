using SkiaSharp;

namespace Kestrune.Client.Game.Art;

/// <summary>A checker with a rim, a shallow dish and a shadow. The painter's box is the checker without the shadow.</summary>
public sealed record CheckerPainter(Stone Stone) : Painter
{
    /// <summary>
    /// The seed of the pattern in the checker. A few different ones are enough, since nobody notices that they repeat.
    /// </summary>
    public int Grain { get; init; } = 1;

    /// <summary>How high the checker is held above the board.</summary>
    public int Lift { get; init; }

    /// <summary>Whether the checker is painted without its shadow, which is drawn apart while the checker moves.</summary>
    public bool Floats { get; init; }

    /// <summary>Whether this is only the faint image of a checker that may land here.</summary>
    public bool Ghost { get; init; }

    /// <summary>A number written on the checker; 0 for none.</summary>
    public int Count { get; init; }

    public override float Bleed => 12 + 2.7f * Lift;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        // All sizes below are those of a checker on the board, and are scaled for other sizes.
        var scale = size.Width / BoardGeometry.Checker;
        canvas.Save();
        canvas.Scale(scale);
        canvas.Translate(BoardGeometry.Checker / 2, BoardGeometry.Checker / 2);
        if (Ghost)
        {
            using var thin = new SKPaint { Color = Css.Black(.62f) };
            canvas.SaveLayer(thin);
        }
        PaintChecker(canvas, BoardGeometry.Checker / 2 - (Ghost ? 1.5f : .5f));
        canvas.Restore();
        if (Ghost)
            canvas.Restore();
    }

    private void PaintChecker(SKCanvas canvas, float radius)
    {
        if (!Floats)
            CheckerShadowPainter.Paint(canvas, radius, Lift);
        canvas.Translate(0, -Lift);
        var disc = Shape.Circle(0, 0, radius);
        canvas.Fill(disc.Moved(0, 2.6f), Stone.Side.Down(0, radius + 3));
        canvas.Fill(disc, Stone.Face.Down(-radius, radius));
        PaintFigure(canvas, disc, radius);
        Ring(canvas, radius - 1.2f, 2.2f, Stone.Rim);

        var dish = radius * .7f;
        canvas.Fill(Shape.Circle(0, 0, dish), Stone.Dish.Faded(.62f).Down(-dish, dish));
        Ring(canvas, dish, 1.5f, Stone.Lines);
        Ring(
            canvas,
            dish - 3.4f,
            .8f,
            new Shades((0, Stone.Lines[1].WithAlpha(46)), (1, Stone.Lines[0].WithAlpha(46)))
        );

        PaintSheen(canvas, radius, dish);
        canvas.Stroke(Shape.Circle(0, 1.2f, radius + .9f), .8f, Stone.Edge.Faded(.55f));
        if (Count > 0)
            PaintCount(canvas);
    }

    private void PaintFigure(SKCanvas canvas, SKRoundRect disc, float radius)
    {
        if (Stone.Figure == Figure.None)
            return;
        var chance = new Chance(Grain * 77 + 3);
        canvas.Save();
        canvas.ClipRoundRect(disc, antialias: true);
        using var pen = new SKPaint { IsAntialias = true, IsStroke = true };
        for (var i = 0; i < (Stone.Figure == Figure.Grain ? 16 : 7); i++)
        {
            var y = -radius + chance.Next() * 2 * radius;
            using var line = new SKPathBuilder();
            line.MoveTo(-radius, y);
            if (Stone.Figure == Figure.Grain)
            {
                line.QuadTo(0, y + (chance.Next() - .5f) * 10, radius, y + (chance.Next() - .5f) * 6);
                pen.StrokeWidth = .5f + chance.Next() * 1.4f;
                pen.Color =
                    chance.Next() < .6f
                        ? Css.Rgba(12, 4, 0, .12f + chance.Next() * .2f)
                        : Css.Rgba(240, 180, 130, .05f + chance.Next() * .1f);
            }
            else
            {
                var bend = (chance.Next() - .5f) * 16;
                line.CubicTo(-radius * .3f, y + bend, radius * .3f, y - bend, radius, y + (chance.Next() - .5f) * 12);
                pen.StrokeWidth = .8f + chance.Next() * 2;
                pen.Color = Css.Rgba(168, 122, 62, .05f + chance.Next() * .08f);
            }
            using var path = line.Detach();
            canvas.DrawPath(path, pen);
        }
        canvas.Restore();
    }

    private void PaintSheen(SKCanvas canvas, float radius, float dish)
    {
        canvas.Save();
        canvas.ClipRoundRect(Shape.Circle(0, 0, radius - 2), antialias: true);
        canvas.ClipRoundRect(Shape.Circle(0, 0, dish + 1), SKClipOperation.Difference, antialias: true);
        var sheen = new Shades((0, Stone.Sheen), (1, Css.White(0)));
        canvas.Fill(Shape.Circle(0, 0, radius), sheen.Around(-radius * .25f, -radius * .86f, 0, radius * .95f));
        canvas.Restore();
    }

    private void PaintCount(SKCanvas canvas)
    {
        var text = Count.ToString(System.Globalization.CultureInfo.InvariantCulture);
        Numerals.Draw(canvas, text, 0, 10.5f, 27, Stone.IsDark ? Css.Black(.55f) : Css.White(.9f));
        Numerals.Draw(canvas, text, 0, 9, 27, Stone.IsDark ? Tone.Ivory : Css.Color("#3a2010"));
    }

    private static void Ring(SKCanvas canvas, float radius, float width, Shades tones) =>
        canvas.Stroke(Shape.Circle(0, 0, radius), width, tones.Down(-radius, radius));
}
