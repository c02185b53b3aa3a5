using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Draws only the visible things on the ground of a world. Their sorting orders count only among themselves.</summary>
internal sealed class GroundView(World world) : Wrapper
{
    protected internal override bool SortsWithin => true;

    protected internal override bool IsOnePicture(float alpha) => false;

    internal bool Sees(Node thing) =>
        thing.Size.IsEmpty
        || SKRect.Inflate(world.Seen, world.Margin, world.Margin).IntersectsWith(thing.ToParent.MapRect(thing.Bounds));

    protected internal override bool Begin(DrawContext context)
    {
        context.BeginGroup();
        return true;
    }

    protected internal override void End(DrawContext context) => context.EndGroup();
}
