using System.Text.Json.Nodes;

namespace Kestrune.Client.Economy;

/// <summary>
/// The test payments of the game's own server, in place of a company that takes real money. They cost nothing and end as the
/// player chooses, so that every outcome of a purchase can be seen.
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

    /// <summary>Ends a payment; with an empty choice, only asks for its state.</summary>
    /// <returns>The state of the payment afterwards.</returns>
    public IPromise<string> Choose(string id, string choice) =>
        channel
            .SendRequest("testPaymentState", new() { ["id"] = id, ["choice"] = choice })
            .Then(reply => reply.Text("state"));

    /// <summary>Finds the payments made in the game whose goods the player doesn't have yet.</summary>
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

    /// <summary>A payment whose goods the player doesn't have yet, and its state, such as <see cref="Paid"/>.</summary>
    public sealed record Payment(string Id, string ProductId, string State);
}
