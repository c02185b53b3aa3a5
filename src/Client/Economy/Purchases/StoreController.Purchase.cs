namespace Kestrune.Client.Economy;

/// <summary>Starts purchases, and leads them up to the payment.</summary>
public partial class StoreController
{
    private const int WebStoreMethod = 6;
    private const float ReturnGrace = 5;

    /// <summary>
    /// The number of the event that is reported when the player buys one of the store's packages, or an offer that no event has
    /// opened.
    /// </summary>
    private const int StoreEvent = 3;

    /// <summary>The purchase for which the player waits; null when there is none.</summary>
    private PurchaseRequest? currentPurchase;

    /// <summary>
    /// How many requests are under way that bring the goods of earlier purchases. A second one could bring the same goods.
    /// </summary>
    private int _fetches;
    private bool isGiftCalendarPurchase;

    /// <summary>Starts the purchase of a package from the store.</summary>
    /// <param name="cashier">The content of the store as the server sent it.</param>
    /// <param name="package">The package that the player wants.</param>
    /// <param name="clientMetaData">Where the player found the package.</param>
    public void BuyPackage(Cashier cashier, CashierItem package, string clientMetaData = "")
    {
        TrackingImpressionsController.instance.FireClickTracking(cashier, package);
        BuyPackage(
            StoreEvent,
            package.Id,
            new PurchaseTrackingData(
                cashier.ImsMetadata,
                imsActionValue: package.ImsActionValue,
                clientMetaData: clientMetaData
            ),
            PurchaseMethod.UserChoice
        );
    }

    /// <summary>Starts the purchase of an offer in a message.</summary>
    public void BuyPackage(IMSInteractionZone zone, CashierItem offer, string clientMetaData = "") =>
        BuyPackage(
            zone.OpeningEvent == null ? StoreEvent : zone.OpeningEventId,
            offer.ImsActionValue?.Value ?? "",
            new PurchaseTrackingData(
                zone.Metadata,
                imsActionValue: offer.ImsActionValue,
                clientMetaData: clientMetaData
            ),
            PurchaseMethod.UserChoice
        );

    /// <summary>Starts a purchase, unless another one is under way or the player is banned from buying.</summary>
    /// <param name="eventId">The event that led to the purchase.</param>
    /// <param name="packageId">The package that the player wants.</param>
    /// <param name="purchaseTrackingData">Where the player found the package.</param>
    /// <param name="purchaseMethod">Who takes the money.</param>
    public void BuyPackage(
        int eventId,
        string packageId,
        PurchaseTrackingData purchaseTrackingData,
        PurchaseMethod purchaseMethod
    )
    {
        Bg.Report($"StoreController Buy Package --> packageId:{packageId} purchaseMethod:{purchaseMethod}");
        if (currentPurchase != null)
        {
            Bg.ReportError("StoreController purchase is locked, aborting buy package.");
            return;
        }
        if (Bg.M.player.loginAccountStatus == PlayerModel.LoginAccountStatus.PURCHASES_BANNED)
        {
            Bg.ReportError("StoreController User PURCHASES_BANNED, aborting buy package.");
            OnPurchaseCancelled.SafeInvoke();
            if (Bg.C.popups.GetActivePopup<LoginStatusPopup>() == null)
                Bg.C.popups.DisplayPopup(
                    LoginStatusPopup.Create(Bg.M.player.loginAccountStatus),
                    PopupDisplayMode.ShowAndRemove
                );
            return;
        }
        var price = purchases.GetPrice(packageId) ?? "0";
        currentPurchase = new(purchaseMethod, eventId, packageId, purchaseTrackingData, price);
        Bg.Report($"StoreController new PurchaseRequest:{currentPurchase}");
        Bg.V.preloader.Show(Preloader.DisplayConfig.Waiting);
        Buy(currentPurchase)
            .Catch(error =>
            {
                Bg.ReportError($"StoreController the purchase has ended before its payment:{error.Message}");
                CancelPurchase();
                if (!CommManager.IsUndecided(error))
                    Bg.C.ims.OnOfferRefused();
            })
            .Done();
    }

    /// <summary>Marks the days of the gift calendar before today as collected if the next purchase succeeds.</summary>
    public void MarkPurchaseAsGiftCalendar() => isGiftCalendarPurchase = true;

    /// <summary>Gives up the current purchase, and lets the popup that waits for it go on.</summary>
    public void CancelPurchase()
    {
        var purchase = currentPurchase;
        currentPurchase = null;
        isGiftCalendarPurchase = false;
        Bg.V.preloader.Hide();
        ReleaseWaiting(purchase);
    }

    /// <summary>
    /// Tells the popup in which the player was buying, and everything else that waits for the purchase, to go on.
    /// </summary>
    private void ReleaseWaiting(PurchaseRequest? purchase)
    {
        OnPurchaseCancelled.SafeInvoke();
        (PopupOf(purchase) as IPurchaseCancelled)?.OnPurchaseCancelled();
    }

    /// <summary>
    /// The popup in which the player has begun to buy, even while another one covers it. When it is gone, the open popup.
    /// </summary>
    private static BgPopupBase? PopupOf(PurchaseRequest? purchase) =>
        purchase?.Popup is { IsDestroyed: false } popup ? popup : Bg.C.popups.activePopup;

    private async IPromise Buy(PurchaseRequest purchase)
    {
        if (
            purchase.purchaseMethod == PurchaseMethod.UserChoice
            && Bg.C.appCharge.isAvailable
            && Bg.C.appCharge.IsEligible()
        )
        {
            await OfferWebStore(purchase);
            Bg.V.preloader.Show(Preloader.DisplayConfig.Waiting);
        }
        purchase.InvoiceId = await bgCommManager.GetInvoice(
            purchase.PackageId,
            purchase.isExternal ? WebStoreMethod : (int)Bg.M.device.platformId,
            purchase.TrackingData,
            purchase.ActionValue
        );
        if (purchase.InvoiceId < 1)
            throw new RejectedException("StoreController GetInvoice Failed");
        Bg.Report($"StoreController GetInvoice Success:{purchase.InvoiceId} currentPurchase:{purchase}");
        if (purchase.isExternal)
            Bg.C.appCharge.MakePurchase(purchase).Done(OnPurchaseComplete);
        else
            purchases.MakePurchase(purchase);
    }

    /// <summary>
    /// Offers the player the web store, which gives more for the same price. The player can also go on in the game.
    /// </summary>
    private static IPromise OfferWebStore(PurchaseRequest purchase) =>
        Bg
            .C.appCharge.ConfirmExternalOffer(purchase.Price, purchase.PackageId, purchase.TrackingData)
            .Then(purchase.SetExternalOfferData)
            .Catch(error =>
            {
                if (error is CancelException)
                    throw error;
                Bg.Report(
                    $"StoreController BuyExternalPackage GetExternalOffer Failure. defaulting to Internal Offer. error:{error.Message}"
                );
            });

    /// <summary>
    /// Gives up an unpaid purchase after the player has come back to the program, since the platform's store may never answer.
    /// </summary>
    private void OnBackFromBackground(bool sessionTimeout, TimeSpan pauseInterval)
    {
        if (currentPurchase is not { isExternal: false, InvoiceId: > 0 } purchase || purchases.IsAsking)
            return;
        Timer.Delay(
            sessionTimeout ? 0 : ReturnGrace,
            () =>
            {
                if (currentPurchase != purchase || bgCommManager.pendingPurchase?.PackageId == purchase.PackageId)
                    return;
                Bg.ReportError($"StoreController cancelled purchase of packageId:{purchase.PackageId}");
                CancelPurchase();
                purchases.RefreshProduct(purchase.PackageId);
            }
        );
    }
}
