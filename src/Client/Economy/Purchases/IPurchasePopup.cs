namespace Kestrune.Client.Economy;

/// <summary>A popup in which something can be bought, and which shows the goods itself.</summary>
public interface IPurchasePopup
{
    /// <summary>Takes what was bought, and counts it.</summary>
    /// <returns>Whether it did; if not, somebody else does.</returns>
    bool TryPurchase(QuillmarGoodsList goods, int raffleWinnigIndex);
}

/// <summary>A popup that can go on when a purchase was given up.</summary>
public interface IPurchaseCancelled
{
    void OnPurchaseCancelled();
}
