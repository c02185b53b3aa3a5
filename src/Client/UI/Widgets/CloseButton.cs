namespace Kestrune.Client.UI;

/// <summary>Marks the button of the same node as the one that closes the popup around it.</summary>
public sealed class CloseButton : Component
{
    public Button button => Node.Get<Button>()!;
}
