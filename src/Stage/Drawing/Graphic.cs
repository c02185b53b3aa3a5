using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A component that draws itself: a picture, a panel, a text.</summary>
public abstract class Graphic : Component
{
    private SKColor _color = SKColors.White;

    /// <summary>
    /// The tint and opacity of a picture or a text; white leaves it unchanged. A <see cref="Panel"/> has only the colours of its
    /// painter.
    /// </summary>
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

    /// <summary>Whether the graphic takes pointer events; otherwise they go to what lies behind it.</summary>
    public bool Hittable { get; set; } = true;

    /// <summary>How far the drawing may reach beyond the node's rectangle, in units, for example with a shadow.</summary>
    protected internal virtual float Bleed => 0;

    /// <summary>The area that the drawing may cover, in the node's coordinates.</summary>
    protected internal virtual SKRect Reach => SKRect.Inflate(Node.Bounds, Bleed, Bleed);

    /// <summary>Whether the graphic covers a place of the scene and may take a pointer event there.</summary>
    public bool IsMetAt(SKPoint place) =>
        IsLive
        && Hittable
        && _color.Alpha > 0
        && Node.ToWorld.TryInvert(out var inverse)
        && Contains(inverse.MapPoint(place));

    /// <summary>Draws the graphic in the node's coordinates: in units, with (0, 0) in the top left corner of the node.</summary>
    protected internal abstract void Draw(DrawContext context);

    /// <summary>Whether a point in the node's coordinates is on the graphic.</summary>
    protected internal virtual bool Contains(SKPoint point) => Node.Bounds.Contains(point);

    protected void Changed() => Node?.Changed();
}
