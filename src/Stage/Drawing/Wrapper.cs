using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A component that changes how its node and all below it are drawn. What it saves on the canvas is restored for it.</summary>
public abstract class Wrapper : Component
{
    /// <summary>Called before the node's content; false means that nothing is left to draw.</summary>
    protected internal abstract bool Begin(DrawContext context);

    protected internal virtual void End(DrawContext context) { }

    /// <summary>True when sorting orders below this node count only among themselves.</summary>
    protected internal virtual bool SortsWithin => false;

    /// <summary>The part of the node's coordinates outside which nothing of its content is seen; null sets no limit.</summary>
    protected internal virtual SKRect? Cut => null;

    /// <summary>True when its node's content is mixed with what lies behind only after all of it is drawn.</summary>
    /// <param name="alpha">The node's opacity, and that of all above it.</param>
    protected internal virtual bool IsOnePicture(float alpha) => true;

    /// <summary>Whether a point in the node's coordinates can be met at all.</summary>
    protected internal virtual bool Admits(SKPoint point) => true;
}
