namespace Kestrune.Client.Economy;

/// <summary>
/// Buys packages in the platform's store, and has the server check each payment. A purchase that wasn't delivered before the
/// program ended is delivered after the next start.
/// </summary>
public sealed class PurchaseController
{
    private const int PriceParts = 3;

    private readonly Dictionary<string, string> m_externalPackageIds = [];
    private readonly Dictionary<string, string> m_externalPackages = [];
    private readonly Purchaser m_purchaser;
    private readonly CommManager m_purchaseServer;
    private readonly Func<PurchaseRequest?> _findAwaited;
    private readonly PurchaseNotes _notes = new();

    /// <param name="store">The platform's store, which takes the money.</param>
    /// <param name="purchaseServer">The server that checks the payments.</param>
    /// <param name="findAwaited">Finds the purchase for which the player waits; null when there is none.</param>
    public PurchaseController(IPlatformStore store, CommManager purchaseServer, Func<PurchaseRequest?> findAwaited)
    {
        (m_purchaseServer, _findAwaited) = (purchaseServer, findAwaited);
        m_purchaser = new Purchaser(store, Deliver, OnPurchaseFailed);
    }

    /// <summary>Called when a purchase has ended, or when its goods will only come later.</summary>
    public Action<PurchaseOutcome>? OnPurchaseCompletedCallback { get; set; }

    /// <summary>Whether the player is looking at a window of the platform's store.</summary>
    public bool IsAsking => m_purchaser.IsAsking;

    public void InitPurchaser() => m_purchaser.InitPurchaser(GenerateProductDefinitions()).Done();

    /// <summary>Tells the platform's store of products that it doesn't know yet.</summary>
    public void UpdatePurchaser() => m_purchaser.UpdatePurchaser(GenerateProductDefinitions());

    public void MakePurchase(PurchaseRequest purchase)
    {
        var (packageId, invoiceId) = (purchase.PackageId, purchase.InvoiceId);
        if (!m_externalPackageIds.TryGetValue(packageId, out var productId))
        {
            Bg.ReportError($"Package id {packageId} does not exists in external packages map!");
            Complete(PurchaseOutcome.Failure(packageId, PurchaseFailureReason.ProductUnavailable));
            return;
        }
        Bg.Report(
            $"Saving purchase data for restoration: package id - {packageId}, external package id - {productId}, invoice id - {invoiceId}"
        );
        _notes.Write(productId, new PurchaseNotes.Note(packageId, invoiceId));
        m_purchaser.PurchaseProduct(productId).Done();
    }

    /// <summary>Asks the platform's store again for a package's product.</summary>
    /// <returns>Whether the package is known and the store was asked.</returns>
    public bool RefreshProduct(string packageId) =>
        m_externalPackageIds.TryGetValue(packageId, out var productId) && m_purchaser.RefreshProduct(productId);

    /// <summary>The price of a package as the player reads it.</summary>
    public string GetLocalizedPrice(string priceUsd, string packageId) =>
        Bg.M.player.useLocalPrices
        && m_externalPackageIds.TryGetValue(packageId, out var productId)
        && m_purchaser.GetLocalizedPrice(productId) is { Length: > 0 } price
            ? string.Concat(price.Where(c => !char.IsControl(c) && c is not ('\u200E' or '\u200F')))
            : $"${priceUsd}";

    /// <summary>
    /// The price of a package in dollars; null when neither the store page nor the name of the product tells it.
    /// </summary>
    public string? GetPrice(string packageId) =>
        Bg.M.cashier.Cashier_packages.Find(package => package.Id == packageId)?.Price
        ?? ExtractPriceFromExternalId(m_externalPackageIds.GetValueOrDefault(packageId, ""));

    /// <summary>Adds a package that is listed neither on the store page nor in a message.</summary>
    public void AddExternalPackage(string key, string external) => m_externalPackages[key] = external;

    public bool ExternalPackageExists(string key, string external) =>
        m_externalPackages.GetValueOrDefault(key) == external;

    /// <summary>Reads the price from a product's name such as "4.99_usd_piggy"; null for names without a price.</summary>
    public static string? ExtractPriceFromExternalId(string externalId) =>
        externalId.Split('_') is { Length: PriceParts } parts ? parts[0] : null;

    private List<ProductDefinition> GenerateProductDefinitions()
    {
        var products = new Dictionary<string, ProductDefinition>();
        foreach (var package in Bg.M.cashier.Cashier_packages)
            Add(package.Id, package.External_id, package.Price);
        foreach (var (packageId, externalId) in Bg.C.ims.imsHandler.PackageIds.Concat(m_externalPackages))
            if (ExtractPriceFromExternalId(externalId) is { } price)
                Add(packageId, externalId, price);
            else
                Bg.ReportError($"Cannot extract price from external id: {externalId}");
        return [.. products.Values];

        void Add(string packageId, string productId, string price)
        {
            m_externalPackageIds[packageId] = productId;
            products[productId] = new ProductDefinition(productId, price, packageId);
        }
    }

    /// <summary>Has a payment checked by the server, and confirms it when the goods are handed over.</summary>
    private async IPromise Deliver(StoreProduct product)
    {
        if (Recall(product) is not { } note)
        {
            Bg.ReportError($"Cannot restore purchase with external id {product.Id}");
            return;
        }
        _notes.Write(product.TransactionId, note);
        var purchase = product.IsLate ? null : FindAwaited(product.Id);
        var receipt = new Receipt(
            purchase?.EventId ?? 0,
            note.PackageId,
            product.TransactionId,
            note.InvoiceId,
            product.Receipt,
            purchase?.TrackingData ?? default,
            IsRecovery: purchase == null
        );
        Bg.C.tracker.TrackFirebaseAnalyticsEvent("Purchase_receipt", new Dictionary<string, string>());
        PurchaseResult result;
        try
        {
            result = await m_purchaseServer.ValidatePurchase(receipt);
        }
        catch (Exception error)
        {
            Bg.ReportError($"Cannot complete purchasing.\n{error.Message}");
            Complete(
                PurchaseOutcome.Undelivered(product.Id, error, DeliverLater, receipt.IsRecovery) with
                {
                    TransactionId = product.TransactionId,
                }
            );
            return;
        }
        Confirm(product);
        Complete(new PurchaseOutcome(product.Id, result, IsRecovery: receipt.IsRecovery));
        UpdatePurchaser();

        IPromise<PurchaseResult> DeliverLater() =>
            m_purchaseServer
                .ValidateLater(receipt)
                .Then(late =>
                {
                    Confirm(product);
                    return late;
                });
    }

    /// <summary>The purchase of a product for which the player waits; null when there is none.</summary>
    private PurchaseRequest? FindAwaited(string productId) =>
        _findAwaited() is { isExternal: false } purchase
        && m_externalPackageIds.GetValueOrDefault(purchase.PackageId) == productId
            ? purchase
            : null;

    private void Confirm(StoreProduct product)
    {
        m_purchaser.ConfirmPurchase(product);
        _notes.Delete(product.TransactionId);
    }

    /// <summary>
    /// Finds the package and the invoice of a paid product, also when the purchase is from an earlier run. Null when the package
    /// isn't known.
    /// </summary>
    private PurchaseNotes.Note? Recall(StoreProduct product)
    {
        var note = _notes.Read(product.TransactionId) ?? _notes.Read(product.Id);
        var packageId = note?.PackageId ?? m_externalPackageIds.FirstOrDefault(pair => pair.Value == product.Id).Key;
        Bg.Report($"Product internal id: {packageId}, invoice id: {note?.InvoiceId ?? 0}");
        return packageId == null ? null : note ?? new(packageId, 0);
    }

    private void OnPurchaseFailed(string productId, PurchaseFailureReason? reason) =>
        Complete(new PurchaseOutcome(productId, null, reason, IsLate: reason == null));

    private void Complete(PurchaseOutcome outcome) => OnPurchaseCompletedCallback?.Invoke(outcome);
}
