using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Paints one element of the game's look, such as a button, into a box. Painters are plain values: equal ones paint the same, so
/// that <see cref="PaintCache"/> keeps one image for all of them.
/// </summary>
public abstract record Painter
{
    /// <summary>How far shadows, outlines and the like extend beyond the box, in units.</summary>
    public virtual float Bleed => 0;

    /// <summary>
    /// Whether the painter paints anew in each drawing instead of using the cache: for things that are quick to paint and often
    /// change.
    /// </summary>
    public virtual bool IsLive => false;

    /// <summary>
    /// How many units the content of a control moves down when this painter draws the control, as on a pressed button.
    /// </summary>
    public virtual float Sink => 0;

    /// <summary>The painter that draws the control in this state, for example while it is pressed.</summary>
    public virtual Painter In(ControlState state) => this;

    /// <summary>The painter for a page that is read from right to left, where an arrow points the other way.</summary>
    public virtual Painter FromTheRight() => this;

    /// <summary>
    /// Paints a box of this size whose top left corner is at (0, 0). The canvas is scaled so that everything is given in units.
    /// </summary>
    public abstract void Paint(SKCanvas canvas, SKSize size);

    /// <summary>Paints a box that lies anywhere on a larger canvas.</summary>
    public void Paint(SKCanvas canvas, SKRect box)
    {
        canvas.Save();
        canvas.Translate(box.Left, box.Top);
        Paint(canvas, box.Size);
        canvas.Restore();
    }
}
