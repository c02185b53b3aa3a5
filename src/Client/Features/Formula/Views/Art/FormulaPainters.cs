/*
 * Draws the formula's plank, hollows, stone and scroll buttons, and registers them together with
 * the orb painters. Each Paint works from back to front, so the order of its calls decides what
 * covers what. The round shapes take their radius from half the width alone and therefore need a
 * square box. RunestonePainter paints its sockets with DimplePainter, and PlaceOf gives their
 * middles as fractions of the stone's radius.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Formula;

/// <summary>Registers the formula's painters under the names that styles use.</summary>
public static class FormulaPainters
{
    public static void Register()
    {
        Painters.Register("orb", new OrbPainter());
        Painters.Register("lit-orb", new LitOrbPainter());
        Painters.Register("orb-of-all-colors", new SpectrumPainter());
        Painters.Register("orb-plank", new PlankPainter());
        Painters.Register("orb-dimple", new DimplePainter());
        Painters.Register("runestone", new RunestonePainter());
        Painters.Register("scroll-hint", new ScrollHintPainter());
    }
}

/// <summary>
/// A small round button with an arrow, which scrolls a list up or down. The arrow is faint while the button is disabled.
/// </summary>
public sealed record ScrollHintPainter : Painter
{
    public bool Up { get; init; }

    public ControlState State { get; init; }

    public override float Bleed => 2;

    /// <summary>
    /// Paint makes no use of the focus, so it is dropped: two of these records that differ in
    /// nothing else then compare equal.
    /// </summary>
    public override Painter In(ControlState state) => this with { State = state & ~ControlState.Focused };

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (r, isOver) = (size.Width / 2, State.HasFlag(ControlState.Over));
        new SunkPainter { Face = Css.Rgba(20, 6, 0, isOver ? .8f : .55f) }.Paint(canvas, SKRect.Create(size));
        using var pen = ((Ink)Tone.Ivory.Faded(State.HasFlag(ControlState.Disabled) ? .25f : 1)).Stroke(r * .25f);
        (pen.StrokeCap, pen.StrokeJoin) = (SKStrokeCap.Round, SKStrokeJoin.Round);
        // Moves the origin to the middle, around which the arrow is drawn, so the box must be
        // painted before. The path points up, and a negative scale turns it over. Its size stays
        // 16 by 8, while the pen grows with the button.
        canvas.Translate(r, r);
        canvas.Scale(1, Up ? 1 : -1);
        using var sign = SKPath.ParseSvgPathData("M-8 4L0 -4L8 4");
        canvas.DrawPath(sign, pen);
    }
}

/// <summary>A smooth, thick plank with rounded edges and a groove.</summary>
public sealed record PlankPainter : Painter
{
    public Shades Tones { get; init; } = WoodPainter.Walnut;

    public float Radius { get; init; } = 28;

    public int Seed { get; init; } = 721;

    public override float Bleed => 24;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var plank = Shape.Box(size, Radius);
        canvas.Shadow(plank, 9, 16, Css.Black(.55f));
        // The wood covers this copy except for a strip 3 units high at the bottom, which makes the
        // plank look thick.
        canvas.Fill(plank.Moved(0, 3), "#3a1c0c");
        // The clip cuts the wood to the rounded corners, and has to end before the edges and the
        // groove are drawn.
        canvas.Save();
        canvas.ClipRoundRect(plank, antialias: true);
        new WoodPainter
        {
            Tones = Tones,
            Seed = Seed,
            Figures = 2,
        }.Paint(canvas, size);
        canvas.Restore();
        canvas.InnerShadow(plank, 2, 0, "rgba(255,232,190,.7)");
        canvas.InnerShadow(plank, -2.5f, 0, "rgba(30,8,0,.5)");
        canvas.Stroke(Shape.Box(7, 7, size.Width - 14, size.Height - 14, Radius - 6), 1.3f, "rgba(243,210,158,.42)");
    }
}

/// <summary>A round hollow in which an orb rests.</summary>
public sealed record DimplePainter : Painter
{
    /// <summary>The colour of the shadow in the hollow.</summary>
    public SKColor Dark { get; init; } = Css.Color("#1a0902");

    /// <summary>The colour of the light on the hollow's lower edge.</summary>
    public SKColor Lip { get; init; } = Css.Color("#ffdeb0");

    public override float Bleed => 1;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var r = size.Width / 2;
        var hollow = Shape.Circle(r, r, r);
        var depth = new Shades((0, Dark.Faded(.34f)), (.6f, Dark.Faded(.62f)), (1, Dark.Faded(.9f)));
        // The shading spreads from a point below the middle. The top edge is 1.34 r away from it,
        // past the last stop at 1.15 r, and gets the darkest tone; the bottom edge is .66 r away
        // and stays lighter. The hollow thus looks lit from above.
        canvas.Fill(hollow, depth.Around(r, r * 1.34f, r * .1f, r * 1.15f));
        canvas.Stroke(hollow, 1.8f, new Shades((0, Dark.Faded(.7f)), (1, Lip.Faded(.7f))).Down(0, size.Height));
    }
}

/// <summary>A rough stone with a socket for each place of the code, clockwise from the top, and one in its middle.</summary>
public sealed record RunestonePainter : Painter
{
    private const int Corners = 40;

    private static readonly DimplePainter Socket = new() { Dark = Css.Color("#0e1038"), Lip = Css.Color("#c8d4ff") };

    public int Places { get; init; } = 5;

    public override float Bleed => 34;

    /// <summary>The middle of a socket, relative to the middle of a stone with a radius of 1.</summary>
    public static SKPoint PlaceOf(int index, int places)
    {
        // SinCos gives the sine first, so the angle counts from the top, and y is negated because
        // it grows downwards. With four places, index 0 lies at (0, -.66) and index 1 at (.66, 0),
        // on the right.
        var (x, y) = MathF.SinCos(index * MathF.Tau / places);
        return new SKPoint(x * .66f, -y * .66f);
    }

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var r = size.Width / 2;
        canvas.Translate(r, r);
        // The outline is built around (0, 0), which is why the canvas is moved first. The same
        // path serves the shadow, side, face, edge and speckles, so it is disposed of last.
        var stone = Outline(r);
        canvas.Shadow(stone, 12, 20, Css.Black(.6f));
        canvas.Save();
        canvas.Translate(0, 5);
        canvas.Fill(stone, "#1b2048");
        canvas.Restore();
        Shades face = "#97a5dc, #6574b4, #414d8c";
        canvas.Fill(stone, face.Down(-r, r));
        Shades edge = "#d3dcff, #2a3268";
        canvas.Stroke(stone, 3, edge.Down(-r, r));
        Speckle(canvas, stone, r);
        Carve(canvas, r);
        for (var i = 0; i < Places; i++)
        {
            // A socket reaches from .45 r to .87 r, between the carved rings at .41 r and .9 r,
            // and the middle one ends at .31 r. Up to nine places fit without touching; with ten,
            // the middles are about .41 r apart, less than a socket's width of .42 r.
            var place = PlaceOf(i, Places);
            Hollow(canvas, place.X * r, place.Y * r, r * .42f);
        }
        Hollow(canvas, 0, 0, r * .62f);
        stone.Dispose();
    }

    private static SKPath Outline(float r)
    {
        var chance = new Chance(77);
        var corners = new SKPoint[Corners];
        for (var i = 0; i < Corners; i++)
        {
            var (y, x) = MathF.SinCos(i * MathF.Tau / Corners);
            // The roughness is up to 2.5 units either way whatever the radius, so a small stone
            // looks rougher than a large one.
            var reach = r + chance.Next(-2.5f, 2.5f);
            corners[i] = new SKPoint(x * reach, y * reach);
        }
        return Shape.Polygon(corners);
    }

    private static void Speckle(SKCanvas canvas, SKPath stone, float r)
    {
        var chance = new Chance(78);
        canvas.Save();
        // The spots are scattered over the square around the stone, and the clip drops what falls
        // outside. Their number is fixed, so they lie more thinly on a larger stone.
        canvas.ClipPath(stone, antialias: true);
        for (var i = 0; i < 900; i++)
        {
            var tone = chance.Next() < .5f ? Css.White(.07f) : Css.Rgba(10, 12, 50, .09f);
            canvas.Fill(Shape.Circle(chance.Next(-r, r), chance.Next(-r, r), .6f + chance.Next() * 2.4f), tone);
        }
        canvas.Restore();
    }

    /// <summary>Paints two carved rings, and lines between the sockets.</summary>
    private void Carve(SKCanvas canvas, float r)
    {
        // The light pass comes first and 1.4 units lower, so that the dark one leaves a bright lip
        // under each line, which looks carved. In the other order, the light would cover the
        // groove.
        foreach (var (down, tone) in new[] { (1.4f, "rgba(220,228,255,.5)"), (0, "rgba(24,28,74,.75)") })
        {
            canvas.Stroke(Shape.Circle(0, down, r * .9f), 2.6f, tone);
            canvas.Stroke(Shape.Circle(0, down, r * .41f), 2.6f, tone);
            for (var i = 0; i < Places; i++)
            {
                // The half step puts each line midway between two sockets: with five places, the
                // first is at 36 degrees, between those at 0 and 72.
                var (x, y) = MathF.SinCos((i + .5f) * MathF.Tau / Places);
                canvas.Line(new(x * r * .52f, -y * r * .52f + down), new(x * r * .9f, -y * r * .9f + down), 2.6f, tone);
            }
        }
    }

    private static void Hollow(SKCanvas canvas, float x, float y, float width) =>
        Socket.Paint(canvas, SKRect.Create(x - width / 2, y - width / 2, width, width));
}
