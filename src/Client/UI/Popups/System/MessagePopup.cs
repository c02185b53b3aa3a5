namespace Kestrune.Client.UI;

/// <summary>
/// Shows a message with up to three buttons: yes, no and ok. The first one can have an action; the others close the popup.
/// </summary>
public sealed class MessagePopup : BgPopupBase
{
    [FromView("buttons")]
    private readonly Button[] _buttons = null!;

    [FromView("buttons")]
    private readonly Node _footer = null!;

    [FromView("text")]
    private readonly TextField _msgTextField = null!;

    private string _msgTextKey = "";
    private int _buttonCount;
    private Action? _onActionClick;
    private Action? _onNo;

    public MessagePopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SCALE_OUT_FADE;
        scaleOutFadeAnimTime = 0.25f;
    }

    public TextField msgTextField => _msgTextField;

    /// <param name="text">The text to show, not a key.</param>
    /// <param name="buttonCount">The number of buttons, from 0 to 3.</param>
    /// <param name="onActionClick">The action of the first button, which then doesn't close the popup; null to close it.</param>
    /// <param name="parent">The node in which the popup is made, until the manager places it.</param>
    public static MessagePopup Create(
        string text,
        int buttonCount = 0,
        Action? onActionClick = null,
        Node? parent = null
    )
    {
        var popup = Bg.assets.templates.message.Instantiate<MessagePopup>(parent);
        (popup._msgTextKey, popup._buttonCount, popup._onActionClick) = (text, buttonCount, onActionClick);
        return popup;
    }

    /// <summary>
    /// Makes a question with a highlighted yes button and a no button. Yes closes the popup and runs the action.
    /// </summary>
    /// <param name="text">The text to show, not a key.</param>
    /// <param name="onYes">The action of the yes button.</param>
    /// <param name="onNo">
    /// Called when the player closes the question in another way; not when a game or a lost connection ends it unanswered.
    /// </param>
    public static MessagePopup Ask(string text, Action onYes, Action? onNo = null)
    {
        var popup = Bg.assets.templates.question.Instantiate<MessagePopup>();
        (popup._msgTextKey, popup._buttonCount) = (text, 2);
        popup._onNo = onNo;
        popup._onActionClick = () =>
        {
            popup._onNo = null;
            popup.Close();
            onYes();
        };
        return popup;
    }

    public override void Close()
    {
        _onNo?.Invoke();
        base.Close();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        if (isFirstTimeAdded)
            _msgTextField.text = _msgTextKey;
        _footer.Active = _buttonCount > 0;
        closeButton?.button.IsDefault = _buttonCount == 0;
        for (var i = 0; i < _buttons.Length; i++)
        {
            _buttons[i].Node.Active = i < _buttonCount;
            listeners.Add(_buttons[i].OnClick, i == 0 && _onActionClick != null ? _onActionClick : Close);
        }
    }
}
