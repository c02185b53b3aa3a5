namespace Kestrune.Client.Economy;

/// <summary>A popup in which something can be bought, and which can take over the goods.</summary>
public interface IPurchasePopup
{
    /// <summary>Hands bought goods to the popup, which may show and count them.</summary>
    /// <returns>Whether the popup takes the goods; if not, they are shown elsewhere.</returns>
    bool TryPurchase(QuillmarGoodsList goods, int raffleWinnigIndex);
}

/// <summary>A popup that waits while the player is buying something.</summary>
public interface IPurchaseCancelled
{
    /// <summary>Called when the player has given up a purchase, or the popup can go on for another reason.</summary>
    void OnPurchaseCancelled();
}
