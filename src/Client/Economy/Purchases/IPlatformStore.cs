namespace Kestrune.Client.Economy;

/// <summary>
/// The store that comes with the platform and takes the money. It keeps a paid purchase until it is confirmed: if that
/// doesn't happen, it delivers the purchase again after the next start.
/// </summary>
public interface IPlatformStore
{
    /// <summary>The player is looking at a window of the store.</summary>
    bool IsAsking { get; }

    /// <summary>Resolves when these products can be bought.</summary>
    IPromise Initialize(IReadOnlyCollection<ProductDefinition> products, IPlatformStoreListener listener);

    IPromise FetchAdditionalProducts(IReadOnlyCollection<ProductDefinition> products);

    /// <summary>Null when the store doesn't sell it.</summary>
    StoreProduct? Find(string productId);

    /// <summary>Asks the player for the money. The listener hears how it ends.</summary>
    void InitiatePurchase(StoreProduct product);

    /// <summary>The player has what he paid for.</summary>
    void ConfirmPendingPurchase(StoreProduct product);
}

/// <summary>Hears of purchases, also of those that were begun before the program started.</summary>
public interface IPlatformStoreListener
{
    /// <summary>It is paid, and has yet to be confirmed.</summary>
    void ProcessPurchase(StoreProduct product);

    /// <summary>It will be paid later.</summary>
    void OnPurchaseDeferred(StoreProduct product);

    void OnPurchaseFailed(StoreProduct product, PurchaseFailureReason reason);
}

/// <param name="Id">The name of the product at the store.</param>
/// <param name="Price">In dollars.</param>
/// <param name="PackageId">The package that it stands for.</param>
public sealed record ProductDefinition(string Id, string Price, string PackageId);

/// <param name="Id">The name of the product at the store.</param>
/// <param name="LocalizedPrice">The price as the store writes it for this player.</param>
/// <param name="TransactionId">The number of the payment, once there is one.</param>
/// <param name="Receipt">The proof of the payment.</param>
public sealed record StoreProduct(string Id, string LocalizedPrice, string TransactionId = "", string Receipt = "");
