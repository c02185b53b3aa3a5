namespace Kestrune.Client.Common;

/// <summary>A message that stays until it is closed, with or without a headline.</summary>
public class MessageContainerView : Component
{
    [FromView(Optional = true)]
    private readonly Label? _headerText = null;

    [FromView]
    private readonly Label _messageText = null!;

    [FromView]
    private readonly Button _closeBtn = null!;

    /// <summary>Shows a message without a headline.</summary>
    public void Init(string text) => ShowDialog("", text, null);

    /// <param name="onClick">Called when the player closes the message, before it goes.</param>
    public virtual void ShowDialog(string headerText, string bodyText, Action? onClick)
    {
        Node.Active = true;
        _headerText?.Text = headerText;
        _messageText.Text = bodyText;
        _closeBtn.OnClick.RemoveAll();
        if (onClick != null)
            _closeBtn.OnClick.Add(onClick);
        _closeBtn.OnClick.Add(Deactivate);
    }

    public void Deactivate() => Node.Active = false;
}
