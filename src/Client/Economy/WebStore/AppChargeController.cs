namespace Kestrune.Client.Economy;

/// <summary>Sells through a checkout in the browser, which gives more for the same price.</summary>
public class AppChargeController
{
    private const int Eligible = 2;

    private AppChargeHandler? _handler;

    public bool isAvailable => _handler != null;

    private static BgCommManager commManager => Bg.C.store.bgCommManager;

    /// <param name="userId">The id of the player who is logged in.</param>
    public void Init(long userId)
    {
        if (!BgConsts.IsMobile)
            return;
        _handler = new AppChargeHandler(new TestPayments(commManager));
        Bg.Report($"AppChargeController Init:{userId}");
    }

    /// <summary>Whether the player may be offered the checkout in the browser.</summary>
    public bool IsEligible()
    {
        var (isActive, status) = (Bg.M.lobby.IsD2CActive, Bg.M.player.d2cStatus);
        var isEligible = isActive && status == Eligible;
        Bg.Report($"AppChargeController IsEligible:{isEligible} IsD2CActive:{isActive}  d2cStatus:{status}");
        return isEligible;
    }

    /// <summary>Whether the player is in the middle of a checkout.</summary>
    public bool IsProcessingPurchase() => Bg.C.store.isSellingOnWeb;

    /// <summary>Lets the player choose where to pay. Rejected unless they choose the web store.</summary>
    public async IPromise<ExternalOfferData> ConfirmExternalOffer(
        string price,
        string packageId,
        PurchaseTrackingData trackingData
    )
    {
        var offer = await commManager.GetExternalOffer(packageId, trackingData);
        Bg.V.preloader.Hide();
        return await ExternalPaymentChoicePopup.Create(offer.iMSGoodsList, price).Ask() switch
        {
            PaymentChoice.External => offer,
            PaymentChoice.Internal => throw new RejectedException("User Declined offer"),
            _ => throw new CancelException("User closed the choice"),
        };
    }

    /// <summary>Leads the player through the checkout, and has the payment checked.</summary>
    /// <returns>How the purchase has ended; never rejected.</returns>
    public async IPromise<PurchaseOutcome> MakePurchase(PurchaseRequest purchase)
    {
        if (_handler == null)
            return Fail(purchase, PurchaseFailureReason.PurchasingUnavailable, "not available");
        Bg.Report(
            $"AppChargeController MakePurchase Start.. packagePrice:{purchase.Price} eventId:{purchase.EventId} pacakgeId:{purchase.PackageId} invoiceId:{purchase.InvoiceId}"
        );
        Receipt? paid = null;
        try
        {
            var session = await commManager.ExternalCheckoutSdk(purchase.InvoiceId);
            var orderId = await _handler.OpenCheckout(session);
            paid = new(
                purchase.EventId,
                purchase.PackageId,
                orderId,
                purchase.InvoiceId,
                TrackingData: purchase.TrackingData
            );
            return new PurchaseOutcome(purchase.PackageId, await commManager.ValidatePurchase(paid));
        }
        catch (AppChargeException error)
        {
            return Fail(purchase, error.reason, error.Message);
        }
        catch (Exception error) when (paid != null)
        {
            Bg.ReportError($"AppChargeController payment without goods. error:{error.Message}");
            return PurchaseOutcome.Undelivered(purchase.PackageId, error, () => commManager.ValidateLater(paid)) with
            {
                TransactionId = paid.TransactionId,
            };
        }
        catch (Exception error)
        {
            return Fail(purchase, PurchaseFailureReason.Unknown, error.Message);
        }
    }

    /// <inheritdoc cref="AppChargeHandler.Purchase"/>
    public IPromise<string> Purchase(string price, string email, bool isProduction) =>
        _handler?.Purchase(price, email, isProduction)
        ?? Promise.Rejected<string>(new InvalidOperationException("not available"));

    private static PurchaseOutcome Fail(PurchaseRequest purchase, PurchaseFailureReason reason, string why)
    {
        Bg.ReportError($"AppChargeController purchase Failure. error:{why}");
        return PurchaseOutcome.Failure(purchase.PackageId, reason);
    }
}
