using SkiaSharp;

namespace Kestrune.Client.Features.MiniGame;

/// <summary>Red dashes that wind from stage to stage, as on a map.</summary>
internal sealed record TrailPainter : Painter
{
    private const float Width = 6;

    /// <summary>The path of the dashes, in the syntax of SVG.</summary>
    public string Way { get; init; } = "";

    public override float Bleed => Width;

    public override Painter FromTheRight() => new MirrorPainter(this);

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        using var way = SKPath.ParseSvgPathData(Way);
        canvas.Translate(0, 1.5f);
        Draw(canvas, way, "rgba(255,240,206,.7)");
        canvas.Translate(0, -1.5f);
        Draw(canvas, way, "#a8402f");
    }

    private static void Draw(SKCanvas canvas, SKPath way, Ink ink)
    {
        using var pen = ink.Stroke(Width);
        using var dashes = SKPathEffect.CreateDash([11, 13], 0);
        (pen.StrokeCap, pen.PathEffect) = (SKStrokeCap.Round, dashes);
        canvas.DrawPath(way, pen);
    }
}

/// <summary>The speech bubble of the narrator, a parrot: ivory, with a tail that reaches up to the parrot on the left.</summary>
internal sealed record ParrotSpeechPainter : Painter
{
    private static readonly Shades Face = "#fffaf0, #f6e8cd";

    public override float Bleed => 34;

    public override Painter FromTheRight() => new MirrorPainter(this);

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var box = Shape.Box(size, 20);
        using var builder = new SKPathBuilder();
        builder.MoveTo(18, 3);
        builder.QuadTo(8, -10, -22, -26);
        builder.QuadTo(24, -18, 54, 3);
        builder.Close();
        using var tail = builder.Detach();
        canvas.Shadow(box, 8, 12, "rgba(20,6,2,.45)");
        canvas.Fill(box.Moved(0, 4), "#b79a6d");
        canvas.Fill(tail, Face[0]);
        canvas.Fill(box, Face.Down(0, size.Height));
    }
}
