namespace Kestrune.Client.Game;

/// <summary>Whether a message of the chat is a text or an emoji.</summary>
public enum ChatMessageType
{
    Text = 0,
    Icon = 1,
}

/// <summary>A button that sends one of the chat's ready-made messages.</summary>
public sealed class ChatButtonView : Component
{
    [FromView(Optional = true)]
    private readonly Picture? _icon = null;

    [FromView(Optional = true)]
    private readonly TextField? _messageTxt = null;

    public ChatMessageType type { get; set; }

    /// <summary>The number of the message in the protocol.</summary>
    public int id { get; set; }

    public Action<ChatButtonView>? onClick { get; set; }

    public Button button => field ??= Node.Find<Button>(includeInactive: true)!;

    public void SetInteractable(bool value) => button.Node.Hittable = value;

    public void SetMessage(string text) => _messageTxt!.text = text;

    public void SetIcon(Sprite? sprite) => _icon!.Sprite = sprite;

    protected override void OnEnable() => button.OnClick.Add(RaiseClick);

    protected override void OnDisable() => button.OnClick.RemoveAll();

    private void RaiseClick() => onClick?.Invoke(this);
}
