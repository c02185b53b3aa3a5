using Kestrune.Client.Comms;

namespace Kestrune.Client.Tests.Economy;

/// <summary>Payments that succeed, while the server doesn't deliver the goods.</summary>
public sealed class PaymentCheckTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    /// <summary>A player who is wrongly told that a payment has failed would pay a second time.</summary>
    [Theory]
    [InlineData(true, PurchaseFailureReason.SignatureInvalid)]
    [InlineData(false, null)]
    public void Only_what_the_server_refuses_has_failed(bool hasAnswered, PurchaseFailureReason? reason)
    {
        var error = new RestException("purchase", "", hasAnswered ? [] : null);
        var server = new Node("server", _client.Stage.Root).Add(new Server(error));
        PurchaseOutcome? outcome = null;
        var purchases = new PurchaseController(new Store(), server)
        {
            OnPurchaseCompletedCallback = ended => outcome = ended,
        };
        purchases.AddExternalPackage("gems", "2_USD_gems");
        purchases.InitPurchaser();
        purchases.MakePurchase(0, "gems", default, 1);

        Assert.True(_client.Stage.RunUntil(() => outcome != null));
        Assert.Equal((null, reason, !hasAnswered), (outcome!.Result, outcome.FailReason, outcome.IsLate));
        Assert.Equal("T-7", outcome.TransactionId);
    }

    private sealed class Server(Exception error) : CommManager
    {
        public override IPromise<PurchaseResult> ValidatePurchase(Receipt receipt) =>
            Promise.Rejected<PurchaseResult>(error);
    }

    /// <summary>A store in which every payment succeeds at once.</summary>
    private sealed class Store : IPlatformStore
    {
        private IPlatformStoreListener _listener = null!;

        public bool IsAsking => false;

        public IPromise Initialize(IReadOnlyCollection<ProductDefinition> products, IPlatformStoreListener listener)
        {
            _listener = listener;
            return Promise.Resolved();
        }

        public IPromise FetchAdditionalProducts(IReadOnlyCollection<ProductDefinition> products) => Promise.Resolved();

        public StoreProduct Find(string productId) => new(productId, "$2", "T-7");

        public void InitiatePurchase(StoreProduct product) => _listener.ProcessPurchase(product);

        public void ConfirmPendingPurchase(StoreProduct product) => Assert.Fail("the player has nothing yet");
    }
}
