namespace Kestrune.Client.UI;

/// <summary>A stack that the scene doesn't update: its owner calls <see cref="DirectionalPageStack.Step"/> instead.</summary>
public sealed class DirectionalPageStackNew : DirectionalPageStack
{
    protected override void OnUpdate() { }
}
