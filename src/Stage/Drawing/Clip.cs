using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Cuts the node's content off at its rectangle, which may have round corners.</summary>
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
        // Round corners make all drawing slow, even where they aren't visible.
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
