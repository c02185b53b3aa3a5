/*
 * Checks that a payment is delivered once, to its own player, and for what was on sale. Some tests
 * go through the shared server: LogIn gives a Buyer, Begin opens a payment, End settles it, and
 * the "purchase" command hands over the goods. The others call Payments directly on a store in
 * memory, most of them with a fake clock, so that weeks can pass between the steps. As the server
 * is shared by the class, tests keep apart by using different device names.
 */
using System.Net;
using System.Net.Http.Json;
using System.Text.Json.Nodes;
using Kestrune.LocalServer.Features;
using Kestrune.Wire;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests purchases from the payment to the goods.</summary>
public sealed class PurchaseTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    /// <summary>
    /// Both are error numbers that replies carry in "eNr".
    /// </summary>
    private const int NotForSale = 11;
    private const int NotPaid = 12;

    [Fact]
    public async Task A_payment_brings_its_goods_once_and_to_nobody_else()
    {
        using var ann = await LogIn("buyer");
        using var thief = await LogIn("thief");
        var id = await Pay(ann, "coins-3", "paid");

        // The thief asks before the buyer does, so the next line also shows that a refused request
        // doesn't use up the payment.
        Assert.Equal(NotPaid, (int)(await thief.Ask("purchase", ("tId", id)))["eNr"]!);
        var bought = await ann.Ask("purchase", ("tId", id));
        // Coins is the balance at login, so this compares totals: a second delivery would show
        // 12,000 more instead of 6,000.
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
        // Four requests run at once, as both clients ask for both payments. The balance must grow
        // by 12,000; delivery per request would make it 24,000.
        await Task.WhenAll(
            new[] { first, second }.SelectMany(buyer =>
                new[] { early, late }.Select(id => buyer.Ask("purchase", ("tId", id)))
            )
        );
        Assert.Equal(first.Coins + 2 * 6_000, (long)(await second.Ask("purchase", ("tId", late)))["cBe"]!);
        // Nothing may be left waiting once both payments are delivered.
        Assert.Empty((await second.Ask("testPayments"))["payments"]!.AsArray());
    }

    [Theory]
    [InlineData("1.99_usd_gifts-1")]
    [InlineData("1.99_usd_package")]
    public async Task Nobody_pays_twice_for_what_they_can_have_once(string product)
    {
        // The product's name serves as the device, so the two cases have players of their own on
        // the shared server.
        using var ann = await LogIn(product);
        await ann.Http.PostAsJsonAsync("api/admin/level/setLevel", new { level = 20 });
        await ann.Player.Ask("X6", 1, 2);
        // Two payments can be open, for example in the game and in the browser.
        var (first, second) = (await Begin(ann, product), await Begin(ann, product));
        // Tuple parts are evaluated from left to right, so the first payment is settled before the
        // second, which is then declined although "paid" was chosen.
        Assert.Equal(("paid", "declined"), (await End(ann, first!, "paid"), await End(ann, second!, "paid")));
        Assert.Null(await Begin(ann, product));
        // Declining the second payment must leave the first one deliverable.
        Assert.Equal("S", (string?)(await ann.Ask("purchase", ("tId", first!)))["sts"]);
    }

    /// <summary>The reply to the second payment was lost, and the player buys something else before the client asks again.</summary>
    [Fact]
    public async Task A_paid_game_of_luck_is_not_lost_to_the_next_purchase()
    {
        using var ann = await LogIn("lucky");
        var bought = await ann.Ask("purchase", ("tId", await Pay(ann, "coins-3", "paid")));
        var game = bought["ims"]!["iZMp"]!["multiply"]!["acs"]![0]!;
        // The offer inside the reply carries its product name in "ePId", so Begin is called
        // directly instead of through Pay, which starts from a package id of the plan.
        var spin = await Begin(ann, (string)game["aVe"]!["ePId"]!);
        // Paid but not yet asked for: the goods are fetched after the next purchase.
        await End(ann, spin!, "paid");
        await ann.Ask("purchase", ("tId", await Pay(ann, "coins-4", "paid")));

        var won = await ann.Ask("purchase", ("tId", spin!));
        // "rIx" is the index of the prize in the list that the first reply showed. With an index
        // of 3, the amount won must be that of entry 3 in the old list, not in one that came with
        // the later purchase.
        Assert.Equal((long)game["dCt"]!["gLt"]![(int)won["rIx"]!]!["quy"]!, (long)won["rGs"]![0]!["quy"]!);
    }

    /// <summary>The player pays long after the end of the plan in which the payment began.</summary>
    [Theory]
    [InlineData("pass-14")]
    [InlineData("step-1")]
    [InlineData("gifts-1")]
    public void A_payment_is_for_what_was_on_sale_when_it_began_unless_the_player_has_the_next(string package)
    {
        // Each call opens a store and clock of its own, so the two outcomes don't influence each
        // other.
        Assert.Equal([PaymentState.Paid, PaymentState.Declined], [Pay(hasNext: false), Pay(hasNext: true)]);

        PaymentState Pay(bool hasNext)
        {
            var time = new FakeTimeProvider(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));
            using var store = Store.InMemory(time);
            var (payments, plan, player) = OpenFeatures(store, time);
            var sold = plan.FindPackage(package)!;
            var payment = payments.Begin(player, sold)!;
            time.Advance(TimeSpan.FromDays(60));
            // Sets up the package's plan at the later time, so the player already has the next one
            // when the old payment is settled, and it is declined.
            if (hasNext)
                store.Do(work => sold.Plan!(new(work, player)));
            return payments.End(payment.Token, PaymentState.Paid)!.State;
        }
    }

    [Fact]
    public void Whoever_has_taken_all_gifts_of_a_calendar_can_buy_the_next_one()
    {
        var time = new FakeTimeProvider(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));
        using var store = Store.InMemory(time);
        var (payments, plan, player) = OpenFeatures(store, time);
        // The dash at the end keeps out "gifts-1" itself, which is the package that is bought.
        var gifts = plan.Others.Where(package => package.Id.StartsWith("gifts-1-", StringComparison.Ordinal)).ToList();
        // The second round is the real test: its payment must be accepted after the gifts of the
        // first round have been taken.
        for (var i = 0; i < 2; i++)
        {
            var payment = payments.Begin(player, plan.FindPackage("gifts-1")!)!;
            Assert.Equal(PaymentState.Paid, payments.End(payment.Token, PaymentState.Paid)!.State);
            time.Advance(TimeSpan.FromDays(28));
            // Each gift must be on offer and bring something; a single one left over would fail
            // the test before the next purchase.
            foreach (var gift in gifts)
                store.Do(work => Assert.True(gift.IsFor!(new(work, player)) && gift.GiveTo(work, player).Count > 0));
        }
    }

    [Theory]
    [InlineData(3)]
    [InlineData(40)]
    public void After_a_start_with_a_wrong_clock_the_offer_goes_on_with_the_same_step(int days)
    {
        var time = new FakeTimeProvider(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));
        using var store = Store.InMemory(time);
        var (_, plan, player) = OpenFeatures(store, time);
        var (today, first) = (time.GetUtcNow(), plan.FindPackage("step-1")!);
        // The first step can be taken today and again on the later day, but after the clock has
        // gone back it can be taken on neither. GiveTo runs only if IsFor agrees, so false covers
        // both "not offered" and "nothing given".
        Assert.Equal(
            [true, true, false, false],
            new[] { 0, days, 0, days }.Select(ahead =>
            {
                // AdjustTime can also set the clock back, which SetUtcNow refuses.
                time.AdjustTime(today.AddDays(ahead));
                return store.Do(work => first.IsFor!(new(work, player)) && first.GiveTo(work, player).Count > 0);
            })
        );
    }

    /// <summary>Older versions have set nothing aside for the payments that they have stored.</summary>
    [Fact]
    public void A_payment_from_before_an_update_is_handed_over()
    {
        using var store = Store.InMemory(TimeProvider.System);
        var player = new Accounts(store, TimeProvider.System).SignIn("faithful", 0).Id;
        var plan = MessagePlan.Load();
        var payments = new Payments(store, plan, TimeProvider.System);
        var payment = payments.Begin(player, plan.FindPackage("coins-1")!)!;
        // The state is written straight to the store, past payments.End, so the payment lacks
        // whatever End would have added.
        payment.State = PaymentState.Paid;
        store.Do(work => work.Write("payment", work.FindKey($"payment {payment.Token}")!.Value, payment));
        // The second delivery must report 1000 again; 2000 would mean that the coins were given
        // twice.
        for (var i = 0; i < 2; i++)
            Assert.Equal(1000, payments.Deliver(player, payment.Token)!.Account.Coins);
    }

    [Theory]
    [InlineData("open")]
    [InlineData("later")]
    [InlineData("declined")]
    [InlineData("cancelled")]
    public async Task Without_a_payment_there_is_nothing(string choice)
    {
        using var ann = await LogIn("window shopper");
        // Pay also asserts that the payment ends in the chosen state, so the refusal below belongs
        // to that state.
        var id = await Pay(ann, "coins-1", choice);
        Assert.Equal(NotPaid, (int)(await ann.Ask("purchase", ("tId", id)))["eNr"]!);
    }

    [Fact]
    public async Task The_page_says_that_no_money_is_charged_and_can_be_used_once()
    {
        using var ann = await LogIn("web buyer");
        // A JsonNode can have only one parent, so each request gets a clone; adding the same node
        // to a second object would throw.
        var invoice = (await ann.Ask("createPurchaseInvoice", ("pId", "coins-4")))["iId"]!.DeepClone();
        var page = (string)(await ann.Ask("externalCheckoutSdk", ("iId", invoice.DeepClone())))["url"]!;
        var offer = await ann.Http.GetStringAsync(page);
        Assert.Contains("No real money", offer);
        // The package's packs of cards aren't offered to a player who has no album yet.
        Assert.Contains("Gems: 25</p>", offer);
        Assert.Contains("Nothing was bought", await Post("cancelled"));
        // The page was used up by the cancellation, so "paid" has no effect on it any more.
        Assert.Contains("Nothing was bought", await Post("paid"));
        // An invoice that was given up can still be paid, once.
        page = (string)(await ann.Ask("externalCheckoutSdk", ("iId", invoice.DeepClone())))["url"]!;
        // While a payment is open, asking again leads to the same page and not to a second
        // payment.
        Assert.Equal(page, (string?)(await ann.Ask("externalCheckoutSdk", ("iId", invoice.DeepClone())))["url"]);
        Assert.Contains("Thank you", await Post("paid"));
        Assert.Equal(NotForSale, (int)(await ann.Ask("externalCheckoutSdk", ("iId", invoice.DeepClone())))["eNr"]!);
        // A request without an invoice fails with a status instead of an error number.
        Assert.Equal("F", (string?)(await ann.Ask("externalCheckoutSdk"))["sts"]);
        Assert.Equal(HttpStatusCode.NotFound, (await ann.Http.GetAsync("checkout/guessed")).StatusCode);

        // Reads the variable page at the time of the call, so posts after the reassignment go to
        // the new page.
        async Task<string> Post(string choice) =>
            await (await ann.Http.PostAsync($"{page}/{choice}", null)).Content.ReadAsStringAsync();
    }

    [Fact]
    public void The_checkout_has_a_name_for_everything_that_is_sold()
    {
        // Describe must not give null for any goods with a price. Options are tried one by one,
        // each in a copy of the offer, so the plan stays unchanged.
        var texts = PageTexts.For(new DefaultHttpContext());
        var plan = MessagePlan.Load();
        var offers = plan.Packages.Concat(plan.Messages.SelectMany(message => message.Offers));
        foreach (var offer in offers.Where(offer => offer.Price > 0))
            Assert.All(
                (offer.Options ?? []).Append(offer.Goods),
                goods => Assert.NotNull((offer with { Goods = goods }).Describe(texts))
            );
    }

    /// <summary>
    /// Takes a package id such as "coins-3" and looks up the external id that Begin expects.
    /// </summary>
    private static async Task<string> Pay(Buyer buyer, string package, string choice)
    {
        var id = await Begin(buyer, MessagePlan.Load().FindPackage(package)!.ExternalId);
        Assert.Equal(choice, await End(buyer, id!, choice));
        return id!;
    }

    /// <returns>The payment's id; null when the player can't have the product.</returns>
    private static async Task<string?> Begin(Buyer buyer, string product) =>
        (string?)(await buyer.Ask("testPayment", ("product", product)))["id"];

    /// <summary>
    /// Returns the state that the server has settled on, which can differ from the choice: "paid"
    /// may come back as "declined".
    /// </summary>
    private static async Task<string> End(Buyer buyer, string id, string choice) =>
        (string)(await buyer.Ask("testPaymentState", ("id", id), ("choice", choice)))["state"]!;

    /// <summary>Lets a player buy what the side features sell.</summary>
    private static (Payments Payments, MessagePlan Plan, long Player) OpenFeatures(Store store, TimeProvider time)
    {
        // The features' packages are put into the plan before Payments is built on it, so
        // FindPackage and the payments work with the same packages. The player signs in with
        // accounts that start at level 20.
        var features = FeatureDesks.Open(new(store, new Sessions(), time));
        var plan = MessagePlan.Load() with { Others = [.. features.SelectMany(feature => feature.Packages)] };
        return (new(store, plan, time), plan, new Accounts(store, time, Levels.Start(20)).SignIn("collector", 0).Id);
    }

    /// <summary>
    /// The same device leads to the same player, which is how a test opens two clients of one
    /// account. The token from the login goes with each HTTP request.
    /// </summary>
    private async Task<Buyer> LogIn(string device)
    {
        var player = new Player(fixture.Server.Port);
        var login = await player.Ask("L1", device, 2, 1000000);
        var http = new HttpClient { BaseAddress = fixture.Server.Address };
        http.DefaultRequestHeaders.Add("Auth-Token", login.GetString(2));
        return new Buyer(player, http, login.GetLong(3));
    }

    /// <summary>
    /// Coins keeps the balance at login and doesn't follow purchases, so tests can use it as a
    /// fixed starting point.
    /// </summary>
    private sealed record Buyer(Player Player, HttpClient Http, long Coins) : IDisposable
    {
        public async Task<JsonObject> Ask(string command, params (string Key, JsonNode Value)[] values)
        {
            var request = new JsonObject(
                values.Select(value => KeyValuePair.Create(value.Key, (JsonNode?)value.Value))
            );
            var reply = await Http.PostAsJsonAsync($"api/{command}", request);
            // The reply is wrapped in a property named after the command.
            return (await reply.Content.ReadFromJsonAsync<JsonObject>())![command]!.AsObject();
        }

        public void Dispose()
        {
            Http.Dispose();
            Player.Dispose();
        }
    }
}
