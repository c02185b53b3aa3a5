namespace Kestrune.Stage;

/// <summary>
/// Limits the sorting orders below its node to that node: nodes that they lift aren't drawn over what lies in front of it.
/// </summary>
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
