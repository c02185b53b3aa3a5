namespace Kestrune.Client.Economy;

/// <summary>The store and its purchases.</summary>
public class StoreController
{
    public void Init() { }

    public void OnProductsRetreviedComplete() { }

    public event Action? OnPurchaseCancelled;

    public void OpenInsufficiantFundsPopup(long buyIn, bool fifo, bool removeCurrent) =>
        Bg.C.popups.ShowPopup(InsufficientFundsPopup.Create(null, buyIn), true, fifo);

    /// <summary>Without a store every purchase ends as one that was given up.</summary>
    public void BuyPackage(
        int eventId,
        string packageId,
        PurchaseTrackingData purchaseTrackingData,
        PurchaseMethod purchaseMethod
    ) => OnPurchaseCancelled?.Invoke();
}
