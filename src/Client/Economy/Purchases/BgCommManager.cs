using System.Text.Json.Nodes;

namespace Kestrune.Client.Economy;

/// <summary>Talks to the server that validates purchases, and to its web store.</summary>
public sealed class BgCommManager : CommManager
{
    /// <summary>The id of the next request for goods that were bought on the web, or of the last one while it is unanswered.</summary>
    private Guid _webRequest = Guid.NewGuid();

    /// <summary>The payment that the server is checking; null when there is none.</summary>
    public Receipt? pendingPurchase { get; private set; }

    public bool IsRecoveringPurchase => pendingPurchase is { IsRecovery: true };

    /// <summary>
    /// Has the server check a payment. If the player is logged out meanwhile, the server is asked again after the next login.
    /// </summary>
    public override async IPromise<PurchaseResult> ValidatePurchase(Receipt receipt)
    {
        pendingPurchase = receipt;
        try
        {
            return await InOneLogin(() => base.ValidatePurchase(receipt));
        }
        finally
        {
            pendingPurchase = null;
        }
    }

    /// <summary>Asks the server for a web checkout in which the player can pay an invoice.</summary>
    public IPromise<CheckoutResponse> ExternalCheckoutSdk(long invoiceId) =>
        SendRequest("externalCheckoutSdk", new() { ["iId"] = invoiceId })
            .Then(reply => new CheckoutResponse(
                Require(reply, "checkoutSessionToken"),
                AddressOf(reply),
                Require(reply, "purchaseId")
            ));

    /// <summary>Asks what the web store gives for the price of a package.</summary>
    public IPromise<ExternalOfferData> GetExternalOffer(string packageId, PurchaseTrackingData purchaseTrackingData)
    {
        var request = PlayerData();
        request["mDa"] = purchaseTrackingData.imsMetaData;
        request["aVe"] = Write(purchaseTrackingData.imsActionValue ?? new IMSActionValue(packageId));
        if (purchaseTrackingData.imsActionValue == null)
            request["pId"] = packageId;
        return SendRequest("getExternalOffer", request)
            .Then(reply => new ExternalOfferData(
                QuillmarGoodsJsonParser.ParseGoodsList(reply.Array("eGLt")),
                ReadActionValue(reply, isPackageRequired: true)
            ));
    }

    /// <summary>Asks for the offer that the player has put together.</summary>
    /// <param name="mDa">The metadata of the message that lets the player choose.</param>
    /// <param name="cOs">The options that the player has chosen.</param>
    public IPromise<IMSActionValue> GetDiyOffer(string mDa, IEnumerable<int> cOs)
    {
        var request = PlayerData();
        request["mDa"] = mDa;
        request["cOs"] = new JsonArray([.. cOs.Select(option => JsonValue.Create(option))]);
        return SendRequest("getDiyOffer", request).Then(reply => ReadActionValue(reply, isPackageRequired: false));
    }

    /// <summary>Asks for an address that lets the player into the web store a single time.</summary>
    public IPromise<string> GetExternalStoreOtp() => SendRequest("getExternalStoreOtp", []).Then(AddressOf);

    /// <summary>
    /// Fetches the goods that the player has paid for in the browser and not received yet. AreKnown: whether the amounts from the
    /// latest login already include them.
    /// </summary>
    public async IPromise<(QuillmarGoodsList Goods, bool AreKnown)> GetFeatures()
    {
        var reply = await InOneLogin(() => SendRequest("getFeatures", new() { ["rId"] = $"{_webRequest}" }));
        _webRequest = Guid.NewGuid();
        return (QuillmarGoodsJsonParser.ParseGoodsList(reply.Object("eSSn").Array("rGs")), reply.Text("kGs") == "1");
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        m_client.NetworkErrorCallback = (command, responseCode, error) =>
            Bg.ReportError(
                $"RestClient.NetworkErrorCallback. command:{command} responseCode:{responseCode} error:{error}"
            );
    }

    /// <summary>
    /// Asks for goods until the answer comes in the same login as the question, since only the server knows whether another login
    /// has already brought the goods. While the player is logged out, the question waits.
    /// </summary>
    private static async IPromise<T> InOneLogin<T>(Func<IPromise<T>> ask)
    {
        while (true)
            try
            {
                var login = Bg.M.player.logins;
                var answer = await ask();
                if (Bg.M.player.logins == login)
                    return answer;
            }
            catch (RestException error) when (IsUndecided(error) && !Bg.M.player.userLogedIn)
            {
                Bg.ReportError($"Purchase Failure while disconnected, waiting for the connection. {error.Message}");
                await LoggedIn();
                Bg.Report("Resending un processed purchased command");
            }
    }

    /// <summary>Waits until the player is logged in again. Rejected when the connection won't come back.</summary>
    private static IPromise LoggedIn() =>
        Promise.Race(
            Promises.ToPromise<(string, string)>(Bg.M.player, nameof(PlayerModel.onLoginTokenChange)).ToPromise(),
            Promises
                .ToPromise(Bg.C.comms, nameof(CommsController.onShutdown))
                .Then(() => throw new RestException("purchase", "the connection is gone"))
        );

    private static JsonObject PlayerData() => new() { ["cBe"] = Bg.M.player.balance, ["lel"] = Bg.M.player.level };

    private static IMSActionValue ReadActionValue(JsonObject reply, bool isPackageRequired)
    {
        var value = reply.Object("aVe");
        if (value.Count == 0 || (isPackageRequired && value.Text("vae") == ""))
            throw new FormatException("no aVe IMSActionValue");
        return new IMSActionValue(value.Text("vae"), value.Text("ePId"), value.Text("eDa"));
    }

    /// <summary>The full address of the page in a reply. The reply may leave out the server's name.</summary>
    private string AddressOf(JsonObject reply) =>
        WebExternalController.InGameLanguage(new Uri(new Uri(m_client.baseUrl), Require(reply, "url")).AbsoluteUri);

    private static string Require(JsonObject reply, string key) =>
        reply.Text(key) is { Length: > 0 } text ? text : throw new FormatException($"There is no \"{key}\".");
}

/// <summary>The web store's alternative to a package.</summary>
/// <param name="iMSGoodsList">The goods that the web store gives on top.</param>
/// <param name="externalOfferActionValue">The package that is bought in the web store.</param>
public sealed record ExternalOfferData(QuillmarGoodsList iMSGoodsList, IMSActionValue externalOfferActionValue);

/// <summary>A checkout that waits for the player in the browser.</summary>
public sealed record CheckoutResponse(string checkoutSessionToken, string url, string purchaseId)
{
    /// <summary>Hides the values: somebody who found them in a log could pay, or claim to have paid.</summary>
    public override string ToString() => "***";
}
