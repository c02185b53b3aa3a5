using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A speech bubble with a tip at one edge.</summary>
public sealed record BubblePainter : Painter
{
    public Shades Tones { get; init; } = "#fffaf0, #f6e8cd 70%, #ead5ae";

    public float Radius { get; init; } = 18;

    /// <summary>
    /// The position of the tip along the top or bottom edge, from 0 (left) to 1 (right). A tip at a side is always in the middle.
    /// </summary>
    public float Tip { get; init; } = .5f;

    /// <summary>Whether the tip points up instead of down.</summary>
    public bool Up { get; init; }

    /// <summary>The side on which the tip is: -1 for the left, 1 for the right, 0 for the top or bottom edge.</summary>
    public int Side { get; init; }

    /// <summary>How far the tip extends beyond the box, in units.</summary>
    public float Reach { get; init; } = 16;

    public override float Bleed => Reach + 26;

    /// <summary>
    /// The distance in units from the left edge to the tip of a bubble of this width. The tip keeps away from the round corners,
    /// and on a narrow bubble it is in the middle.
    /// </summary>
    public float TipAt(float width)
    {
        var corner = Math.Min(Radius + Reach, width / 2);
        return Math.Clamp(width * Tip, corner, width - corner);
    }

    /// <summary>A copy of the bubble whose tip is this many units from the left edge of the panel.</summary>
    public BubblePainter PointAt(float x, Node panel) =>
        this with
        {
            Tip = (panel.IsMirrored ? panel.Width - x : x) / panel.Width,
        };

    public override Painter FromTheRight() => this with { Tip = 1 - Tip, Side = -Side };

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        using var shape = Outline(size);
        canvas.Shadow(shape, 8, 16, Css.Black(.45f));
        canvas.Stroke(shape, 3, Tone.Outline);
        canvas.Fill(shape, Tones.Down(0, size.Height));
    }

    private SKPath Outline(SKSize size)
    {
        var middle = TipAt(size.Width);
        var (edge, end) = Up ? (1, -Reach) : (size.Height - 1, size.Height + Reach);
        using var tip =
            Side != 0
                ? SideTip(size)
                : Shape.Polygon(new(middle - Reach, edge), new(middle + Reach, edge), new(middle, end));
        using var builder = new SKPathBuilder();
        builder.AddRoundRect(Shape.Box(size, Radius), SKPathDirection.Clockwise);
        using var box = builder.Detach();
        return box.Op(tip, SKPathOp.Union) ?? new SKPath(box);
    }

    private SKPath SideTip(SKSize size)
    {
        var (edge, end, middle) =
            Side < 0 ? (1, -Reach, size.Height / 2) : (size.Width - 1, size.Width + Reach, size.Height / 2);
        return Shape.Polygon(new(edge, middle - Reach), new(edge, middle + Reach), new(end, middle));
    }
}
