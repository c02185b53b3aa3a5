namespace Kestrune.Client.UI;

/// <summary>There is no way to the server. It may be shown before any texts have been loaded.</summary>
public sealed class NoConnectionPopup : BgPopupBase
{
    [FromView("title")]
    private TextField _textTitle = null!;

    [FromView("text")]
    private TextField _textDesc = null!;

    public NoConnectionPopup()
    {
        popupGroup = BgPopupGroup.FatalError;
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static NoConnectionPopup Create(Node? parent = null) =>
        Bg.assets.templates.noConnection.Instantiate<NoConnectionPopup>(parent);

    protected override void OnAdded()
    {
        base.OnAdded();
        if (Bg.M.text.isLoaded)
        {
            _textTitle.SetTextMapping("no connection");
            _textDesc.SetTextMapping("no connection check");
            return;
        }
        _textTitle.text = "No Internet Connection";
        _textDesc.text = "Please check your connection\nand try again.";
    }
}
