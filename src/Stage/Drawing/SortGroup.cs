namespace Kestrune.Stage;

/// <summary>Keeps the sorting orders below its node to themselves: what is lifted there still lies below its neighbours.</summary>
public sealed class SortGroup : Wrapper
{
    protected internal override bool SortsWithin => true;

    protected internal override bool IsOnePicture(float alpha) => false;

    protected internal override bool Begin(DrawContext context)
    {
        context.BeginGroup();
        return true;
    }

    protected internal override void End(DrawContext context) => context.EndGroup();
}
