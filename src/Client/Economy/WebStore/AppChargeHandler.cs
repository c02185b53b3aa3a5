namespace Kestrune.Client.Economy;

/// <summary>Opens checkouts in the player's browser, and waits in the game until he has paid or given up.</summary>
public sealed class AppChargeHandler(TestPayments payments)
{
    private const float AskInterval = 1;

    /// <returns>The number of the order; rejected with an <see cref="AppChargeException"/> when nothing was paid.</returns>
    public async IPromise<string> OpenCheckout(CheckoutResponse session)
    {
        Bg.Report($"AppChargeController Purchase Phase start with CheckoutResponse:{session}");
        Bg.V.preloader.Hide();
        Bg.C.web.OpenUrl(session.url);
        var popup = CheckoutPopup.Create(() => Bg.C.web.OpenUrl(session.url));
        var given = popup.Ask();
        try
        {
            while (true)
            {
                var hasGivenUp = given.State != PromiseState.Pending;
                switch (await Follow(session.purchaseId, hasGivenUp))
                {
                    case TestPayments.Paid:
                        return session.purchaseId;
                    case TestPayments.Declined:
                        throw new AppChargeException(AppChargeException.Declined, "the payment was declined");
                    case TestPayments.Cancelled:
                        throw new AppChargeException(AppChargeException.Left, "the player has left the checkout");
                }
                if (hasGivenUp)
                    throw new AppChargeException(AppChargeException.Left, "the player doesn't wait for the checkout");
                await Promise.Race(Promise.Delay(AskInterval), given);
            }
        }
        finally
        {
            popup.DestroyPopup();
            Bg.V.preloader.Show(new(showModalBg: true, modalBgAlpha: 0.6f));
        }
    }

    /// <summary>A server that can't be asked now can be asked again.</summary>
    private IPromise<string> Follow(string purchaseId, bool hasGivenUp) =>
        payments.Choose(purchaseId, hasGivenUp ? TestPayments.Cancelled : "").Catch<string>(_ => TestPayments.Open);
}
