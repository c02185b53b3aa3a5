namespace Kestrune.Client.UI;

/// <summary>A stack whose pages only move when the owner calls <see cref="DirectionalPageStack.Step"/> in each frame.</summary>
public sealed class DirectionalPageStackNew : DirectionalPageStack
{
    protected override void OnUpdate() { }
}
