using SkiaSharp;

namespace Kestrune.Client.Social;

/// <summary>The picture on the share button: an arrow that leads out, on green enamel.</summary>
public sealed record WayOutPainter : Painter
{
    public override float Bleed => 6;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Scale(size.Width / 30);
        canvas.Shadow(Shape.Circle(15, 15, 14), 2, 3, Css.Black(.4f));
        canvas.Fill(Shape.Circle(15, 15, 14), "#fff4df");
        canvas.Fill(Shape.Circle(15, 15, 11.6f), "#1fa576");
        using var pen = ((Ink)"#fffaf0").Stroke(3.4f);
        (pen.StrokeCap, pen.StrokeJoin) = (SKStrokeCap.Round, SKStrokeJoin.Round);
        using var arrow = SKPath.ParseSvgPathData("M10.5 19.5L19 11M12.4 10.6H19.4V17.6");
        canvas.DrawPath(arrow, pen);
    }
}

/// <summary>The tip of an ivory card that points to the thing on its right.</summary>
public sealed record ShareTipPainter : Painter
{
    private static readonly Shades Ivory = "#f4e5c9, #eedbb8";

    public override float Bleed => 6;

    public override Painter FromTheRight() => new MirrorPainter(this);

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (width, height) = (size.Width, size.Height);
        using var edge = Shape.Polygon(new(0, 5), new(width - 2, height * .58f), new(0, height * .94f));
        canvas.Fill(edge, "#b79a6d");
        using var tip = Shape.Polygon(new(0, 0), new(width, height * .5f), new(0, height * .85f));
        canvas.Fill(tip, Ivory.Down(0, height));
    }
}
