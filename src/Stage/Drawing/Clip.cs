using SkiaSharp;

namespace Kestrune.Stage;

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
