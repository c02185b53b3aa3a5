using SkiaSharp;

namespace Kestrune.Client.UI.Art;

/// <summary>A strap of leather that leads from place to place, with a seam along each side.</summary>
public sealed record StrapPainter : Painter
{
    private const float Width = 48;
    private const float Seam = 17;

    /// <summary>The middle line of the strap, as an SVG path: "M150 550H1008A184 184 0 0 0 1008 182".</summary>
    public string Way { get; init; } = "";

    public override float Bleed => 34;

    public override Painter FromTheRight() => new MirrorPainter(this);

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        using var way = SKPath.ParseSvgPathData(Way);
        canvas.Save();
        canvas.Translate(0, 5);
        Draw(canvas, way, Width, "rgba(3,7,20,.6)", soft: 4.5f);
        canvas.Restore();
        Draw(canvas, way, Width, "#8a6536");
        Draw(canvas, way, Width - 3, "#d8b27c");
        Draw(canvas, way, Width - 7, "#dcb884");
        foreach (var aside in new[] { -Seam, Seam })
        {
            using var seam = new SKPathBuilder();
            seam.AddPoly([.. Trace(aside)], false);
            using var stitches = seam.Detach();
            canvas.Dash(stitches, 1.6f, 7, 6, "rgba(110,58,20,.45)");
        }
    }

    /// <summary>Points about 4 units apart along the strap's middle line, or along a line beside it.</summary>
    /// <param name="aside">How far to the right of the middle line the points are; 0 for the middle line itself.</param>
    public IEnumerable<SKPoint> Trace(float aside = 0)
    {
        using var way = SKPath.ParseSvgPathData(Way);
        using var measure = new SKPathMeasure(way);
        for (var at = 0f; ; at = MathF.Min(at + 4, measure.Length))
        {
            measure.GetPositionAndTangent(at, out var place, out var ahead);
            yield return new(place.X - ahead.Y * aside, place.Y + ahead.X * aside);
            if (at >= measure.Length)
                yield break;
        }
    }

    private static void Draw(SKCanvas canvas, SKPath way, float width, Ink ink, float soft = 0)
    {
        using var pen = ink.Stroke(width);
        (pen.StrokeJoin, pen.StrokeCap) = (SKStrokeJoin.Round, SKStrokeCap.Round);
        if (soft > 0)
            pen.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, soft);
        canvas.DrawPath(way, pen);
    }
}
