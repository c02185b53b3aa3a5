using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Shows nothing, but is met by the pointer: makes a whole rectangle sensitive, or covers what lies below.</summary>
public sealed class HitArea : Graphic
{
    /// <summary>How far the area reaches beyond the node, for things too small to be met easily.</summary>
    public float Margin { get; set; }

    protected internal override SKRect Reach => SKRect.Empty;

    protected internal override void Draw(DrawContext context) { }

    protected internal override bool Contains(SKPoint point)
    {
        var area = Node.Bounds;
        area.Inflate(Margin, Margin);
        return area.Contains(point);
    }
}
