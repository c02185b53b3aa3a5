using System.Net;
using System.Net.Http.Json;
using System.Text.Json.Nodes;
using Kestrune.Wire;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests purchases from the payment to the goods.</summary>
public sealed class PurchaseTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    private const int NotForSale = 11;
    private const int NotPaid = 12;

    [Fact]
    public async Task A_payment_brings_its_goods_once_and_to_nobody_else()
    {
        using var ann = await LogIn("buyer");
        using var thief = await LogIn("thief");
        var id = await Pay(ann, "coins-3", "paid");

        Assert.Equal(NotPaid, (int)(await thief.Ask("purchase", ("tId", id)))["eNr"]!);
        var bought = await ann.Ask("purchase", ("tId", id));
        Assert.Equal(ann.Coins + 6_000, (long)bought["cBe"]!);
        // The first of the goods is the wheel that follows the purchase.
        Assert.Equal(["BM", "C", "G"], bought["rGs"]!.AsArray().Select(good => (string?)good!["gTe"]));
        // A client asks again when the reply was lost, and must not be given the coins twice.
        Assert.Equal(ann.Coins + 6_000, (long)(await ann.Ask("purchase", ("tId", id)))["cBe"]!);
    }

    /// <summary>Two clients of one player ask for both payments at once, and each payment is delivered once.</summary>
    [Fact]
    public async Task Two_programs_in_the_middle_of_a_purchase_get_each_payment_once()
    {
        using var first = await LogIn("shared");
        var early = await Pay(first, "coins-3", "paid");
        using var second = await LogIn("shared");
        var late = await Pay(second, "coins-3", "paid");
        await Task.WhenAll(
            new[] { first, second }.SelectMany(buyer =>
                new[] { early, late }.Select(id => buyer.Ask("purchase", ("tId", id)))
            )
        );
        Assert.Equal(first.Coins + 2 * 6_000, (long)(await second.Ask("purchase", ("tId", late)))["cBe"]!);
        Assert.Empty((await second.Ask("testPayments"))["payments"]!.AsArray());
    }

    [Theory]
    [InlineData("open")]
    [InlineData("later")]
    [InlineData("declined")]
    [InlineData("cancelled")]
    public async Task Without_a_payment_there_is_nothing(string choice)
    {
        using var ann = await LogIn("window shopper");
        var id = await Pay(ann, "coins-1", choice);
        Assert.Equal(NotPaid, (int)(await ann.Ask("purchase", ("tId", id)))["eNr"]!);
    }

    [Fact]
    public async Task The_page_says_that_no_money_is_charged_and_can_be_used_once()
    {
        using var ann = await LogIn("web buyer");
        var invoice = (await ann.Ask("createPurchaseInvoice", ("pId", "coins-4")))["iId"]!.DeepClone();
        var page = (string)(await ann.Ask("externalCheckoutSdk", ("iId", invoice.DeepClone())))["url"]!;
        var offer = await ann.Http.GetStringAsync(page);
        Assert.Contains("No real money", offer);
        // The package's packs of cards aren't offered to a player who has no album yet.
        Assert.Contains("25 gems for $9.99", offer);
        Assert.Contains("Nothing was bought", await Post("cancelled"));
        Assert.Contains("Nothing was bought", await Post("paid"));
        // An invoice that was given up can still be paid, once.
        page = (string)(await ann.Ask("externalCheckoutSdk", ("iId", invoice.DeepClone())))["url"]!;
        Assert.Equal(page, (string?)(await ann.Ask("externalCheckoutSdk", ("iId", invoice.DeepClone())))["url"]);
        Assert.Contains("Thank you", await Post("paid"));
        Assert.Equal(NotForSale, (int)(await ann.Ask("externalCheckoutSdk", ("iId", invoice.DeepClone())))["eNr"]!);
        Assert.Equal("F", (string?)(await ann.Ask("externalCheckoutSdk"))["sts"]);
        Assert.Equal(HttpStatusCode.NotFound, (await ann.Http.GetAsync("checkout/guessed")).StatusCode);

        async Task<string> Post(string choice) =>
            await (await ann.Http.PostAsync($"{page}/{choice}", null)).Content.ReadAsStringAsync();
    }

    [Fact]
    public void The_checkout_has_a_name_for_everything_that_is_sold()
    {
        var plan = MessagePlan.Load();
        var offers = plan.Packages.Concat(plan.Messages.SelectMany(message => message.Offers));
        foreach (var offer in offers.Where(offer => offer.Price > 0))
            Assert.All(
                (offer.Options ?? []).Append(offer.Goods),
                goods => Assert.NotNull((offer with { Goods = goods }).Describe())
            );
    }

    private static async Task<string> Pay(Buyer buyer, string package, string choice)
    {
        var product = MessagePlan.Load().FindPackage(package)!.ExternalId;
        var id = (string)(await buyer.Ask("testPayment", ("product", product)))["id"]!;
        Assert.Equal(choice, (string)(await buyer.Ask("testPaymentState", ("id", id), ("choice", choice)))["state"]!);
        return id;
    }

    private async Task<Buyer> LogIn(string device)
    {
        var player = new Player(fixture.Server.Port);
        var login = await player.Ask("L1", device, 2, 1000000);
        var http = new HttpClient { BaseAddress = fixture.Server.Address };
        http.DefaultRequestHeaders.Add("Auth-Token", login.GetString(2));
        return new Buyer(player, http, login.GetLong(3));
    }

    private sealed record Buyer(Player Player, HttpClient Http, long Coins) : IDisposable
    {
        public async Task<JsonObject> Ask(string command, params (string Key, JsonNode Value)[] values)
        {
            var request = new JsonObject(
                values.Select(value => KeyValuePair.Create(value.Key, (JsonNode?)value.Value))
            );
            var reply = await Http.PostAsJsonAsync($"api/{command}", request);
            return (await reply.Content.ReadFromJsonAsync<JsonObject>())![command]!.AsObject();
        }

        public void Dispose()
        {
            Http.Dispose();
            Player.Dispose();
        }
    }
}
