using SkiaSharp;

namespace Kestrune.Client.Features.Race;

/// <summary>
/// Paints a toy boat with a disc on its sails for the racer's picture. The middle of the hull is at (70, 98).
/// </summary>
public sealed record BoatPainter : Painter
{
    private const float Scale = 1.2f;

    /// <summary>The light and the dark tone of the boat's colour.</summary>
    public Shades Sail { get; init; } = "#7ff0c6, #1fa576";

    /// <summary>Whether the boat is the player's.</summary>
    public bool Own { get; init; }

    /// <summary>Whether the boat has crossed the finish, which makes its pennant golden.</summary>
    public bool Finished { get; init; }

    public override float Bleed => 24;

    public override Painter FromTheRight() => new MirrorPainter(this);

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Save();
        canvas.Translate(70, 98);
        canvas.Scale(Scale);
        canvas.Fill(Shape.Box(-56, 5, 116, 16, 8), "rgba(5,40,68,.4)");
        PaintRig(canvas);
        PaintHull(canvas);
        PaintDisc(canvas);
        canvas.Fill(Shape.Box(-50, 13.5f, 100, 3, 1.5f), "rgba(235,252,255,.55)");
        canvas.Restore();
    }

    private void PaintRig(SKCanvas canvas)
    {
        canvas.Fill(Shape.Box(-.25f, -78, 4.5f, 74, 2), "#7a4720");
        using var pennant = Shape.Polygon(new(2, -80), new(-20, -74), new(2, -68));
        canvas.Fill(pennant, Finished ? "#ffcf57" : Sail[0]);
        using var main = Curve("M6 -72 Q42 -46 50 -8 L6 -8 Z");
        Shades canvasTones = "#fffaf0, #f1e2c6, #dcc59c";
        canvas.Shadow(main, 4, 6, Css.Black(.35f));
        canvas.Fill(main, canvasTones.Down(-72, -4));
        using var jib = Curve("M-2 -66 Q-34 -44 -44 -8 L-2 -8 Z");
        canvas.Shadow(jib, 4, 6, Css.Black(.35f));
        canvas.Fill(jib, Sail.Down(-68, -4));
    }

    private void PaintHull(SKCanvas canvas)
    {
        using var hull = Curve("M-56 -9 Q0 -3 60 -11 Q50 14 28 15 L-30 15 Q-50 12 -56 -9 Z");
        Shades wood = "#d99b5f, #9a5a2c, #5f2f14";
        canvas.Shadow(hull, 3, 4, Css.Black(.4f));
        canvas.Fill(hull, wood.Down(-8, 15));
        using var line = Curve("M-54 -4 Q0 2 57 -5 L55 0 Q0 7 -52 1 Z");
        canvas.Fill(line, Sail[1]);
        using var edge = Curve("M-55 -9 Q0 -3 59 -11");
        canvas.Stroke(edge, 1.6f, "rgba(255,232,190,.8)");
    }

    private void PaintDisc(SKCanvas canvas)
    {
        var disc = Shape.Circle(0, -30, 26);
        if (Own)
            canvas.Shadow(disc.Grown(2), 0, 14, "rgba(90,245,198,.7)");
        canvas.Shadow(disc, 4, 6, Css.Black(.5f));
        Shades ivory = "#fffaf0, #dcc59c";
        canvas.Fill(disc, ivory.Down(-56, -4));
        canvas.Fill(disc.Grown(-4), Sail.Around(0, -39, 2, 30));
        if (Own)
            canvas.Stroke(disc.Grown(1), 3, "#86ffd9");
    }

    private static SKPath Curve(string way) => SKPath.ParseSvgPathData(way);
}

/// <summary>Paints the foam behind a boat that sails to the right. It fades towards the left.</summary>
public sealed record WakePainter : Painter
{
    private static readonly Shades Foam = "rgba(255,255,255,0), rgba(255,255,255,.6)";

    /// <summary>True, since the wake grows with every frame while the boat moves.</summary>
    public override bool IsLive => true;

    public override Painter FromTheRight() => new MirrorPainter(this);

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (w, h) = (size.Width, size.Height);
        using var builder = new SKPathBuilder();
        builder.MoveTo(0, h * .5f);
        builder.QuadTo(w * .5f, 0, w, h * .2f);
        builder.LineTo(w, h);
        builder.QuadTo(w * .5f, h, 0, h * .65f);
        using var wake = builder.Detach();
        canvas.Fill(wake, Foam.Across(0, w));
    }
}
