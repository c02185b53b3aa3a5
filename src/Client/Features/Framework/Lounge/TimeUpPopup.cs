namespace Kestrune.Client.Features.Framework;

/// <summary>Tells a player whose lounge has closed by itself which feature it was, and why.</summary>
public sealed class TimeUpPopup : BgPopupBase
{
    [FromView]
    private readonly TextField _titleText = null!,
        _nameText = null!,
        _messageText = null!;

    [FromView]
    private readonly Button _okButton = null!;

    private string _title = "",
        _name = "",
        _message = "";

    public TimeUpPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SCALE_OUT_FADE;
    }

    /// <param name="name">The key of the feature's name.</param>
    /// <param name="title">The key of the title.</param>
    /// <param name="message">The key of the text below the name.</param>
    public static TimeUpPopup Create(string name, string title, string message)
    {
        var popup = Bg.assets.templates.timeUp.Instantiate<TimeUpPopup>();
        (popup._name, popup._title, popup._message) = (name, title, message);
        return popup;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _titleText.SetTextMapping(_title);
        _nameText.SetTextMapping(_name);
        _messageText.SetTextMapping(_message);
        listeners.Add(_okButton.OnClick, Close);
    }
}
