using SkiaSharp;

namespace Kestrune.Client.UI.Art;

/// <summary>A strap of leather that leads from place to place.</summary>
public sealed record StrapPainter : Painter
{
    /// <summary>The places in their order: "110 420, 262 300".</summary>
    public string Way { get; init; } = "";

    public bool IsLeftwards { get; init; }

    public override float Bleed => 30;

    public override Painter FromTheRight() => this with { IsLeftwards = !IsLeftwards };

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        if (IsLeftwards)
            canvas.Scale(-1, 1, size.Width / 2, 0);
        using var builder = new SKPathBuilder();
        var places = Way.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Select(place => place.Split(' '))
            .Select(place => new SKPoint(Number(place[0]), Number(place[1])))
            .ToArray();
        builder.AddPoly(places, false);
        using var way = builder.Detach();
        canvas.Save();
        canvas.Translate(0, 5);
        Draw(canvas, way, 52, "rgba(4,14,4,.4)");
        canvas.Restore();
        Draw(canvas, way, 50, "#8a6536");
        Draw(canvas, way, 47, "#d8b27c");
        canvas.Dash(way, 1.8f, 7, 6, "rgba(110,58,20,.5)");
    }

    private static float Number(string text) => float.Parse(text, System.Globalization.CultureInfo.InvariantCulture);

    private static void Draw(SKCanvas canvas, SKPath way, float width, Ink ink)
    {
        using var pen = ink.Stroke(width);
        (pen.StrokeJoin, pen.StrokeCap) = (SKStrokeJoin.Round, SKStrokeCap.Round);
        canvas.DrawPath(way, pen);
    }
}
