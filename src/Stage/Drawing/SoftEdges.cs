using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Cuts the node's content off at its rectangle, and fades it out towards the left and right edge.</summary>
public sealed class SoftEdges : Wrapper
{
    /// <summary>The width of the fade at each of the two edges, in units.</summary>
    public float Width { get; set; } = 14;

    protected internal override SKRect? Cut => Node.Bounds;

    protected internal override bool Begin(DrawContext context)
    {
        context.Canvas.Save();
        context.Canvas.ClipRect(Node.Bounds);
        context.Canvas.SaveLayer();
        return true;
    }

    protected internal override void End(DrawContext context)
    {
        var share = Width / Node.Width;
        var mask = new Shades(
            (0, Css.Black(0)),
            (share, SKColors.Black),
            (1 - share, SKColors.Black),
            (1, Css.Black(0))
        );
        using var shader = mask.Across(0, Node.Width);
        using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.DstIn };
        context.Canvas.DrawRect(Node.Bounds, paint);
    }

    protected internal override bool Admits(SKPoint point) => Node.Bounds.Contains(point);
}
