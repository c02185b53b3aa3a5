/*
 * Turns a click on one of three buttons into a state from TestPayments, which TestStore awaits
 * through Ask and then sends to the server as the player's choice.
 */
namespace Kestrune.Client.Economy;

/// <summary>
/// Asks the player to confirm a test payment, which costs no real money. Developers can also delay or decline it.
/// </summary>
public sealed class TestPaymentPopup() : QuestionPopup<string>(TestPayments.Cancelled)
{
    [FromView]
    private readonly TextField _priceText = null!;

    [FromView]
    private readonly Button _payButton = null!;

    [FromView]
    private readonly Button _laterButton = null!;

    [FromView]
    private readonly Button _declineButton = null!;

    [FromView]
    private readonly Node _otherEnds = null!;

    private string _price = "";

    public static TestPaymentPopup Create(string price)
    {
        var popup = Bg.assets.templates.testPayment.Instantiate<TestPaymentPopup>();
        // Must be set before the popup is added, since OnAdded copies it into the text field.
        popup._price = price;
        return popup;
    }

    protected override void Init()
    {
        base.Init();
        if (Bg.initParams.debug.isOn)
            return;
        _otherEnds.Active = false;
        // Outside debug mode the popup loses the height of the hidden node, so that no gap stays
        // in its place.
        Node.Height -= _otherEnds.Height;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _priceText.text = _price;
        listeners.Add(_payButton.OnClick, () => Answer(TestPayments.Paid));
        listeners.Add(_laterButton.OnClick, () => Answer(TestPayments.Later));
        listeners.Add(_declineButton.OnClick, () => Answer(TestPayments.Declined));
    }
}
