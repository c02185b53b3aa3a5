namespace Kestrune.Client.Game;

/// <summary>The chat between the players of a game, in which all messages are ready made.</summary>
public class ChatController
{
    public void SendChatMessage(int messageId) => Send(nameof(SendChatMessage), messageId);

    public void SendChatEmoji(int emojiId) => Send(nameof(SendChatEmoji), emojiId);

    public string? GetMessageById(int messageId) => Bg.M.chat.messages.GetValueOrDefault(messageId);

    public void EnableChat() => Bg.M.chat.chatEnabled = true;

    public void DisableChat() => Bg.M.chat.chatEnabled = false;

    private static void Send(string name, int id)
    {
        if (Bg.M.player.CheckUserIsLoggedIn(name))
            Bg.C.comms.Send(BgMessages.Create<ChatCommand>(id));
    }
}
