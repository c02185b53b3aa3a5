using System.Text.Json.Nodes;

namespace Kestrune.Client.Economy;

/// <summary>The way to the server that validates purchases, and to its web store.</summary>
public sealed class BgCommManager : CommManager
{
    /// <summary>Asks for what was bought on the web. It is repeated until it is answered, or another login tells everything.</summary>
    private (string Login, Guid Id) _webRequest;

    /// <summary>The payment that is being checked.</summary>
    public Receipt? pendingPurchase { get; private set; }

    public bool IsRecoveringPurchase => pendingPurchase is { IsRecovery: true };

    /// <summary>A check that fails because the connection is gone is made again as soon as the player is back.</summary>
    public override async IPromise<PurchaseResult> ValidatePurchase(Receipt receipt)
    {
        pendingPurchase = receipt;
        try
        {
            while (true)
                try
                {
                    var login = Bg.M.player.logins;
                    var result = await base.ValidatePurchase(receipt);
                    if (Bg.M.player.logins == login)
                        return result;
                    // Was he told of it when he came back? The server knows.
                }
                catch (RestException error) when (IsUndecided(error) && !Bg.M.player.userLogedIn)
                {
                    Bg.ReportError($"Purchase Failure while disconnected, waiting for the connection. {receipt}");
                    await LoggedIn();
                    Bg.Report("Resending un processed purchased command");
                }
        }
        finally
        {
            pendingPurchase = null;
        }
    }

    /// <summary>Opens the web checkout of an invoice.</summary>
    public IPromise<CheckoutResponse> ExternalCheckoutSdk(long invoiceId) =>
        SendRequest("externalCheckoutSdk", new() { ["iId"] = invoiceId })
            .Then(reply => new CheckoutResponse(
                Require(reply, "checkoutSessionToken"),
                AddressOf(reply),
                Require(reply, "purchaseId")
            ));

    /// <summary>What the web store gives for the price of a package.</summary>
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

    /// <summary>The offer that the player has put together himself.</summary>
    /// <param name="mDa">Metadata of the message.</param>
    /// <param name="cOs">The options that he has chosen.</param>
    public IPromise<IMSActionValue> GetDiyOffer(string mDa, IEnumerable<int> cOs)
    {
        var request = PlayerData();
        request["mDa"] = mDa;
        request["cOs"] = new JsonArray([.. cOs.Select(option => JsonValue.Create(option))]);
        return SendRequest("getDiyOffer", request).Then(reply => ReadActionValue(reply, isPackageRequired: false));
    }

    /// <summary>An address that lets the player into the web store, once.</summary>
    public IPromise<string> GetExternalStoreOtp() => SendRequest("getExternalStoreOtp", []).Then(AddressOf);

    /// <summary>What the player has bought in the web store since he heard of that last, or came in.</summary>
    public IPromise<QuillmarGoodsList> GetFeatures()
    {
        var (login, logins) = (Bg.M.player.token, Bg.M.player.logins);
        if (_webRequest.Login != login)
            _webRequest = (login, Guid.NewGuid());
        return SendRequest("getFeatures", new() { ["rId"] = $"{_webRequest.Id}" })
            .Then(reply =>
            {
                _webRequest = default;
                return Bg.M.player.logins == logins
                    ? QuillmarGoodsJsonParser.ParseGoodsList(reply.Object("eSSn").Array("rGs"))
                    : new QuillmarGoodsList();
            });
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        m_client.NetworkErrorCallback = (command, responseCode, error) =>
            Bg.ReportError(
                $"RestClient.NetworkErrorCallback. command:{command} responseCode:{responseCode} error:{error}"
            );
    }

    /// <summary>Rejected when the connection won't come back.</summary>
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

    /// <summary>Pages of the same server come without its name.</summary>
    private string AddressOf(JsonObject reply) => new Uri(new Uri(m_client.baseUrl), Require(reply, "url")).AbsoluteUri;

    private static string Require(JsonObject reply, string key) =>
        reply.Text(key) is { Length: > 0 } text ? text : throw new FormatException($"There is no \"{key}\".");
}

/// <summary>What the web store offers instead of a package.</summary>
/// <param name="iMSGoodsList">The goods that come on top.</param>
/// <param name="externalOfferActionValue">What is bought there.</param>
public sealed record ExternalOfferData(QuillmarGoodsList iMSGoodsList, IMSActionValue externalOfferActionValue);

/// <summary>A checkout that waits in the browser.</summary>
public sealed record CheckoutResponse(string checkoutSessionToken, string url, string purchaseId)
{
    /// <summary>All of it lets somebody pay, or says that he has, so it stays out of the log.</summary>
    public override string ToString() => "***";
}
