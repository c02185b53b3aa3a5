namespace Kestrune.Client.UI;

/// <summary>Tells the player of an error. Its button, if it has one, tries again or opens the support page.</summary>
public sealed class ErrorPopup : BgPopupBase
{
    [FromView("title")]
    private readonly TextField _textTitle = null!;

    [FromView("text")]
    private readonly TextField _textDesc = null!;

    [FromView]
    private readonly Button _supportBtn = null!;

    private Config _config = new("error popup something wrong", true, "error popup contact us", true, true);

    public ErrorPopup()
    {
        popupGroup = BgPopupGroup.FatalError;
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static ErrorPopup Create(Config? config = null, Node? parent = null)
    {
        var popup = Bg.assets.templates.error.Instantiate<ErrorPopup>(parent);
        popup._config = config ?? popup._config;
        return popup;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        Show(_textTitle, _config.title, _config.translateTitle);
        Show(_textDesc, _config.body, _config.translateBody);
        _supportBtn.Node.Active = _config.showSupportButton || _config.Retry != null;
        if (_config.Retry != null)
            _supportBtn.SetTextMapping("no connection button");
        listeners.Add(_supportBtn.OnClick, OnButtonClick);
    }

    private void OnButtonClick()
    {
        if (_config.Retry == null)
        {
            Bg.C.web.OpenSupportPage(WebExternalController.TicketSources.ErrorMessage);
            return;
        }
        Close();
        _config.Retry();
    }

    private static void Show(TextField field, string text, bool translate)
    {
        field.Node.Active = text != "";
        if (translate)
            field.SetTextMapping(text);
        else
            field.text = text;
    }

    /// <summary>
    /// The texts of an error popup, and what its button does: <c>Retry</c>, or else open the support page if
    /// <c>showSupportButton</c> is set.
    /// </summary>
    /// <param name="title">The title, or its key if <paramref name="translateTitle"/> is set.</param>
    /// <param name="body">The text, or its key if <paramref name="translateBody"/> is set.</param>
    public sealed record Config(
        string title,
        bool translateTitle,
        string body,
        bool translateBody,
        bool showSupportButton,
        Action? Retry = null
    );
}
