namespace Kestrune.Client.Economy;

/// <summary>
/// The store that comes with the platform and takes the money. A paid purchase that the game hasn't confirmed is delivered
/// again after the next start.
/// </summary>
public interface IPlatformStore
{
    /// <summary>Whether the player is looking at a window of the store.</summary>
    bool IsAsking { get; }

    /// <summary>Gets the store ready to sell the given products.</summary>
    IPromise Initialize(IReadOnlyCollection<ProductDefinition> products, IPlatformStoreListener listener);

    IPromise FetchAdditionalProducts(IReadOnlyCollection<ProductDefinition> products);

    /// <summary>The product as the store offers it; null when the store doesn't sell it.</summary>
    StoreProduct? Find(string productId);

    /// <summary>Asks the player to pay for a product, and tells the listener the result.</summary>
    void InitiatePurchase(StoreProduct product);

    /// <summary>Tells the store that the player has received the goods.</summary>
    void ConfirmPendingPurchase(StoreProduct product);
}

/// <summary>Is told how purchases end, also those that were begun before the program started.</summary>
public interface IPlatformStoreListener
{
    /// <summary>Called when a product is paid. The purchase has yet to be confirmed.</summary>
    void ProcessPurchase(StoreProduct product);

    /// <summary>Called when a product will be paid later.</summary>
    void OnPurchaseDeferred(StoreProduct product);

    void OnPurchaseFailed(StoreProduct product, PurchaseFailureReason reason);
}

/// <summary>A product that the platform's store is to sell.</summary>
/// <param name="Id">The name of the product at the store.</param>
/// <param name="Price">The price in dollars.</param>
/// <param name="PackageId">The package that the product stands for.</param>
public sealed record ProductDefinition(string Id, string Price, string PackageId);

/// <summary>A product as the platform's store offers it, with the payment once there is one.</summary>
/// <param name="Id">The name of the product at the store.</param>
/// <param name="LocalizedPrice">The price as the store writes it for this player.</param>
/// <param name="TransactionId">The number of the payment, once there is one.</param>
/// <param name="Receipt">The proof of the payment.</param>
/// <param name="IsLate">Whether the payment is known to belong to an earlier purchase than the one under way.</param>
/// <param name="Currency">The code of the currency in which the player pays, such as EUR.</param>
public sealed record StoreProduct(
    string Id,
    string LocalizedPrice,
    string TransactionId = "",
    string Receipt = "",
    bool IsLate = false,
    string Currency = ""
);
