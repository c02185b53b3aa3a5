using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Paints one thing of the look into a box. Painters are plain values: equal ones paint the same, so that
/// <see cref="PaintCache"/> keeps one picture for all of them.
/// </summary>
public abstract record Painter
{
    /// <summary>How far shadows and outlines reach out of the box, in units.</summary>
    public virtual float Bleed => 0;

    /// <summary>Cheap, and of a size that changes all the time: painted anew whenever it is drawn instead of kept.</summary>
    public virtual bool IsLive => false;

    /// <summary>How far down a control's content moves with its face when it is pressed.</summary>
    public virtual float Sink => 0;

    /// <summary>The same thing in another state.</summary>
    public virtual Painter In(ControlState state) => this;

    /// <summary>The same thing where sides are changed: an arrow points the other way.</summary>
    public virtual Painter FromTheRight() => this;

    /// <summary>Paints from (0, 0) to the size; one unit of the canvas is one unit.</summary>
    public abstract void Paint(SKCanvas canvas, SKSize size);

    /// <summary>Paints as a part of a larger picture.</summary>
    public void Paint(SKCanvas canvas, SKRect box)
    {
        canvas.Save();
        canvas.Translate(box.Left, box.Top);
        Paint(canvas, box.Size);
        canvas.Restore();
    }
}
