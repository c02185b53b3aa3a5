namespace Kestrune.Client.UI;

/// <summary>
/// Tells the player that the server can't be reached, and whether the internet or the server is the cause. The popup closes when
/// the connection is back, and may be shown before any texts are loaded.
/// </summary>
public sealed class NoConnectionPopup : BgPopupBase
{
    /// <summary>The seconds after which the client tries again by itself.</summary>
    private const float RETRY_TIME = 10;

    [FromView]
    private readonly Button _button = null!;

    [FromView("title")]
    private readonly TextField _textTitle = null!;

    [FromView("text")]
    private readonly TextField _textDesc = null!;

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
        listeners.Add(_button.OnClick, Retry);
        RetryLater();
        if (Bg.M.text.isLoaded)
            _button.SetTextMapping("no connection button");
        else
            _button.SetText("TRY AGAIN");
        // A server on this machine can be reached without the internet.
        var isHere = Bg.M.comms.isOnThisMachine;
        Explain(isOnline: isHere);
        if (isHere || !isFirstTimeAdded)
            return;
        var monitor = Node.Add<ConnectionMonitor>();
        monitor.monitorUrl = CommsController.connectionParams.monitorUrl;
        monitor.connected = false;
        monitor.ConnectionStateChangedDelegate = Explain;
    }

    /// <summary>Lets the player try to connect again, and does so itself after a while.</summary>
    public void RetryLater()
    {
        _button.Interactable = true;
        Timer.Delay(RETRY_TIME, Retry, () => !isDisplayed || !_button.Interactable);
    }

    /// <param name="isOnline">Whether there is a connection to the internet, so that only the server is missing.</param>
    public void Explain(bool isOnline)
    {
        if (Bg.M.text.isLoaded)
        {
            _textTitle.SetTextMapping(isOnline ? "no answer" : "no connection");
            _textDesc.SetTextMapping(isOnline ? "no answer check" : "no connection check");
            return;
        }
        _textTitle.text = isOnline ? "No Response" : "No Internet Connection";
        // The address may be mistyped, or no longer that of a friend's server.
        _textDesc.text = isOnline
            ? $"No game server answers at\n{new Uri(Bg.M.comms.url.xmlConfig).GetLeftPart(UriPartial.Authority)}"
            : "Please check your connection\nand try again.";
    }

    private void Retry()
    {
        _button.Interactable = false;
        Bg.C.TryAgain();
    }
}
