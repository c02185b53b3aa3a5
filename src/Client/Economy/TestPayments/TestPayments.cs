using System.Text.Json.Nodes;

namespace Kestrune.Client.Economy;

/// <summary>
/// The desk at the game's own server that stands in for whoever would take real money. Payments there cost nothing and
/// end as the player wishes, so that he sees each way a purchase can go.
/// </summary>
public sealed class TestPayments(BgCommManager channel)
{
    public const string Open = "open";
    public const string Paid = "paid";
    public const string Later = "later";
    public const string Declined = "declined";
    public const string Cancelled = "cancelled";

    /// <returns>The number of the payment.</returns>
    public IPromise<string> Begin(string productId) =>
        channel.SendRequest("testPayment", new() { ["product"] = productId }).Then(reply => reply.Text("id"));

    /// <summary>Ends a payment, or only asks how it stands when nothing is chosen.</summary>
    /// <returns>How it stands afterwards.</returns>
    public IPromise<string> Choose(string id, string choice) =>
        channel
            .SendRequest("testPaymentState", new() { ["id"] = id, ["choice"] = choice })
            .Then(reply => reply.Text("state"));

    /// <summary>Payments in the game whose goods the player doesn't have yet.</summary>
    public IPromise<List<Payment>> FindUnfinished() =>
        channel
            .SendRequest("testPayments", [])
            .Then(reply =>
                reply
                    .Array("payments")
                    .OfType<JsonObject>()
                    .Select(payment => new Payment(payment.Text("id"), payment.Text("product"), payment.Text("state")))
                    .ToList()
            );

    public sealed record Payment(string Id, string ProductId, string State);
}
