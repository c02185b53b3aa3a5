namespace Kestrune.Client.Game;

/// <summary>The messages that can be sent during a game, all of them ready made.</summary>
public class ChatModel
{
    private bool _chatEnabled = true;

    public Action<bool>? onChatStateChange { get; set; }

    /// <summary>The text keys of the chat's messages, by their number in the protocol.</summary>
    public Dictionary<int, string> messages { get; } =
        new()
        {
            [101] = "chat_101",
            [102] = "chat_102",
            [103] = "chat_103",
            [104] = "chat_104",
            [109] = "chat_109",
            [111] = "chat_111",
        };

    public List<int> emojies { get; } = [500, 501, 502, 503, 504, 505, 506, 507];

    public bool chatEnabled
    {
        get => _chatEnabled;
        set
        {
            _chatEnabled = value;
            onChatStateChange.SafeInvoke(value);
        }
    }

    public BgColor originatingSide { get; set; }

    public void RegisterChatMessage(int id, string caption, string? active)
    {
        if (active == "true")
            messages[id] = caption;
    }

    public void RegisterChatEmojies(int id, string? emotion, string? active)
    {
        if (!string.IsNullOrEmpty(active))
            emojies.Add(id);
    }
}
