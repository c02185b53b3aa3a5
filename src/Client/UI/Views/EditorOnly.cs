namespace Kestrune.Client.UI;

/// <summary>Marks what helps while a view is drawn and is never shown to players.</summary>
public sealed class EditorOnly : Component
{
    protected override void OnCreate() => Node.Active = false;
}
