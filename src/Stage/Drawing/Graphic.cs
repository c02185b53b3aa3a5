using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A component that draws itself: a picture, a panel, a text.</summary>
public abstract class Graphic : Component
{
    private SKColor _color = SKColors.White;

    /// <summary>Tint and opacity; white leaves the graphic as it is.</summary>
    public SKColor Color
    {
        get => _color;
        set
        {
            if (_color == value)
                return;
            _color = value;
            Changed();
        }
    }

    /// <summary>Whether the pointer meets this graphic or what lies behind it.</summary>
    public bool Hittable { get; set; } = true;

    /// <summary>How far the drawing reaches beyond the node's rectangle: shadows, glows, outlines.</summary>
    protected internal virtual float Bleed => 0;

    /// <summary>All that the drawing may cover, in the node's own coordinates.</summary>
    protected internal virtual SKRect Reach => SKRect.Inflate(Node.Bounds, Bleed, Bleed);

    /// <summary>Whether the pointer meets it at a place in the scene, if nothing lies above it.</summary>
    public bool IsMetAt(SKPoint place) =>
        IsLive
        && Hittable
        && _color.Alpha > 0
        && Node.ToWorld.TryInvert(out var inverse)
        && Contains(inverse.MapPoint(place));

    /// <summary>Draws into the node's own coordinates: (0, 0) is its top left corner, one unit is one unit.</summary>
    protected internal abstract void Draw(DrawContext context);

    /// <summary>Whether a point in the node's coordinates is on the graphic.</summary>
    protected internal virtual bool Contains(SKPoint point) => Node.Bounds.Contains(point);

    protected void Changed() => Node?.Changed();
}
