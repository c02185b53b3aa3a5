namespace Kestrune.Client.Economy;

/// <summary>Prepares the platform's store, starts purchases in it, and passes on the paid products one after another.</summary>
/// <param name="store">The platform's store.</param>
/// <param name="deliver">Called with each paid product, one at a time.</param>
/// <param name="onFailed">
/// Called with the product's name and the reason when a purchase ended without a payment; the reason is null when the player
/// will pay later.
/// </param>
public sealed class Purchaser(
    IPlatformStore store,
    Func<StoreProduct, IPromise> deliver,
    Action<string, PurchaseFailureReason?> onFailed
) : IPlatformStoreListener
{
    private const float RETRY_DELAY_IF_NOT_INITIALIZED = 2;
    private const int MAX_RETRY_IF_NOT_INITIALIZED = 5;
    private const int MaxInitializations = 4;

    private readonly Dictionary<string, ProductDefinition> m_products = [];
    private readonly Queue<StoreProduct> _deliveries = [];
    private bool _isInitialized;
    private bool m_handlingPurchases;

    public bool IsAsking => store.IsAsking;

    /// <summary>Gets the platform's store ready, in several attempts if need be.</summary>
    public async IPromise InitPurchaser(IReadOnlyCollection<ProductDefinition> products)
    {
        Remember(products);
        for (var attempt = 1; !_isInitialized; attempt++)
            try
            {
                Log($"Purchaser initializing with {m_products.Count} products...");
                await store.Initialize([.. m_products.Values], this);
                _isInitialized = true;
                Log("Purchaser initialized successfully");
            }
            catch (Exception error) when (attempt < MaxInitializations)
            {
                LogError($"Purchaser initialization failed. Error: {error.Message}");
                await Promise.Delay(RETRY_DELAY_IF_NOT_INITIALIZED);
            }
            catch (Exception error)
            {
                LogError($"Purchaser cannot initialize. Purchasing will be unavailable. Error: {error.Message}");
                return;
            }
        // Some products may have been added while the store was getting ready.
        await FetchNew(m_products.Values.Where(product => store.Find(product.Id) == null));
    }

    public void UpdatePurchaser(IReadOnlyCollection<ProductDefinition> products)
    {
        var added = Remember(products);
        if (_isInitialized)
            FetchNew(added).Done();
    }

    /// <summary>Starts a purchase. A store that isn't ready yet gets a few more seconds.</summary>
    public async IPromise PurchaseProduct(string productId)
    {
        for (var attempt = 1; ; attempt++)
        {
            Log($"Purchaser: Purchase of {productId} started. Try num {attempt}");
            if (_isInitialized && store.Find(productId) is { } product)
            {
                Log(
                    $"Purchaser: Product {productId} found, initiating purchase... price:{product.LocalizedPrice} {product.Currency}"
                );
                store.InitiatePurchase(product);
                return;
            }
            var reason = _isInitialized
                ? PurchaseFailureReason.ProductUnavailable
                : PurchaseFailureReason.PurchasingUnavailable;
            Log($"Purchaser: Purchase product {productId} failed. Product is not available, reason: {reason}");
            if (attempt == MAX_RETRY_IF_NOT_INITIALIZED)
            {
                onFailed(productId, reason);
                return;
            }
            await Promise.Delay(RETRY_DELAY_IF_NOT_INITIALIZED);
        }
    }

    /// <summary>Asks the store again for a product, in case a purchase of it has got lost.</summary>
    /// <returns>Whether the product is known and the store was asked.</returns>
    public bool RefreshProduct(string productId)
    {
        if (!_isInitialized || !m_products.TryGetValue(productId, out var product))
            return false;
        FetchNew([product]).Done();
        return true;
    }

    public string? GetLocalizedPrice(string productId) => store.Find(productId)?.LocalizedPrice;

    public void ConfirmPurchase(StoreProduct product)
    {
        store.ConfirmPendingPurchase(product);
        Log($"Purchase confirmed for product: {product.Id}");
    }

    public void ProcessPurchase(StoreProduct product)
    {
        Log($"Purchaser: Purchase successful for product for {product.Id}");
        _deliveries.Enqueue(product);
        if (!m_handlingPurchases)
            Deliver().Done();
    }

    public void OnPurchaseDeferred(StoreProduct product) => onFailed(product.Id, null);

    public void OnPurchaseFailed(StoreProduct product, PurchaseFailureReason reason)
    {
        Log($"Purchaser: Purchase failed for {product.Id}. Reason: {reason}");
        onFailed(product.Id, reason);
    }

    private async IPromise Deliver()
    {
        m_handlingPurchases = true;
        try
        {
            while (_deliveries.TryDequeue(out var product))
                try
                {
                    await deliver(product);
                }
                catch (Exception error)
                {
                    // An error mustn't keep back the products behind this one, which are paid, too.
                    Bg.HandleError($"{product.Id} was paid, but not shown", error);
                }
        }
        finally
        {
            m_handlingPurchases = false;
        }
    }

    private List<ProductDefinition> Remember(IEnumerable<ProductDefinition> products) =>
        [.. products.Where(product => m_products.TryAdd(product.Id, product))];

    private async IPromise FetchNew(IEnumerable<ProductDefinition> products)
    {
        ProductDefinition[] added = [.. products];
        if (added.Length == 0)
            return;
        Log($"Purchaser updating with {added.Length} additional products...");
        try
        {
            await store.FetchAdditionalProducts(added);
            Log("Purchaser: Additional products fetched successfully");
        }
        catch (Exception error)
        {
            LogError($"Purchaser product refresh failed. Error: {error.Message}");
        }
    }

    private static void Log(string line) => LoggerController.Instance?.Log(Module.IAP, line);

    private static void LogError(string line) => LoggerController.Instance?.LogError(Module.IAP, line);
}
