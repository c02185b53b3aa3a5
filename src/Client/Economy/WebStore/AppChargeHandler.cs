using System.Text.Json.Nodes;

namespace Kestrune.Client.Economy;

/// <summary>Opens checkouts in the player's browser, and waits in the game until the player has paid or given up.</summary>
public sealed class AppChargeHandler(TestPayments payments)
{
    private const float AskInterval = 1;

    /// <summary>The email address that stands in for a missing one.</summary>
    private const string NoEmail = "player@example.com";

    /// <summary>
    /// Opens a checkout without an invoice from the game's server, so that developers can test the checkout alone.
    /// </summary>
    /// <param name="price">The price in dollars.</param>
    /// <param name="email">The player's address; may be empty.</param>
    /// <param name="isProduction">Whether to pay real money; otherwise the sandbox is used.</param>
    /// <returns>The number of the order.</returns>
    public async IPromise<string> Purchase(string price, string email, bool isProduction)
    {
        try
        {
            var environments = Bg.initParams.initParamsAsset.appCharge;
            var settings = isProduction ? environments.production : environments.sandbox;
            Bg.Report($"AppChargeController Purchase isProduction:{isProduction} sessionUrl:{settings}");
            return await OpenCheckout(await OpenSession(settings, Describe(price, email).ToJsonString()));
        }
        catch (Exception error)
        {
            Bg.ReportError($"AppChargeController Purchase error:{error.Message}");
            throw;
        }
    }

    private static JsonObject Describe(string price, string email) =>
        new()
        {
            ["customer"] = new JsonObject
            {
                ["id"] = $"{Bg.M.player.user_id}",
                ["email"] = email == "" ? NoEmail : email,
            },
            ["priceDetails"] = new JsonObject { ["price"] = price, ["currency"] = "usd" },
            ["offer"] = new JsonObject
            {
                ["name"] = "Coins Shop",
                ["sku"] = "CoinsShop",
                ["assetUrl"] = "",
                ["description"] = "Coin Pack Bundle",
            },
            ["items"] = new JsonArray(),
        };

    private static IPromise<CheckoutResponse> OpenSession(AppChargeSettings settings, string jsonBody)
    {
        var headers = new Dictionary<string, string>
        {
            ["Accept"] = "application/json",
            ["x-publisher-token"] = settings.publisherToken,
        };
        return PostTools
            .PostJson(settings.sessionUrl, jsonBody, headers)
            .Then(text => JsonNode.Parse(text)!.AsObject())
            .Then(reply => new CheckoutResponse(
                reply.Text("checkoutSessionToken"),
                reply.Text("url"),
                reply.Text("purchaseId")
            ));
    }

    /// <returns>The number of the order; rejected with an <see cref="AppChargeException"/> when nothing was paid.</returns>
    public async IPromise<string> OpenCheckout(CheckoutResponse session)
    {
        Bg.Report($"AppChargeController Purchase Phase start with CheckoutResponse:{session}");
        Bg.V.preloader.Hide();
        var popup = CheckoutPopup.Create(() => Browser.Open(session.url));
        var given = popup.Ask();
        try
        {
            while (true)
            {
                var hasGivenUp = given.State != PromiseState.Pending;
                switch (await Follow(session.purchaseId, hasGivenUp))
                {
                    case TestPayments.Paid:
                        return session.purchaseId;
                    case TestPayments.Declined:
                        throw new AppChargeException(AppChargeException.Declined, "the payment was declined");
                    case TestPayments.Cancelled:
                        throw new AppChargeException(AppChargeException.Left, "the player has left the checkout");
                }
                if (hasGivenUp)
                    throw new AppChargeException(AppChargeException.Left, "the player doesn't wait for the checkout");
                await Promise.Race(Promise.Delay(AskInterval), given);
            }
        }
        finally
        {
            popup.DestroyPopup();
            Bg.V.preloader.Show(Preloader.DisplayConfig.Waiting);
        }
    }

    /// <summary>
    /// Asks for the state of a payment, or cancels it if the player has given up. While the server can't be reached, the
    /// payment counts as open.
    /// </summary>
    private IPromise<string> Follow(string purchaseId, bool hasGivenUp) =>
        payments.Choose(purchaseId, hasGivenUp ? TestPayments.Cancelled : "").Catch<string>(_ => TestPayments.Open);
}
