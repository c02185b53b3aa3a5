using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Draws the things on the ground that are in sight, and keeps their sorting orders among themselves.</summary>
internal sealed class GroundView(World world) : Wrapper
{
    protected internal override bool SortsWithin => true;

    protected internal override bool Begin(DrawContext context)
    {
        var seen = SKRect.Inflate(world.Seen, world.Margin, world.Margin);
        var inner = new DrawContext(context.Canvas, context.View, context.Alpha) { IsKept = context.IsKept };
        foreach (var thing in Node.Children)
            if (thing.Size.IsEmpty || seen.IntersectsWith(thing.ToParent.MapRect(thing.Bounds)))
                inner.Draw(thing);
        inner.DrawLifted();
        return false;
    }
}
