namespace Kestrune.Client.UI;

/// <summary>A stack whose pages stand still unless its owner calls <see cref="DirectionalPageStack.Step"/> in each frame.</summary>
public sealed class DirectionalPageStackNew : DirectionalPageStack
{
    protected override void OnUpdate() { }
}
