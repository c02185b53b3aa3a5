namespace Kestrune.Client.Game;

/// <summary>What the players say to each other; nobody speaks yet.</summary>
public class ChatView : BgViewBehaviour
{
    public void ShowChatMenu() { }

    public void ShowMessage(int messageId) { }
}
