namespace Kestrune.Client.Economy;

/// <summary>The store and its purchases.</summary>
public class StoreController
{
    public void Init() { }

    public void OnProductsRetreviedComplete() { }

    public event Action? OnPurchaseCancelled;

    /// <summary>Nothing is for sale yet, and the player is told so.</summary>
    public void ShowCashier() =>
        Bg.C.popups.ShowPopup(MessagePopup.Create(Bg.M.text.GetText("store closed msg")), true, false);

    public void OpenInsufficiantFundsPopup(long buyIn, bool fifo, bool removeCurrent) =>
        Bg.C.popups.ShowPopup(InsufficientFundsPopup.Create(null, buyIn), removeCurrent, fifo);

    /// <summary>Without a store every purchase ends as one that was given up.</summary>
    public void BuyPackage(CashierItem item) => OnPurchaseCancelled?.Invoke();
}
