using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// An invisible graphic that takes pointer events: it makes a whole rectangle clickable, or protects what lies behind it.
/// </summary>
public sealed class HitArea : Graphic
{
    /// <summary>How far the area extends beyond its node in units, for things that are too small to hit easily.</summary>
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
