/*
 * Translates between the clients' JSON commands and Payments, which holds the state of all
 * payments. In the game, "testPayment" begins a payment, "testPaymentState" ends it and "purchase"
 * hands over the goods. For the browser, "createPurchaseInvoice" comes first,
 * "externalCheckoutSdk" turns the invoice into a payment with a page, and "getFeatures" later
 * collects what was paid for there. The desk itself remembers just the last such collection of
 * each player, so that a repeated request gets the same reply.
 */
using System.Collections.Concurrent;
using System.Text.Json.Nodes;
using Kestrune.LocalServer.Features;

namespace Kestrune.LocalServer;

/// <summary>Answers the commands with which clients prepare and finish a purchase.</summary>
internal sealed class PurchaseDesk(Payments payments, MessagePlan plan, MessageDesk messages)
{
    private const int NotLoggedIn = 10;
    /// <summary>
    /// Also the answer for an unknown package, an invoice that is already paid, and a player with
    /// too many payments whose goods weren't handed over.
    /// </summary>
    private const int NotForSale = 11;
    private const int NotPaid = 12;

    /// <summary>
    /// The tokens of the payments in the browser whose goods each player received last, with the id of the request. A client that
    /// got no reply repeats the request, and is told of these goods again.
    /// </summary>
    private readonly ConcurrentDictionary<long, (string Request, string[] Payments)> _handedOver = [];

    public void Register(ApiTable api)
    {
        var answers = new Dictionary<string, Func<JsonObject, long, JsonObject>>
        {
            ["createPurchaseInvoice"] = OpenInvoice,
            ["updatePurchaseInvoice"] = (_, _) => ApiTable.Success(),
            ["purchase"] = HandOver,
            ["getExternalOffer"] = OfferOnWeb,
            ["externalCheckoutSdk"] = OpenCheckout,
            ["getFeatures"] = HandOverWebPurchases,
            ["testPayment"] = BeginPayment,
            ["testPaymentState"] = EndPayment,
            ["testPayments"] = ListUnfinished,
        };
        // The session is checked here for all commands, so the answers can rely on a logged-in
        // player.
        foreach (var (command, answer) in answers)
            api.Add(
                command,
                (request, session) =>
                    session is null ? ApiTable.Refusal(NotLoggedIn) : answer(request, session.PlayerId)
            );
    }

    private JsonObject OpenInvoice(JsonObject request, long player) =>
        plan.FindPackage(Text(request, "pId")) is { } package && payments.OpenInvoice(player, package) is { } invoice
            ? ApiTable.Success(("iId", invoice))
            : ApiTable.Refusal(NotForSale);

    /// <summary>
    /// Deliver runs before the messages are collected, so they are built after the goods were
    /// given. Repeating the command gives nothing twice; "kGs" becomes 1 if the player has logged
    /// in since the handover.
    /// </summary>
    private JsonObject HandOver(JsonObject request, long player) =>
        payments.Deliver(player, Text(request, "tId")) is { } bought
            ? ApiTable.Success(
                ("ims", messages.Messages(player, OccasionOf(bought.Package))),
                ("rGs", bought.Package.GoodsJson()),
                ("cBe", bought.Account.Coins),
                ("tPt", 1),
                ("rIx", bought.Wedge),
                ("kGs", bought.IsKnown ? 1 : 0)
            )
            : ApiTable.Refusal(NotPaid);

    /// <summary>
    /// The occasion on which a bought package may let a message open; null for none, since one game of luck is enough.
    /// </summary>
    private int? OccasionOf(Package bought) =>
        plan.IsFromStore(bought) && bought.Next == FollowUp.None ? MessageReply.Deposit : null;

    private JsonObject OfferOnWeb(JsonObject request, long player)
    {
        var id = request["aVe"] is JsonObject value ? Text(value, "vae") : Text(request, "pId");
        // Packages with a wheel or with special steps on opening or giving are refused. The sale
        // is checked for the package itself, but the reply describes its web variant; no payment
        // begins yet.
        return
            plan.FindPackage(id) is { Wheel: null, Open: null, OnGiven: null } package
            // Without coins, the web store would give nothing on top.
            && package.WebBonus.Goods[Good.Coins] > 0
            && payments.IsForSale(player, package)
            ? ApiTable.Success(("aVe", package.OnWeb.ActionValue()), ("eGLt", package.WebBonus.GoodsJson()))
            : ApiTable.Refusal(NotForSale);
    }

    private JsonObject OpenCheckout(JsonObject request, long player)
    {
        // An invoice whose payment is still open returns that same payment, so asking twice
        // doesn't begin two. After a declined or cancelled one, a new payment begins.
        if (request["iId"] is not JsonValue invoice || payments.BeginInvoice(player, (long)invoice) is not { } payment)
            return ApiTable.Refusal(NotForSale);
        return ApiTable.Success(
            ("checkoutSessionToken", payment.Token),
            ("url", CheckoutPage.AddressOf(payment)),
            ("purchaseId", payment.Token)
        );
    }

    /// <summary>Hands over what the player has paid for in the browser and not received yet.</summary>
    private JsonObject HandOverWebPurchases(JsonObject request, long player)
    {
        var id = Text(request, "rId");
        // Delivered payments are no longer unfinished, so a repeated request must use the
        // remembered tokens. If the reply to "7" with payments A and B is lost, "7" again finds
        // both, while "8" looks for new ones. An empty id is never treated as a repetition.
        if (id == "" || !_handedOver.TryGetValue(player, out var last) || last.Request != id)
            last = (id, [.. payments.FindUnfinished(player, isWeb: true).Select(payment => payment.Token)]);
        // Late payments that aren't complete yet are listed too, but Deliver returns null for them
        // and they drop out here.
        var bought = last.Payments.Select(token => payments.Deliver(player, token)).OfType<Delivery>().ToList();
        // An empty result isn't remembered, so it doesn't displace the last real handover.
        if (bought.Count == 0)
            return ApiTable.Success();
        _handedOver[player] = last;
        // Clients show the first coins of a list, and no others.
        var goods = Good.Sum(bought.SelectMany(delivery => Package.Contents(delivery.Package.Goods)));
        return ApiTable.Success(
            ("eSSn", new JsonObject { ["rGs"] = new JsonArray([.. goods.Select(good => good.Json())]) }),
            ("kGs", bought.Exists(delivery => delivery.IsKnown) ? 1 : 0)
        );
    }

    /// <summary>
    /// The package is found by its product name here, not by its id. The payment stays open until
    /// "testPaymentState" ends it.
    /// </summary>
    private JsonObject BeginPayment(JsonObject request, long player) =>
        plan.FindProduct(Text(request, "product")) is { } package && payments.Begin(player, package) is { } payment
            ? ApiTable.Success(("id", payment.Token))
            : ApiTable.Refusal(NotForSale);

    private JsonObject EndPayment(JsonObject request, long player)
    {
        var id = Text(request, "id");
        // The owner is checked first, which also ensures that End finds the payment. The reply
        // holds the actual state: "paid" may return "declined", and an unknown choice leaves an
        // open payment "open".
        return payments.Find(id)?.Player == player
            ? ApiTable.Success(("state", Word(payments.End(id, Payment.Read(Text(request, "choice")))!.State)))
            : ApiTable.Refusal(NotPaid);
    }

    /// <summary>
    /// Lets the client resume purchases in the game, whose goods it still has to fetch with
    /// "purchase". Those from the browser are left to "getFeatures".
    /// </summary>
    private JsonObject ListUnfinished(JsonObject request, long player) =>
        ApiTable.Success(
            (
                "payments",
                new JsonArray([
                    .. payments
                        .FindUnfinished(player, isWeb: false)
                        .Select(payment => new JsonObject
                        {
                            ["id"] = payment.Token,
                            ["product"] = plan.FindPackage(payment.Package)?.ExternalId,
                            ["state"] = Word(payment.State),
                        }),
                ])
            )
        );

    /// <summary>
    /// Gives words that Payment.Read understands, such as "cancelled" for Cancelled.
    /// </summary>
    private static string Word(PaymentState state) => $"{state}".ToLowerInvariant();

    /// <summary>
    /// A missing key gives an empty text, and a number its digits, so 12 and "12" are read alike.
    /// </summary>
    private static string Text(JsonObject request, string key) => request[key]?.ToString() ?? "";
}
