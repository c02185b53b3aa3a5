namespace Kestrune.Client.UI;

/// <summary>Marks nodes that only help to design a view. The game hides them.</summary>
public sealed class EditorOnly : Component
{
    protected override void OnCreate() => Node.Active = false;
}
