namespace Kestrune.Client.Game;

/// <summary>The two balloons of one player: for words and for emojis.</summary>
public sealed class ChatBallon : Component
{
    [field: FromView(nameof(messages))]
    public Node messages { get; } = null!;

    [field: FromView(nameof(emojies))]
    public Node emojies { get; } = null!;

    [field: FromView(nameof(messageTxt))]
    public TextField messageTxt { get; } = null!;

    [field: FromView(nameof(icon))]
    public Picture icon { get; } = null!;
}
