/*
 * Exercises the message service from the outside: a test has Start write an account into a
 * temporary folder and run a GameServer on it, then plays a Visitor who logs in at the socket and
 * uses the token from there for HTTP. The replies to "ims" carry two things that the tests
 * compare: the zones in iZMp, keyed by message id, and the occasions in evs, which name the zones
 * that open then. Claims and payments send back values taken from such zones. Two fields hold the
 * shared state: _folder takes the account from one server to the next within a test, and _now is
 * the clock that Start replaces, so a test must call Start before it moves the time. A few tests
 * need no server and work on the plan or a store in memory.
 */
using System.IO.Compression;
using System.Net;
using System.Net.Http.Json;
using System.Text;
using System.Text.Json.Nodes;
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests the message service: which offers, gifts and calendars players get, when, and what they bring.</summary>
public sealed class MessageTests : IDisposable
{
    /// <summary>
    /// The same name is used by Start to write the account and by LogIn to sign in, which is how
    /// the visitor gets the prepared account and not a new one.
    /// </summary>
    private const string Device = "device";

    /// <summary>
    /// The beginnings of the ids of messages that are there on all days, since features offer them to players who lack
    /// something.
    /// </summary>
    private static readonly string[] Lacks =
    [
        "bingo-",
        "board-",
        "formula-",
        "gems",
        "hammers",
        "puzzle-",
        "snakes-",
        "tile-",
        "trail-",
        "village-",
    ];

    /// <summary>
    /// xUnit makes a new instance for each test case, so cases don't see each other's accounts.
    /// Within one case the folder outlives the servers, and a later Start finds what the player has
    /// seen, bought and taken before.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;

    /// <summary>
    /// Start puts another clock here and gives it to the server, so Advance must be called on this
    /// field after Start. Time stands still unless a test moves it, which makes exact limits such
    /// as 59 and 60 minutes testable.
    /// </summary>
    private FakeTimeProvider _now = new();

    /// <summary>
    /// Runs after the test method has ended, when its servers have been disposed of and no longer
    /// use the folder.
    /// </summary>
    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>
    /// The zones are compared in sorted order, but the banners in the order of the reply: on
    /// 2026-03-02 the welcome banner comes before the calendar. More than 5 games also mean an
    /// account that is 30 days old, see Start.
    /// </summary>
    [Theory]
    [InlineData("2026-03-02", 0, 1, "refill,wheel", "")]
    [InlineData("2026-03-02", 1, 1, "calendar,refill,welcome,wheel", "welcome,calendar")]
    [InlineData("2026-03-07", 12, 2, "calendar,refill,second-wind,thanks,weekend,wheel", "calendar,weekend")]
    // The second wind is offered from level 2 on, when players get the jars that it helps to fill.
    [InlineData("2026-03-04", 12, 1, "calendar,deal,ladder,refill,thanks,wheel", "calendar,ladder")]
    public async Task The_calendar_is_kept(string today, int games, int level, string messages, string banners)
    {
        await using var server = await Start(today, games, level);
        using var player = await Visitor.LogIn(server, Device);
        var ims = (await player.Ask("ims", new { eId = 1 }))["ims"]!;
        var zones = ims["iZMp"]!.AsObject().Select(zone => zone.Key).Order();
        // Banners have zones of their own, such as "ladder-banner" beside "ladder", and are left
        // out here because the next check covers those that are shown.
        Assert.Equal(messages, List(zones.Where(id => !id.EndsWith("-banner", StringComparison.Ordinal))));
        Assert.Equal(banners, List(Shown(ims, 1)).Replace("-banner", ""));
        // No message opens by itself after the login.
        Assert.DoesNotContain(ims["evs"]!.AsObject(), occasion => occasion.Key == "11");

        // The id is the receiver of StartsWith, so Array.Exists passes it one beginning after the
        // other and an id is dropped as soon as one of them fits.
        static string List(IEnumerable<string> ids) =>
            string.Join(',', ids.Where(id => !Array.Exists(Lacks, id.StartsWith)));
    }

    /// <summary>
    /// Three servers run one after the other on the same folder, with 5, 8 and 11 games. The steps
    /// of three are the shortest that bring a popup again: one seen at 5 games keeps the lobby
    /// quiet until 8, and one seen at 8 until 11.
    /// </summary>
    [Fact]
    public async Task Each_message_is_shown_once_and_alone_and_gives_some_games_of_peace()
    {
        await using (var server = await Start("2026-03-02", games: 5))
        {
            using var player = await Visitor.LogIn(server, Device);
            Assert.Equal(["welcome"], await Greet(player));
            // A message counts as shown when the player has seen it, not when it was sent.
            Assert.Equal(["welcome"], await Greet(player));
            Assert.Equal(HttpStatusCode.BadRequest, await player.Report("nonsense"));
            // A report with a wrong seal is answered with OK like a good one, so that it didn't
            // count can be seen only from the next Greet.
            await See(player, "welcome", seal: "false");
            Assert.Equal(["welcome"], await Greet(player));
            await See(player, "welcome");
            Assert.Empty(await Greet(player));
        }
        // What was seen on the first server must come from the store: with 8 games "welcome" isn't
        // shown again and the next message has its turn.
        await using (var server = await Start("2026-03-02", games: 8))
        {
            using var player = await Visitor.LogIn(server, Device);
            Assert.Equal(["thanks"], await Greet(player));
            await See(player, "thanks");
            Assert.Empty(await Greet(player));
        }
        await using (var server = await Start("2026-03-02", games: 11))
        {
            using var player = await Visitor.LogIn(server, Device);
            // A gift comes again until it is taken.
            Assert.Equal(["thanks"], await Greet(player));
            var gift = await player.Ask("claimDynamicBonus", new { aVe = new { vae = "thanks" } });
            Assert.Equal(1000, (int)gift["rGs"]![0]!["quy"]!);
            // The account was signed in with 2000 coins and the gift adds 1000. Signing in again
            // in the later calls of Start must not add another 2000.
            Assert.Equal(3000, (int)gift["cBe"]!);
            Assert.False(gift["ims"]!["iZMp"]!.AsObject().ContainsKey("thanks"));
            // Stands for several reasons to refuse a claim: a gift that has just been taken, an
            // offer that is sold for money, a step of a ladder that isn't on this day, and an id
            // without a package.
            foreach (var package in new[] { "thanks", "welcome", "ladder-1", "unknown" })
                Assert.Equal(
                    "F",
                    (string?)(await player.Ask("claimDynamicBonus", new { aVe = new { vae = package } }))["sts"]
                );
        }
    }

    /// <summary>Reports that the player has seen a message.</summary>
    /// <param name="seal">The proof that comes with the report; null for the right one.</param>
    private static async Task See(Visitor player, string message, string? seal = null)
    {
        // The zone must be in the reply for occasion 2, whether or not it opens there; for a
        // message that isn't offered the next lines fail on null.
        var zone = (await player.Ask("ims", new { eId = 2 }))["ims"]!["iZMp"]![message]!;
        var record = zone["tDa"]!.DeepClone();
        // A JsonNode can have only one parent, and assigning one that already has a parent throws.
        // The clones allow parts of the reply to be put into the record, and the seal to be set
        // again on the record it came from.
        record["mDa"] = zone["mDa"]!.DeepClone();
        record["seal"] = seal ?? record["seal"]!.DeepClone();
        Assert.Equal(HttpStatusCode.OK, await player.Report(Pack(record.ToJsonString())));
    }

    [Fact]
    public async Task Players_are_invited_to_the_quest_until_they_have_had_a_prize()
    {
        // With 8 games the "thanks" gift would open first, as in the test above, so it is claimed
        // before anything is checked.
        await using var server = await Start("2026-03-02", games: 8, level: 5);
        using var player = await Visitor.LogIn(server, Device);
        await player.Ask("claimDynamicBonus", new { aVe = new { vae = "thanks" } });
        // Whoever has played enough for the invitation has points already.
        await player.Cheat("XQ", 1, 25);
        Assert.Equal(["first-quest"], await Greet(player));
        // The prize of this stage is paid a week later, when the next quest begins.
        await player.Cheat("XQ", 1, 300);
        // The test starts at noon on a Monday, so seven days later it is noon on the first day of
        // the next quest.
        _now.Advance(TimeSpan.FromDays(7));
        Assert.Empty(await Greet(player));
    }

    /// <summary>
    /// Start enters the table among those at which the player has played. With 101 the invitation
    /// to the quick tables comes, with 912 it doesn't, while games, level and day are the same.
    /// </summary>
    [Theory]
    [InlineData(101, "quick-tables")]
    [InlineData(912, "")]
    public async Task Nobody_is_invited_to_tables_at_which_he_has_played(int table, string message)
    {
        await using var server = await Start("2026-03-02", games: 15, level: 4, table: table);
        using var player = await Visitor.LogIn(server, Device);
        await player.Ask("claimDynamicBonus", new { aVe = new { vae = "thanks" } });
        Assert.Equal(message, string.Join(',', await Greet(player)));
    }

    /// <summary>
    /// Each condition fails alone once: a streak of 0 or an age of 59 minutes is enough to hold
    /// back both the popup and the wheel, and 60 minutes are enough to allow them. The last case
    /// has both against it and still gets "thanks", which is a gift. The games must not exceed 5,
    /// since Start ignores the minutes above that.
    /// </summary>
    [Theory]
    [InlineData(1, 60, 2, "welcome", "wheel")]
    // A player who has lost or is new gets gifts, but nothing to buy.
    [InlineData(0, 60, 2, "", "")]
    [InlineData(1, 59, 2, "", "")]
    [InlineData(0, 59, 5, "thanks", "")]
    public async Task Selling_waits(int streak, int minutes, int games, string message, string afterFreeWheel)
    {
        await using var server = await Start("2026-03-02", games, streak: streak, minutes: minutes);
        using var player = await Visitor.LogIn(server, Device);
        Assert.Equal(message, string.Join(',', await Greet(player)));
        var ims = (await player.Ask("ims", new { eId = 1 }))["ims"]!;
        Assert.Equal(afterFreeWheel, string.Join(',', Shown(ims, MessageReply.FreeWheel)));
        // Clients keep an occasion that isn't named, with the offer of an earlier reply.
        Assert.NotNull(ims["evs"]![$"{MessageReply.FreeWheel}"]);
    }

    /// <summary>Clients keep what opens in the lobby until a reply names something else.</summary>
    [Fact]
    public async Task A_lost_rematch_takes_back_what_was_to_be_sold_after_the_won_game()
    {
        // With a streak of 1 the same player would get "welcome" here, as the first case of
        // Selling_waits shows.
        await using var server = await Start("2026-03-02", games: 2, streak: 0);
        using var player = await Visitor.LogIn(server, Device);
        // Reads the reply directly and not through Shown, which returns nothing both for an empty
        // occasion and for one that is missing. Here the occasion must be named and its list
        // empty, and a missing one makes the test fail.
        Assert.Empty((await player.Ask("ims", new { eId = 2 }))["ims"]!["evs"]!["11"]!["des"]!.AsArray());
    }

    /// <summary>
    /// Plays 10, 11, 12 and 13 games on one account. The question comes at 10, reminders are held
    /// back at 10, 11 and 12, and they are allowed at 13, so the peace lasts three games, counting
    /// the one with the question.
    /// </summary>
    [Fact]
    public void After_the_question_for_a_rating_come_some_games_of_peace()
    {
        using var store = Store.InMemory(_now);
        var player = new Accounts(store, _now).SignIn(Device, 0).Id;
        // The calls run in order and build on each other, because what the first one records in
        // the store decides the answers of the next. The rating is offered a chance at 13 games
        // too, so the last false also shows that it didn't ask again.
        bool[] isPeaceful = [.. Enumerable.Range(10, 4).Select(HasPeace)];
        Assert.Equal([true, true, true, false], isPeaceful);

        // Returns whether reminders are held back after the rating has had its chance to add a
        // message. A new Ratings is made for each call, so nothing is remembered outside the
        // store.
        bool HasPeace(int games) =>
            store.Do(work =>
            {
                var account = Accounts.Change(work, player, account => account.Games.Played = games);
                account.Games.Streak = 1;
                new Ratings().AddMessages(work, account, new(Occasion: 2, _now.GetUtcNow(), new(store)));
                return !Tact.AllowsReminder(work, account);
            });
    }

    /// <summary>The player buys again in the next week, two and three games after the last popup, and once more in that week.</summary>
    [Fact]
    public async Task One_thing_more_is_offered_after_a_purchase_once_a_week()
    {
        // Gathers one entry per server: the offer that followed the purchase, or an empty text. At
        // 12 games there is one; at 14 the last popup is only two games away; at 15 it is three
        // and the week is new; at 18 the distance is enough again, but the week had its offer on 9
        // March. The number in the id goes up by one with the week.
        var offered = new List<string>();
        foreach (
            var (games, day) in new[] { (12, "2026-03-02"), (14, "2026-03-09"), (15, "2026-03-09"), (18, "2026-03-11") }
        )
        {
            await using var server = await Start(day, games, level: 5);
            using var player = await Visitor.LogIn(server, Device);
            // A wheel belongs to this package.
            Assert.Equal("", await Buy(player, "coins-3"));
            offered.Add(await Buy(player, "coins-1"));
            // Without an offer there is no "reels-again" zone, and See would fail on it.
            if (offered[^1] == "")
                continue;
            // Buying the offer itself must not bring another one, or a chain of popups would
            // follow from one purchase.
            Assert.Equal("", await Buy(player, offered[^1]));
            // The report stores at how many games the popup was seen, from which the distance in
            // the next rounds is counted.
            await See(player, "reels-again");
            Assert.Equal("", await Buy(player, "coins-1"));
        }
        Assert.Equal(["reels-again-105668", "", "reels-again-105669", ""], offered);

        // The offer that opens after a purchase, or nothing.
        async Task<string> Buy(Visitor player, string offer)
        {
            // Payments are made for the id of the product in the store, not for that of the
            // package, so the plan has to translate.
            var product = MessagePlan.Load().FindPackage(offer)!.ExternalId;
            var id = (string?)(await player.Ask("testPayment", new { product }))["id"];
            await player.Ask("testPaymentState", new { id, choice = "paid" });
            var ims = (await player.Ask("purchase", new { tId = id }))["ims"]!;
            // The zone has the same id in all weeks, here "reels-again". Its mDa carries the
            // number of the week as well and can be bought under that name, which is why it is
            // returned.
            return string.Join(',', Shown(ims, 5).Select(shown => (string)ims["iZMp"]![shown]!["mDa"]!));
        }
    }

    [Fact]
    public async Task A_payment_that_comes_late_leaves_the_wheel_of_another_one()
    {
        await using var server = await Start("2026-03-02", games: 12);
        using var player = await Visitor.LogIn(server, Device);
        // This payment is begun first but stays open, while the next one is paid at once. After a
        // minute both can be delivered.
        var late = await Pay("coins-5", "later");
        var other = await Pay("coins-3", "paid");
        _now.Advance(TimeSpan.FromMinutes(1));
        // The order matters: the late payment for coins-5 is delivered last and must not replace
        // the wheel that came with coins-3.
        foreach (var id in new[] { other, late })
            Assert.Equal("S", (string?)(await player.Ask("purchase", new { tId = id }))["sts"]);
        var wheel = (await player.Ask("ims", new { eId = 1 }))["ims"]!["iZMp"]!["multiply"]!;
        Assert.Equal("more-coins-3", (string?)wheel["acs"]![0]!["aVe"]!["vae"]);

        async Task<string?> Pay(string offer, string choice)
        {
            var product = MessagePlan.Load().FindPackage(offer)!.ExternalId;
            var id = (string?)(await player.Ask("testPayment", new { product }))["id"];
            await player.Ask("testPaymentState", new { id, choice });
            return id;
        }
    }

    /// <summary>The messages that open by themselves after a game.</summary>
    private static async Task<IEnumerable<string>> Greet(Visitor player) =>
        Shown((await player.Ask("ims", new { eId = 2 }))["ims"]!, 11);

    /// <summary>The wheel that opens after the free one is an offer like any other.</summary>
    [Fact]
    public async Task After_the_wheel_for_money_come_some_games_of_peace()
    {
        await using var server = await Start("2026-03-02", games: 2);
        using var player = await Visitor.LogIn(server, Device);
        // Occasion 1 is asked for first, with nothing seen yet, so the wheel is free to open.
        Assert.Equal(["wheel"], await FindOffers(1));
        // Another offer opens in the lobby after the game, so the wheel waits.
        Assert.Equal(["welcome"], await FindOffers(2));
        // The wheel didn't open in the reply for occasion 2, but its zone is there, so See can
        // find it. After the report neither the wheel nor "welcome" may open, since both count as
        // offers.
        await See(player, "wheel");
        Assert.Empty(await FindOffers(2));

        // Looks at two occasions in one reply, so that the result tells which of the two offers
        // won and that they didn't both open.
        async Task<IEnumerable<string>> FindOffers(int occasion)
        {
            var ims = (await player.Ask("ims", new { eId = occasion }))["ims"]!;
            return Shown(ims, MessageReply.FreeWheel).Concat(Shown(ims, MessageReply.BackInLobby));
        }
    }

    /// <summary>From the next Monday on, another pull at the reels is free, with another name.</summary>
    [Fact]
    public async Task A_weekly_gift_ends_with_its_week()
    {
        await using var server = await Start("2026-03-04", games: 2, level: 3);
        using var player = await Visitor.LogIn(server, Device);
        var banner = (await player.Ask("ims", new { eId = 1 }))["ims"]!["iZMp"]!["reels-banner"]!;
        // 4 March is a Wednesday, and the week ends with the Monday after it at midnight UTC. The
        // reply gives the end in seconds, not milliseconds.
        var end = DateTimeOffset.Parse("2026-03-09T00:00:00Z").ToUnixTimeSeconds();
        Assert.Equal(end, (long)banner["vLt"]!["exs"]!);
    }

    [Theory]
    [InlineData("video")]
    [InlineData("piggy-video")]
    public void An_advert_pays_more_to_whoever_plays_for_more(string message)
    {
        // Single throws when the id is missing or doubled in the plan, and below also when the
        // advert gives more than one kind of goods.
        var gift = MessagePlan.Load().Messages.Single(one => one.Id == message).Offers[0];
        var rich = new Account
        {
            Experience = Levels.Start(40),
            Games = new() { HighestBet = 50_000 },
        };
        Assert.Equal(gift.Goods.Values.Single() * rich.Measure / 1000, gift.GivenTo(rich).Goods.Values.Single());
    }

    [Fact]
    public async Task An_advert_pays_so_often_a_day()
    {
        await using var server = await Start("2026-03-04", games: 12);
        using var player = await Visitor.LogIn(server, Device);
        // The advert isn't among the messages of this day, so it is added by the command for
        // administrators.
        await player.Ask("admin/messages/include", new { message = "video" });
        var most = MessagePlan.Load().Messages.Single(message => message.Id == "video").TimesADay;
        // The clock moves a day on after each round. The second round must give the same answers
        // as the first, which shows that the count starts again with the day.
        for (var day = 0; day < 2; day++, _now.Advance(TimeSpan.FromDays(1)))
        {
            var answers = new List<string?>();
            // Asks one time more than is allowed: with a limit of 3 the answers would be S, S, S,
            // F.
            for (var i = 0; i <= most; i++)
                answers.Add(
                    (string?)(await player.Ask("claimDynamicBonus", new { aVe = new { vae = "video" } }))["sts"]
                );
            Assert.Equal([.. Enumerable.Repeat("S", most), "F"], answers);
        }
    }

    [Fact]
    public async Task Each_step_of_the_ladder_opens_the_next()
    {
        await using var server = await Start("2026-03-04", games: 12);
        using var player = await Visitor.LogIn(server, Device);
        var before = await player.Ask("ims", new { eId = 1 });
        Assert.Equal(0, PercentOnBanner(before));
        var steps = before["ims"]!["iZMp"]!["ladder"]!["acs"]!;
        // The third step is tried before any other has been taken and must be refused, although
        // its value was in the reply.
        Assert.Equal("F", (string?)(await player.Ask("claimDynamicBonus", new { aVe = steps[2]!["aVe"] }))["sts"]);
        var first = await player.Ask("claimDynamicBonus", new { aVe = steps[0]!["aVe"] });
        // The reply to a claim brings the messages anew, so the progress and the banner can be
        // read from it without asking again.
        Assert.Equal(1, (int)first["ims"]!["iZMp"]!["ladder"]!["oPs"]!["stp"]!);
        Assert.Equal(80, PercentOnBanner(first));

        static int PercentOnBanner(JsonNode reply) =>
            (int)reply["ims"]!["iZMp"]!["ladder-banner"]!["acs"]![0]!["dCt"]!["pMe"]!;
    }

    [Theory]
    // The day, the games played, the offer, and how many of two late payments for it are delivered.
    [InlineData("2026-03-02", 5, "welcome", 1)]
    [InlineData("2026-03-04", 12, "ladder-2-105668", 0)]
    [InlineData("2026-03-07", 12, "weekend-1", 1)]
    [InlineData("2026-03-07", 12, "weekend-2", 0)]
    [InlineData("2026-03-06", 12, "weekend-1", 0)]
    [InlineData("2026-03-07", 0, "welcome", 0)]
    [InlineData("2026-03-07", 0, "coins-1", 2)]
    [InlineData("2026-03-07", 0, "piggy-1", 0)]
    public async Task What_a_player_can_have_once_is_delivered_once(string today, int games, string offer, int times)
    {
        await using var server = await Start(today, games);
        using var player = await Visitor.LogIn(server, Device);
        var plan = MessagePlan.Load();
        // An offer that the plan doesn't find still needs a product to ask for, and this one takes
        // its place.
        var product = plan.FindPackage(offer)?.ExternalId ?? "0.99_usd_package";
        var payments = new List<string?>();
        // Both payments are begun before either is delivered. The limit of one must therefore hold
        // at delivery too, not just when a payment begins.
        for (var i = 0; i < 2; i++)
        {
            // The id is null when the product can't be bought now, for example weekend-1 on Friday
            // 6 March. The null goes through the next steps and counts as not delivered.
            payments.Add((string?)(await player.Ask("testPayment", new { product }))["id"]);
            await player.Ask("testPaymentState", new { id = payments[i], choice = "later" });
        }
        _now.Advance(TimeSpan.FromMinutes(1));
        var delivered = 0;
        foreach (var id in payments)
            delivered += (string?)(await player.Ask("purchase", new { tId = id }))["sts"] == "S" ? 1 : 0;
        Assert.Equal(times, delivered);
        // Nothing may stay open, whether the payments were delivered or not.
        Assert.Empty((await player.Ask("testPayments", new { }))["payments"]!.AsArray());
    }

    /// <summary>The player is shown the offers at level 12, and pays for them at level 20.</summary>
    [Theory]
    [InlineData("2026-03-02")]
    [InlineData("2026-03-05")]
    [InlineData("2026-03-06")]
    [InlineData("2026-03-07")]
    public async Task Packages_grow_with_the_player_and_bring_what_he_was_shown(string today)
    {
        await using var server = await Start(today, games: 12, level: 12);
        using var player = await Visitor.LogIn(server, Device);
        var ims = (await player.Ask("ims", new { eId = 1 }))["ims"]!;
        // The last package in the shop gives 20000 coins at level 12. This fixes the starting
        // point before the level changes.
        Assert.Equal(20_000, (long)ims["bPe"]!["pks"]!.AsArray()[^1]!["gLt"]![0]!["quy"]!);
        var offers = ims["bPe"]!["pks"]!.AsArray().Select(package => (Value: package!["aVe"]!, Content: package));
        // Adds the offers in the zones to the packages of the shop. Actions with the aId 2 are
        // taken, as they carry a product that can be paid for.
        offers = offers
            .Concat(
                from zone in ims["iZMp"]!.AsObject()
                from action in zone.Value!["acs"]!.AsArray()
                where (int)action!["aId"]! == 2
                select (action["aVe"]!, action["dCt"]!)
            )
            .ToArray();
        if (ims["iZMp"]!["choice"] is { } choice)
        {
            // The zone with the choice isn't there on all of the days. The answer has the value to
            // pay with but not the goods, so the expected 130000 coins are written out here.
            var bundle = await player.Ask("getDiyOffer", new { mDa = (string?)choice["mDa"], cOs = new[] { 1, 3, 5 } });
            offers = offers.Append((bundle["aVe"]!, JsonNode.Parse("""{"gLt":[{"gTe":"C","quy":130000}]}""")!));
        }
        // From here on packages would be measured by level 20. The values in the offers still come
        // from level 12, and their amounts are what must be delivered.
        await player.Ask("admin/level/setLevel", new { level = 20 });
        foreach (var (value, content) in offers)
        {
            var payment = (await player.Ask("testPayment", new { product = (string?)value["ePId"] }))["id"];
            // A step that isn't open yet can't be bought, and a bundle has no goods before the player has chosen them.
            if (payment is null || content["oGLt"] is JsonArray { Count: > 0 })
                continue;
            var web = await player.Ask("getExternalOffer", new { aVe = value });
            await player.Ask("testPaymentState", new { id = (string?)payment, choice = "paid" });
            var bought = await player.Ask("purchase", new { tId = (string?)payment });
            // A wheel shows several prizes, and rIx in the answer says which of them was won;
            // other offers show their goods directly.
            var shown = content["gSLt"] is JsonArray { Count: > 0 } wheel
                ? Coins(wheel[(int)bought["rIx"]!]!)
                : Coins(content["gLt"]!);
            Assert.Equal(shown, Coins(bought["rGs"]!));
            // Without extra goods the web store isn't recommended for this offer, and there is
            // nothing more to compare.
            if (web["eGLt"] is not { } extra)
                continue;
            // The extra is a tenth, rounded down: 20000 coins bring 2000 more. Fewer than 10 coins
            // would bring none, which the next check rules out.
            Assert.Equal(shown / 10, Coins(extra));
            // The web store is only recommended when it gives more.
            Assert.NotEqual(0, Coins(extra));
        }
        // The player has also bought a plan with a gift for each day.
        ims = (await player.Ask("ims", new { eId = 1 }))["ims"]!;
        // Before the purchase the first action of this zone sells the plan; now it is a gift that
        // can be claimed, hence the new request above.
        var gift = ims["iZMp"]!["giftPlan"]!["acs"]![0]!;
        Assert.Equal(8000, Coins(gift["dCt"]!["gLt"]!));
        Assert.Equal(8000, Coins((await player.Ask("claimDynamicBonus", new { aVe = gift["aVe"] }))["rGs"]!));
        // The gift that begins a row of steps brings what it shows, though the player has bought none of them.
        var step = ims["iZMp"]!["stepOffer"]!["acs"]![0]!;
        Assert.Equal(6000, Coins(step["dCt"]!["gLt"]!));
        Assert.Equal(6000, Coins((await player.Ask("claimDynamicBonus", new { aVe = step["aVe"] }))["rGs"]!));
        // A package of a higher level can't be bought.
        Assert.Null((await player.Ask("testPayment", new { product = "0.99_usd_coins-1m1000000" }))["id"]);

        // Adds up the coins and passes over goods of other kinds, so a package with coins and
        // something else is compared by its coins.
        static long Coins(JsonNode goods) =>
            goods.AsArray().Where(good => (string?)good!["gTe"] == "C").Sum(good => (long)good!["quy"]!);
    }

    /// <summary>The sale is over by the time of the last gifts.</summary>
    [Fact]
    public async Task Each_gift_of_a_bought_calendar_is_what_its_day_shows()
    {
        await using var server = await Start("2026-03-02", games: 12, level: 20);
        using var player = await Visitor.LogIn(server, Device);
        // As long as the calendar isn't bought, its first day carries the product that sells it.
        var product = (string?)(await Days())[0]!["aVe"]!["ePId"];
        var payment = (string?)(await player.Ask("testPayment", new { product }))["id"];
        await player.Ask("testPaymentState", new { id = payment, choice = "paid" });
        await player.Ask("purchase", new { tId = payment });
        _now.Advance(TimeSpan.FromDays(8));
        // Asks again after the purchase and the eight days, since the values from before were for
        // buying. The list is read once, before the first gift is taken.
        foreach (var day in await Days())
        {
            var gift = await player.Ask("claimDynamicBonus", new { aVe = day!["aVe"] });
            // Compares the JSON texts, so the kinds, the amounts and the order of the goods must
            // all agree.
            Assert.Equal($"{day["dCt"]!["gLt"]}", $"{gift["rGs"]}");
        }

        async Task<JsonArray> Days() =>
            (await player.Ask("ims", new { eId = 1 }))["ims"]!["iZMp"]!["giftPlan"]!["acs"]!.AsArray();
    }

    /// <summary>
    /// Three different options make a bundle. Two are too few, a repeated one doesn't count as a
    /// third, and 7 is refused although the number of options is right.
    /// </summary>
    [Theory]
    [InlineData("S", 1, 2, 3)]
    [InlineData("F", 1, 2)]
    [InlineData("F", 1, 2, 2)]
    [InlineData("F", 1, 2, 7)]
    public async Task A_bundle_is_what_the_player_has_chosen(string status, params int[] options)
    {
        await using var server = await Start("2026-03-06", games: 12);
        using var player = await Visitor.LogIn(server, Device);
        var bundle = await player.Ask("getDiyOffer", new { mDa = "choice", cOs = options });
        Assert.Equal(status, (string?)bundle["sts"]);
        if (status != "S")
            return;
        // This plan is loaded anew and knows nothing of the request to the server, so the id alone
        // must say what the player has chosen.
        var (plan, id) = (MessagePlan.Load(), (string)bundle["aVe"]!["vae"]!);
        Assert.Equal(4_700, plan.FindPackage(id)!.Goods["C"]);
        // The way back from the product must lead to the same bundle, or a payment couldn't be
        // matched with its goods.
        Assert.Equal(id, plan.FindProduct((string)bundle["aVe"]!["ePId"]!)!.Id);
        Assert.Equal($"{id}-web", plan.FindPackage($"{id}-web")!.Id);
    }

    [Fact]
    public async Task A_calendar_of_a_week_gives_one_thing_a_day()
    {
        await using var server = await Start("2026-03-03", games: 12);
        using var player = await Visitor.LogIn(server, Device);
        var calendar = (await player.Ask("ims", new { eId = 1 }))["ims"]!["iZMp"]!["calendar"]!;
        // 3 March is a Tuesday. The player registered 30 days before, so Monday counts as missed,
        // and the other days are open or still to come.
        Assert.Equal("-,0,0,0,0,0,0", (string?)calendar["oPs"]!["tkn"]);
        var days = calendar["acs"]!.AsArray();
        var gifts = days.Select(day => (string)day!["aVe"]!["vae"]!).ToArray();
        async Task<string?> Take(int day) =>
            (string?)(await player.Ask("claimDynamicBonus", new { aVe = new { vae = gifts[day] } }))["sts"];

        // The elements are evaluated from left to right: Wednesday is too early, Tuesday works
        // once and then no more, and Monday is over.
        Assert.Equal(["F", "S", "F", "F"], [await Take(2), await Take(1), await Take(1), await Take(0)]);
        Assert.False((await player.Ask("ims", new { eId = 1 }))["ims"]!["iZMp"]!.AsObject().ContainsKey("calendar"));
    }

    [Theory]
    // The day, how many minutes before its noon the player registered, and the gifts of the week: x for days before the
    // registration, - for a missed gift, 0 for all others.
    [InlineData("2026-03-05", 60, "x,x,x,0,0,0,0")]
    [InlineData("2026-03-05", 24 * 60, "x,x,-,0,0,0,0")]
    [InlineData("2026-03-05", 7 * 24 * 60, "-,-,-,0,0,0,0")]
    public async Task No_gift_was_missed_before_the_player_came(string today, int minutes, string taken)
    {
        // The games stay at 1 because Start heeds the minutes only up to 5 games. The day is a
        // Thursday at noon: 60 minutes before is still Thursday, a day before is Wednesday, and a
        // week before makes the three days gone by missed gifts.
        await using var server = await Start(today, games: 1, minutes: minutes);
        using var player = await Visitor.LogIn(server, Device);
        var calendar = (await player.Ask("ims", new { eId = 1 }))["ims"]!["iZMp"]!["calendar"]!;
        Assert.Equal(taken, (string?)calendar["oPs"]!["tkn"]);
    }

    /// <summary>The player has seen offers that end with this Sunday, and takes them some minutes after midnight.</summary>
    [Theory]
    [InlineData(5, true)]
    [InlineData(15, false)]
    public async Task What_a_player_has_before_him_is_his_for_a_while(int minutesAfter, bool isHis)
    {
        await using var server = await Start("2026-03-08", games: 12);
        using var player = await Visitor.LogIn(server, Device);
        var zones = (await player.Ask("ims", new { eId = 1 }))["ims"]!["iZMp"]!;
        // The server starts at noon, so twelve hours lead to midnight and the minutes count from
        // there. Five minutes after the end are still allowed, fifteen are not.
        _now.Advance(TimeSpan.FromHours(12) + TimeSpan.FromMinutes(minutesAfter));
        var product = (string?)zones["weekend"]!["acs"]![0]!["aVe"]!["ePId"];
        Assert.Equal(isHis, (await player.Ask("testPayment", new { product }))["id"] != null);
        // Index 6 is Sunday, the last day of the week. The value comes from the reply before
        // midnight, as a client would still have it on the screen.
        var gift = await player.Ask("claimDynamicBonus", new { aVe = zones["calendar"]!["acs"]![6]!["aVe"] });
        Assert.Equal(isHis, (string?)gift["sts"] == "S");
    }

    [Fact]
    public async Task Each_day_of_the_winter_calendar_opens_once_and_not_before()
    {
        await using var server = await Start("2026-12-03", games: 12);
        using var player = await Visitor.LogIn(server, Device);
        async Task<JsonObject> Days() => (await player.Ask("ims", new { eId = 1 }))["ims"]!["iZMp"]!.AsObject();
        // Days that aren't open yet have an action with a value too, which lets the test try day 4
        // too early.
        string Gift(JsonObject days, int day) => (string)days[$"advent-{day}"]!["acs"]![0]!["aVe"]!["vae"]!;
        async Task<string?> Take(string gift) =>
            (string?)(await player.Ask("claimDynamicBonus", new { aVe = new { vae = gift } }))["sts"];

        var days = await Days();
        // The label has the number of the day plus 50: 51 for the first and 74 for the 24th.
        Assert.Equal("L51", (string)days["advent-1"]!["lon"]!);
        Assert.Equal("L74", (string)days["advent-24"]!["lon"]!);
        // On 3 December day 3 can be taken once, day 1 can be made up for since the player was
        // there already, and day 4 has to wait.
        Assert.Equal(
            ["S", "F", "S", "F"],
            [await Take(Gift(days, 3)), await Take(Gift(days, 3)), await Take(Gift(days, 1)), await Take(Gift(days, 4))]
        );
        days = await Days();
        // A taken day keeps its action but loses the content. Day 2, which is past but not taken,
        // still shows what it gives.
        Assert.Null(days["advent-3"]!["acs"]![0]!["dCt"]);
        Assert.NotNull(days["advent-2"]!["acs"]![0]!["dCt"]);
    }

    /// <summary>The gifts of the days before the player registered can't be taken.</summary>
    /// <summary>Clients that start in November are told when the next calendar begins.</summary>
    [Theory]
    [InlineData("2026-11-30")]
    [InlineData("2026-12-03")]
    public void The_winter_calendar_is_that_of_this_year(string today) =>
        Assert.Equal(
            DateTimeOffset.Parse("2026-12-01T00:00:00Z"),
            MessagePlan.Load().CalendarStart(DateTimeOffset.Parse($"{today}T12:00:00Z"))
        );

    [Fact]
    public async Task Who_comes_in_the_middle_of_the_winter_calendar_begins_there()
    {
        // One game makes Start register the player an hour before noon on 3 December, so days 1
        // and 2 lie before his time. With 12 games he would have been there for 30 days and could
        // still take day 1.
        await using var server = await Start("2026-12-03", games: 1);
        using var player = await Visitor.LogIn(server, Device);
        var days = (await player.Ask("ims", new { eId = 1 }))["ims"]!["iZMp"]!;
        var open = Enumerable.Range(1, 24).Where(day => days[$"advent-{day}"]!["acs"]![0]!["dCt"] != null);
        Assert.Equal(3, open.First());
        var first = (string?)days["advent-1"]!["acs"]![0]!["aVe"]!["vae"];
        Assert.Equal("F", (string?)(await player.Ask("claimDynamicBonus", new { aVe = new { vae = first } }))["sts"]);
    }

    [Fact]
    public async Task Goods_are_exchanged_for_gems_as_long_as_there_are_some()
    {
        await using var server = await Start("2026-03-02", games: 12);
        using var player = await Visitor.LogIn(server, Device);
        async Task<JsonNode> Exchange(string offer) =>
            await player.Ask("imsExchange", new { aVe = new { vae = offer } });
        // Start gives 40 gems and the exchange costs 15, so 25 are left after this one.
        var gems = (await Exchange("hammers-gems"))["cGs"]?[0]?["quy"];
        Assert.NotNull(gems);
        // A refused exchange names no gems, which ends the loop. Here it runs once, from 25 to 10,
        // and the next try fails because 10 is less than 15. The expected value is worked out
        // before the assignment in the second argument changes the number.
        while ((await Exchange("hammers-gems"))["cGs"]?[0]?["quy"] is { } left)
            Assert.Equal((int)gems - 15, (int)(gems = left));
        Assert.True((int)gems < 15);
        // What costs gems can't be claimed as a gift.
        Assert.Equal(
            "F",
            (string?)(await player.Ask("claimDynamicBonus", new { aVe = new { vae = "hammers-gems" } }))["sts"]
        );
    }

    /// <summary>Starts a server at noon of a given day, with a player who has registered before.</summary>
    private async Task<GameServer> Start(
        string today,
        int games,
        int level = 1,
        int streak = 1,
        int minutes = 60,
        int table = 101
    )
    {
        _now = new FakeTimeProvider(DateTimeOffset.Parse($"{today}T12:00:00Z"));
        // Players with more than 5 games count as old ones and get an account of 30 days, whatever
        // the minutes say. Up to 5 games the minutes decide, 60 unless a test gives others.
        var registration = games > 5 ? _now.GetUtcNow().AddDays(-30) : _now.GetUtcNow().AddMinutes(-minutes);
        // The store must be closed before the server opens the same folder, which is why it has a
        // block of its own.
        using (var store = Store.Open(_folder))
        {
            // The accounts get a clock of their own that stands at the registration, while the
            // server runs with _now. The difference between the two is the age of the account.
            var accounts = new Accounts(store, new FakeTimeProvider(registration));
            // On a folder that has been used before this changes the same account again: games,
            // streak, gems and experience are set anew, while messages seen and gifts taken stay
            // as they were.
            accounts.Change(
                accounts.SignIn(Device, 2000).Id,
                account =>
                {
                    (account.Games.Played, account.Games.Streak) = (games, streak);
                    (account.Gems, account.Experience) = (40, Levels.Start(level));
                    // The highest bet follows the level, so that the two fit together where
                    // packages and gifts are measured by the player.
                    account.Games.HighestBet = (int)Levels.Stake(level);
                    account.Games.Tables.Add(table);
                }
            );
        }
        return await GameServer.StartAsync(
            new()
            {
                DataFolder = _folder,
                Time = _now,
                Debug = true,
            }
        );
    }

    private static string Pack(string text)
    {
        // The text travels as gzip in Base64. The inner using must end before ToArray, because the
        // end of the compressed data is written only on disposal; a MemoryStream can still be read
        // with ToArray after it has been closed.
        using var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionMode.Compress))
            gzip.Write(Encoding.UTF8.GetBytes(text));
        return Convert.ToBase64String(packed.ToArray());
    }

    /// <summary>
    /// Gives the ids of the zones in the first entry of des for an occasion. The result is empty
    /// when the occasion isn't named and also when its list has no entries, so tests that must tell
    /// these apart look at evs themselves.
    /// </summary>
    private static IEnumerable<string> Shown(JsonNode ims, int occasion) =>
        ims["evs"]![$"{occasion}"]?["des"]!.AsArray().FirstOrDefault()?["iZs"]?.AsArray().Select(id => (string)id!)
        ?? [];

    /// <summary>A player who is logged in at the socket and asks over HTTP.</summary>
    private sealed class Visitor(Player player, HttpClient http) : IDisposable
    {
        public static async Task<Visitor> LogIn(GameServer server, string device)
        {
            var player = new Player(server.Port);
            // The login at the socket has to come first, since its answer holds the token without
            // which the HTTP client can't say who is asking.
            player.Send("L1", device, 2, 1000000);
            var http = new HttpClient { BaseAddress = server.Address };
            http.DefaultRequestHeaders.Add("Auth-Token", (await player.Receive("L1")).GetString(2));
            return new(player, http);
        }

        /// <summary>
        /// Posts the request to the path of the command and unwraps the answer, which is an object
        /// with the command as its key. The HTTP status isn't checked: refusals show in the
        /// content, as "F" in sts or as a field that is missing.
        /// </summary>
        public async Task<JsonNode> Ask(string command, object request)
        {
            var answer = await http.PostAsJsonAsync($"api/{command}", request);
            return (await answer.Content.ReadFromJsonAsync<JsonNode>())![command]!;
        }

        /// <summary>
        /// Goes through the socket of the player and not over HTTP, and waits for the answer, so
        /// the change is in place before the next request.
        /// </summary>
        public Task<MMessage> Cheat(string code, params object?[] values) => player.Ask(code, values);

        /// <summary>Reports which messages the player has seen, and returns the status of the answer.</summary>
        public async Task<HttpStatusCode> Report(string packed) =>
            (await http.PostAsJsonAsync("impressions", new { d = packed })).StatusCode;

        public void Dispose()
        {
            http.Dispose();
            player.Dispose();
        }
    }
}
