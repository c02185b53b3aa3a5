namespace Kestrune.Stage;

/// <summary>
/// Keeps everything below its node together: no sorting order lifts a part of it over what lies in front of the node.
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
