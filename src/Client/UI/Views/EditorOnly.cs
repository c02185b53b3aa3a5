namespace Kestrune.Client.UI;

/// <summary>Marks nodes that only help to draw a view. Only the gallery shows them.</summary>
public sealed class EditorOnly : Component
{
    protected override void OnCreate() => Node.Active = false;
}
