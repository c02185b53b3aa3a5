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

/// <summary>Shows of its node's content only what lies inside the rectangle, with round corners if wished.</summary>
public sealed class Clip : Wrapper
{
    private float _radius;

    public float Radius
    {
        get => _radius;
        set
        {
            _radius = value;
            Node?.Changed();
        }
    }

    protected internal override SKRect? Cut => Node.Bounds;

    protected internal override bool IsOnePicture(float alpha) => false;

    protected internal override bool Begin(DrawContext context)
    {
        using var round = new SKRoundRect(Node.Bounds, Radius);
        // Round corners make all drawing slow, also where they aren't seen.
        if (round.Contains(context.Canvas.LocalClipBounds))
            return true;
        context.Canvas.Save();
        if (Radius > 0)
            context.Canvas.ClipRoundRect(round, antialias: true);
        else
            context.Canvas.ClipRect(Node.Bounds, antialias: true);
        return true;
    }

    protected internal override bool Admits(SKPoint point) => Node.Bounds.Contains(point);
}

/// <summary>Fades its node as one picture, so that things lying over each other don't shine through.</summary>
public sealed class FadeGroup : Wrapper
{
    protected internal override bool IsOnePicture(float alpha) => alpha < 1;

    protected internal override bool Begin(DrawContext context)
    {
        if (context.Alpha >= 1)
            return true;
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(context.Alpha * 255)) };
        context.Canvas.SaveLayer(paint);
        context.AlphaOfGroup *= context.Alpha;
        context.Alpha = 1;
        return true;
    }
}
