using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Says something about the thing at which its tip points.</summary>
public sealed record BubblePainter : Painter
{
    public Shades Tones { get; init; } = "#fffaf0, #f6e8cd 70%, #ead5ae";

    public float Radius { get; init; } = 18;

    /// <summary>Where along its edge the tip is, from 0 to 1.</summary>
    public float Tip { get; init; } = .5f;

    /// <summary>The tip points up instead of down.</summary>
    public bool Up { get; init; }

    /// <summary>-1 for a tip in the middle of the left side, 1 for the right one.</summary>
    public int Side { get; init; }

    /// <summary>How far the tip reaches out of the box.</summary>
    public float Reach { get; init; } = 16;

    public override float Bleed => Reach + 26;

    /// <summary>Where the tip of so wide a bubble is: it keeps off round corners, and a narrow one has it in the middle.</summary>
    public float TipAt(float width)
    {
        var corner = Math.Min(Radius + Reach, width / 2);
        return Math.Clamp(width * Tip, corner, width - corner);
    }

    /// <summary>With its tip below a place in the panel that it paints.</summary>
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
