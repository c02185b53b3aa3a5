namespace Kestrune.Client.Economy;

/// <summary>Tells that a payment has failed.</summary>
public sealed class PaymentUnSuccessfulPopup : BgPopupBase
{
    public PaymentUnSuccessfulPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static PaymentUnSuccessfulPopup Create() =>
        Bg.assets.templates.paymentUnSuccessful.Instantiate<PaymentUnSuccessfulPopup>();

    /// <summary>True, since a lost connection may be why the payment failed, and the login after it closes other popups.</summary>
    protected internal override bool LeaveWhenSeen() => true;
}
