namespace Kestrune.Client.UI;

/// <summary>Marks what helps while a view is drawn. Only the gallery shows it.</summary>
public sealed class EditorOnly : Component
{
    protected override void OnCreate() => Node.Active = false;
}
