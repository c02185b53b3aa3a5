namespace Kestrune.Client.Economy;

/// <summary>A popup in which something can be bought, and which can take over the goods.</summary>
public interface IPurchasePopup
{
    /// <summary>Offers the popup goods that the player has just bought.</summary>
    /// <returns>Whether the popup takes the goods; if not, they are shown elsewhere.</returns>
    bool TryPurchase(QuillmarGoodsList goods, int raffleWinnigIndex);
}

/// <summary>A popup that waits while the player is buying something.</summary>
public interface IPurchaseCancelled
{
    /// <summary>
    /// Called when the popup needn't wait for a purchase any longer, mostly since the player has given up.
    /// </summary>
    void OnPurchaseCancelled();
}
