namespace Kestrune.Client.UI;

/// <summary>Takes the messages that a server sends while it is tested; players never see them.</summary>
public sealed class BgDebugUIMessageView : BgViewBehaviour
{
    public static BgDebugUIMessageView Create(Node parent) =>
        new Node(nameof(BgDebugUIMessageView), parent) { Active = false }.Add<BgDebugUIMessageView>();

    public void ShowMessage(string text) { }
}
