using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// A component that changes how its node and everything below it are drawn. Changes to the canvas are undone afterwards.
/// </summary>
public abstract class Wrapper : Component
{
    /// <summary>Called before the node's content is drawn; false skips the content.</summary>
    protected internal abstract bool Begin(DrawContext context);

    protected internal virtual void End(DrawContext context) { }

    /// <summary>
    /// Whether the nodes below are sorted only among themselves, so that their sorting orders don't lift them above other nodes.
    /// </summary>
    protected internal virtual bool SortsWithin => false;

    /// <summary>The area outside which none of the content is visible, in the node's coordinates; null for no limit.</summary>
    protected internal virtual SKRect? Cut => null;

    /// <summary>Whether the node's content is drawn as one picture that is then blended with what lies behind it.</summary>
    /// <param name="alpha">The node's opacity, with that of everything above it.</param>
    protected internal virtual bool IsOnePicture(float alpha) => true;

    /// <summary>Whether the pointer can reach the node's content at a point, given in the node's coordinates.</summary>
    protected internal virtual bool Admits(SKPoint point) => true;
}
