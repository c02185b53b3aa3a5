using System.Text.Json.Nodes;

namespace Kestrune.Client.Economy;

/// <summary>Stands in for the store of the platform, which desktops don't have. It takes no real money, and says so.</summary>
public sealed class TestStore(TestPayments payments) : IPlatformStore
{
    private const float AskInterval = 15;

    private readonly Dictionary<string, ProductDefinition> _products = [];

    /// <summary>The ids of the payments that were delivered to the listener.</summary>
    private readonly HashSet<string> _delivered = [];

    /// <summary>The player's choices how to end payments, by the payments' ids, as long as the server's answer is missing.</summary>
    private readonly Dictionary<string, string> _unconfirmed = [];

    /// <summary>The id of the payment for which the player waits; empty when there is none.</summary>
    private string _awaited = "";
    private IPlatformStoreListener _listener = null!;
    private bool _isWaiting;

    public bool IsAsking { get; private set; }

    public async IPromise Initialize(IReadOnlyCollection<ProductDefinition> products, IPlatformStoreListener listener)
    {
        _listener = listener;
        Bg.M.player.onUserIdChange += OnUserIdChange;
        await FetchAdditionalProducts(products);
        // The store is open even if the server can't say yet which payments are unfinished.
        DeliverUnfinished();
    }

    /// <summary>Looks for payments of the player who has just signed in, since the server names only those of the player who asks.</summary>
    private void OnUserIdChange((long id, long old) change)
    {
        if (change.old > 0)
            WaitForLatePayments();
    }

    public IPromise FetchAdditionalProducts(IReadOnlyCollection<ProductDefinition> products)
    {
        foreach (var product in products)
            _products[product.Id] = product;
        return Promise.Resolved();
    }

    public StoreProduct? Find(string productId) =>
        _products.TryGetValue(productId, out var product)
            ? new StoreProduct(productId, $"${product.Price}", Currency: "USD")
            : null;

    public void InitiatePurchase(StoreProduct product) =>
        Ask(product)
            .Done(
                _ => { },
                error =>
                {
                    Bg.ReportError($"TestStore: {error.Message}");
                    _listener.OnPurchaseFailed(product, PurchaseFailureReason.PurchasingUnavailable);
                }
            );

    /// <summary>Does nothing: the server marked the payment as used when it handed over the goods.</summary>
    public void ConfirmPendingPurchase(StoreProduct product) { }

    private async IPromise<string> Ask(StoreProduct product)
    {
        _awaited = "";
        var id = _awaited = await payments.Begin(product.Id);
        Bg.V.preloader.Hide();
        IsAsking = true;
        var choice = await TestPaymentPopup.Create(product.LocalizedPrice).Ask();
        IsAsking = false;
        Bg.V.preloader.Show(Preloader.DisplayConfig.Waiting);
        var state = await Choose(id, choice);
        switch (state)
        {
            case TestPayments.Paid:
                Deliver(id, product.Id);
                break;
            case TestPayments.Later:
                _awaited = "";
                _listener.OnPurchaseDeferred(product);
                WaitForLatePayments();
                break;
            default:
                _listener.OnPurchaseFailed(
                    product,
                    state == TestPayments.Declined
                        ? PurchaseFailureReason.PaymentDeclined
                        : PurchaseFailureReason.UserCancelled
                );
                break;
        }
        return state;
    }

    /// <summary>
    /// Ends a payment as the player has chosen. If no answer comes, the server may have noted the payment or not. It then counts as
    /// a late one, and the server is told again.
    /// </summary>
    /// <returns>The state of the payment.</returns>
    private async IPromise<string> Choose(string id, string choice)
    {
        try
        {
            return await payments.Choose(id, choice);
        }
        catch (Exception error) when (CommManager.IsUndecided(error))
        {
            Bg.ReportError($"TestStore: {error.Message}");
            _unconfirmed[id] = choice;
            WaitForLatePayments();
            return choice == TestPayments.Paid ? TestPayments.Later : choice;
        }
    }

    private void Deliver(string id, string productId)
    {
        if (!_delivered.Add(id))
            return;
        var proof = new JsonObject { ["orderId"] = id, ["productId"] = productId };
        _listener.ProcessPurchase(new StoreProduct(productId, "", id, proof.ToJsonString(), IsLate: id != _awaited));
    }

    /// <summary>Delivers what the player has paid for. If the server can't be asked, it is asked again later.</summary>
    private void DeliverUnfinished() => FindUnfinished().Catch(_ => WaitForLatePayments()).Done();

    private async IPromise FindUnfinished()
    {
        foreach (var (id, choice) in _unconfirmed.ToArray())
        {
            _unconfirmed.Remove(id);
            await Choose(id, choice);
        }
        var unfinished = await payments.FindUnfinished();
        foreach (var payment in unfinished.Where(payment => payment.State == TestPayments.Paid))
            Deliver(payment.Id, payment.ProductId);
        if (unfinished.Exists(payment => payment.State == TestPayments.Later))
            WaitForLatePayments();
    }

    private void WaitForLatePayments()
    {
        if (_isWaiting)
            return;
        _isWaiting = true;
        Timer.Delay(
            AskInterval,
            () =>
            {
                _isWaiting = false;
                DeliverUnfinished();
            }
        );
    }
}
