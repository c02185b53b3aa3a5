namespace Kestrune.Client.Economy;

/// <summary>
/// Shown in the game while the player pays in the browser. Closing the popup gives up a purchase that isn't paid yet.
/// </summary>
public sealed class CheckoutPopup() : QuestionPopup<bool>(noAnswer: false)
{
    [FromView]
    private readonly Button _openButton = null!;

    [FromView]
    private readonly TextField _text = null!;

    private Func<bool> _open = null!;

    /// <param name="open">
    /// Opens the checkout in the browser, now and whenever the player asks for it again; false when there is no browser.
    /// </param>
    public static CheckoutPopup Create(Func<bool> open)
    {
        var popup = Bg.assets.templates.checkout.Instantiate<CheckoutPopup>();
        popup._open = open;
        popup.Open();
        return popup;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_openButton.OnClick, Open);
    }

    private void Open() => _text.SetTextMapping(_open() ? "checkout txt" : "web page failed");
}
