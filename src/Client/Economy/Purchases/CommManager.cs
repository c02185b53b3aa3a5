using System.Text.Json.Nodes;

namespace Kestrune.Client.Economy;

/// <summary>Opens invoices for purchases, and has the payments validated.</summary>
public abstract class CommManager : Component
{
    private const float AskInterval = 5;

    /// <summary>The server's error number for an unknown player, for instance after the server has restarted.</summary>
    private const int NotLoggedIn = 10;

    /// <summary>The server's error number for a failure of its own, such as a full disk.</summary>
    private const int Failed = 2;

    protected RestClient m_client { get; private set; } = null!;

    /// <returns>The number of the invoice.</returns>
    public IPromise<long> GetInvoice(
        string packageId,
        int purchaseMethodId,
        PurchaseTrackingData trackingData,
        IMSActionValue? actionValue
    ) =>
        SendRequest(
                "createPurchaseInvoice",
                new()
                {
                    ["pId"] = packageId,
                    ["mDa"] = trackingData.imsMetaData,
                    ["aVe"] = Write(actionValue),
                    ["pMd"] = purchaseMethodId,
                }
            )
            .Then(reply => reply.Long("iId"));

    /// <summary>Tells the server that an invoice hasn't led to a purchase, or not yet. Nothing depends on the answer.</summary>
    /// <param name="invoiceId">The number of the invoice.</param>
    /// <param name="eventType">"C" when the player gave up the purchase, otherwise "F".</param>
    /// <param name="sts">The number of the reason; 9 for none.</param>
    /// <param name="msg">The name of the reason.</param>
    /// <param name="transId">The number of the payment, if anything was paid.</param>
    public void UpdateInvoice(long invoiceId, string eventType, string sts, string msg, string transId) =>
        SendRequest(
                "updatePurchaseInvoice",
                new()
                {
                    ["iId"] = invoiceId,
                    ["eId"] = eventType,
                    ["sts"] = sts,
                    ["msg"] = msg,
                    ["tId"] = transId,
                }
            )
            .DoneQuietly();

    /// <summary>
    /// Has the server check a payment and hand over the goods. A repeated request doesn't add them to the account again.
    /// </summary>
    public virtual IPromise<PurchaseResult> ValidatePurchase(Receipt receipt) =>
        SendRequest(
                "purchase",
                new()
                {
                    ["eId"] = receipt.EventId,
                    ["pId"] = receipt.PackageId,
                    ["tId"] = receipt.TransactionId,
                    ["exa"] = receipt.ExtraData,
                    ["iId"] = receipt.InvoiceId,
                    ["mDa"] = receipt.TrackingData.imsMetaData,
                    ["oMd"] = receipt.TrackingData.imsOriginMetaData,
                    ["cMd"] = receipt.TrackingData.clientMetaData,
                    ["aVe"] = Write(receipt.TrackingData.imsActionValue),
                    ["eDa"] = new JsonObject { ["pIx"] = receipt.TrackingData.popupIndex },
                },
                receipt.IsRecovery ? new Dictionary<string, string> { ["recovery"] = "1" } : null
            )
            .Then(OnPurchaseResponse);

    /// <summary>
    /// Has a payment checked again and again until the server accepts or refuses it: the goods may have been handed over
    /// already, and only the answers got lost.
    /// </summary>
    public async IPromise<PurchaseResult> ValidateLater(Receipt receipt)
    {
        while (true)
        {
            await Promise.Delay(AskInterval);
            try
            {
                return await ValidatePurchase(receipt with { IsRecovery = true });
            }
            catch (RestException error) when (IsUndecided(error)) { }
        }
    }

    /// <summary>
    /// Whether the server has to be asked about a payment again, since it gave no usable answer, has failed or didn't know the
    /// player.
    /// </summary>
    public static bool IsUndecided(Exception error) =>
        error is not RestException { Reply: { } reply } || reply.Int("eNr") is NotLoggedIn or Failed;

    /// <summary>Sends a signed command to the server.</summary>
    public IPromise<JsonObject> SendRequest(
        string command,
        JsonObject requestData,
        IReadOnlyDictionary<string, string>? urlParams = null
    ) => m_client.SendRequest(command, requestData, signRequest: true, urlParams: urlParams);

    protected override void OnCreate()
    {
        m_client = Node.Add<RestClient>();
        m_client.baseUrl = Bg.M.comms.url.purchaseValidation;
        m_client.prodUrlConfigKey = "PurchaseUrl";
        m_client.Login_token = Bg.M.player.token;
        Bg.M.player.onLoginTokenChange += tokens => m_client.Login_token = tokens.Item1;
    }

    protected static JsonObject? Write(IMSActionValue? value) =>
        value == null ? null : IMSModelParser.SerializeActionValue(value);

    /// <summary>
    /// Reads the reply to a payment. The player gets the goods even if the messages in the reply can't be read.
    /// </summary>
    private static PurchaseResult OnPurchaseResponse(JsonObject reply)
    {
        try
        {
            if (reply.ContainsKey("ims"))
            {
                // The reply may bring only plans and events, but the parser expects messages, too.
                (reply["ims"] as JsonObject)?.TryAdd("iZMp", new JsonObject());
                Bg.C.ims.ParseImsResponse(reply);
            }
        }
        catch (Exception error)
        {
            Bg.HandleError("the messages after a purchase can't be read", error);
        }
        return new PurchaseResult(
            reply.Long("cBe"),
            QuillmarGoodsJsonParser.ParseGoodsList(reply.Array("rGs")),
            Bg.M.cashier,
            reply.Text("tPt") == "1",
            reply.Int("rIx"),
            reply.Text("kGs") == "1"
        );
    }
}
