namespace Kestrune.Client.Economy;

/// <summary>Stands in the game while the player pays in his browser. Closing it gives the purchase up.</summary>
public sealed class CheckoutPopup() : QuestionPopup<bool>(noAnswer: false)
{
    [FromView]
    private readonly Button _openButton = null!;

    private Action _openAgain = null!;

    /// <param name="openAgain">Brings the page back.</param>
    public static CheckoutPopup Create(Action openAgain)
    {
        var popup = Bg.assets.templates.checkout.Instantiate<CheckoutPopup>();
        popup._openAgain = openAgain;
        return popup;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_openButton.OnClick, _openAgain);
    }
}
