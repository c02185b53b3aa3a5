using Kestrune.Client.Comms;

namespace Kestrune.Client.Tests.Economy;

/// <summary>Payments that succeed, while the server doesn't deliver the goods.</summary>
public sealed class PaymentCheckTests : IDisposable
{
    private readonly ClientStage _client = new();
    private PurchaseRequest? _awaited;

    public void Dispose() => _client.Dispose();

    /// <summary>A player who is wrongly told that a payment has failed would pay a second time.</summary>
    /// <param name="number">The server's error number; null without an answer.</param>
    [Theory]
    [InlineData(12, PurchaseFailureReason.SignatureInvalid)]
    [InlineData(2, null)] // the server has failed, for example because its disk is full
    [InlineData(null, null)]
    public void Only_what_the_server_refuses_has_failed(int? number, PurchaseFailureReason? reason)
    {
        // Without a number the exception carries no details at all, as when no answer has come.
        var error = new RestException("purchase", "", number == null ? null : new() { ["eNr"] = number });
        var server = new Node("server", _client.Stage.Root).Add(new Server(error));
        PurchaseOutcome? outcome = null;
        var purchases = new PurchaseController(new Store(), server, () => _awaited)
        {
            OnPurchaseCompletedCallback = ended => outcome = ended,
        };
        purchases.AddExternalPackage("gems", "2_USD_gems");
        purchases.InitPurchaser();
        Buy(purchases, "gems", 1);

        Assert.True(_client.Stage.RunUntil(() => outcome != null));
        // Just a refusal, such as number 12, gives a reason to fail. For 2 or no number the reason
        // is null and the outcome is late, meaning that the payment stays open.
        Assert.Equal((null, reason, reason == null), (outcome!.Result, outcome.FailReason, outcome.IsLate));
        Assert.Equal("T-7", outcome.TransactionId);
    }

    /// <summary>Packages of the same price are the same product for the platform's store.</summary>
    [Fact]
    public void A_payment_that_comes_again_is_for_the_package_for_which_it_was_made()
    {
        var server = new Node("server", _client.Stage.Root).Add(new Server(new RestException("purchase", "no answer")));
        var store = new Store();
        var purchases = Begin("small");
        // The purchase of the large package starts but is never paid. It is the latest one for the
        // shared product, so the payment that comes again could easily be taken for it.
        store.IsPaid = false;
        Buy(purchases, "large", 2);
        store.IsPaid = true;
        Begin("");
        // The unpaid purchase never reaches the server. The repeated payment comes with package
        // "small" and invoice 1 as before, now marked as a recovery.
        Assert.Equal([("small", 1, false), ("small", 1, true)], server.Asked);

        PurchaseController Begin(string package)
        {
            var purchases = new PurchaseController(store, server, () => _awaited);
            purchases.AddExternalPackage("large", "2_USD_gems");
            purchases.AddExternalPackage("small", "2_USD_gems");
            purchases.InitPurchaser();
            // A new controller starts with no purchase awaited, as after a restart, so it can't
            // take the package from there.
            _awaited = null;
            if (package != "")
                Buy(purchases, package, 1);
            else
                store.InitiatePurchase(store.Find("2_USD_gems"));
            _client.Run(0.1);
            return purchases;
        }
    }

    private void Buy(PurchaseController purchases, string package, long invoice)
    {
        // Set before MakePurchase, because the store pays within that call and the controller may
        // ask for the awaited purchase at once.
        _awaited = new(PurchaseMethod.DirectInternal, 0, package, default, "2") { InvoiceId = invoice };
        purchases.MakePurchase(_awaited);
    }

    private sealed class Server(Exception error) : CommManager
    {
        public List<(string Package, long Invoice, bool IsLate)> Asked { get; } = [];

        public override IPromise<PurchaseResult> ValidatePurchase(Receipt receipt)
        {
            Asked.Add((receipt.PackageId, receipt.InvoiceId, receipt.IsRecovery));
            // Every receipt is rejected, so no payment is ever completed and the same one can come
            // again.
            return Promise.Rejected<PurchaseResult>(error);
        }
    }

    /// <summary>A store in which a payment succeeds at once, or never ends.</summary>
    private sealed class Store : IPlatformStore
    {
        private IPlatformStoreListener _listener = null!;

        public bool IsPaid { get; set; } = true;

        public bool IsAsking => false;

        public IPromise Initialize(IReadOnlyCollection<ProductDefinition> products, IPlatformStoreListener listener)
        {
            _listener = listener;
            return Promise.Resolved();
        }

        public IPromise FetchAdditionalProducts(IReadOnlyCollection<ProductDefinition> products) => Promise.Resolved();

        /// <summary>
        /// All products share one transaction, so a payment reported twice looks like the same
        /// payment.
        /// </summary>
        public StoreProduct Find(string productId) => new(productId, "$2", "T-7");

        public void InitiatePurchase(StoreProduct product)
        {
            if (IsPaid)
                _listener.ProcessPurchase(product);
        }

        /// <summary>
        /// Confirming would tell the store that the payment is finished, and it would not come
        /// again. As no goods were delivered, any call is an error.
        /// </summary>
        public void ConfirmPendingPurchase(StoreProduct product) => Assert.Fail("the player has nothing yet");
    }
}
