/*
 * Runs purchases against a local scripted server and checks what the store makes of the answers.
 * The constructor points the purchase address at _server, whose prepared answer succeeds but names
 * invoice 0; two tests then redirect purchases to a second server through the PurchaseUrl setting.
 * Requests use real connections, so the tests wait with RunUntilReal.
 */
namespace Kestrune.Client.Tests.Economy;

/// <summary>Invoices and purchases at a server with prepared answers.</summary>
public sealed class InvoiceTests : IDisposable
{
    /// <summary>
    /// The status is a success, but the invoice number 0 means that there is no invoice.
    /// </summary>
    private readonly ScriptedServer _server = new ScriptedServer().Answer(
        200,
        """{ "createPurchaseInvoice": { "sts": "S", "iId": 0 } }"""
    );

    private readonly ClientStage _client;

    /// <summary>
    /// The client is built here because a field initializer can't read another instance field such
    /// as _server.
    /// </summary>
    public InvoiceTests() =>
        _client = new(settings: new() { urls = new() { prod = new() { purchaseValidation = _server.Address } } });

    public void Dispose()
    {
        _client.Dispose();
        _server.Dispose();
    }

    /// <summary>Nothing was paid, so the purchase ends as if the player had cancelled it.</summary>
    [Fact]
    public void Without_an_invoice_the_purchase_ends_silently()
    {
        var isGivenUp = false;
        Bg.C.store.OnPurchaseCancelled += () => isGivenUp = true;
        Bg.C.store.BuyPackage(3, "coins-1", default, PurchaseMethod.DirectInternal);
        // Waiting for either outcome lets an unwanted popup fail the assert at once.
        _client.Stage.RunUntilReal(() => isGivenUp || Bg.C.popups.activePopup != null);
        Assert.Equal((true, null), (isGivenUp, Bg.C.popups.activePopup));
    }

    [Fact]
    public void The_server_may_name_another_address_for_invoices()
    {
        using var other = new ScriptedServer();
        // This setting goes before the address given to the constructor, so _server must see no
        // request.
        LocalDataController.Instance!.SetSettings(new() { ["PurchaseUrl"] = other.Address });
        Bg.C.store.BuyPackage(3, "coins-1", default, PurchaseMethod.DirectInternal);
        _client.Stage.RunUntilReal(() => other.Requests.Count > 0);
        Assert.Empty(_server.Requests);
    }

    [Fact]
    public void What_a_purchase_changes_is_taken_though_it_brings_no_new_messages()
    {
        // The ims part has events but no iZMp. Event 5 must be taken over even so.
        using var other = new ScriptedServer().Answer(
            200,
            """{ "purchase": { "sts": "S", "cBe": 1500, "rGs": [], "ims": { "evs": { "5": { "des": [] } } } } }"""
        );
        LocalDataController.Instance!.SetSettings(new() { ["PurchaseUrl"] = other.Address });
        var purchase = Bg.C.store.bgCommManager.ValidatePurchase(new(0, "coins-1", "T-7", 1));
        _client.Stage.RunUntilReal(() => purchase.State != PromiseState.Pending);
        Assert.True(Bg.C.ims.imsHandler.HasEvent("5"));
    }
}
