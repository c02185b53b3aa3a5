namespace Kestrune.Client.Game;

/// <summary>The two balloons of one player: for words and for emojis.</summary>
public sealed class ChatBallon : Component
{
    [field: FromView]
    public Node messages { get; } = null!;

    [field: FromView]
    public Node emojies { get; } = null!;

    [field: FromView]
    public TextField messageTxt { get; } = null!;

    [field: FromView]
    public Picture icon { get; } = null!;
}
