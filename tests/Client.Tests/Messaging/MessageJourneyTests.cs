/*
 * Runs the whole client against a game server and checks what a player finds after logging in:
 * purses, banners, tables and promotions. A test that needs an experienced player calls LetPlay
 * first, then starts a server over the same data folder and logs in, so the changed account is
 * what the client meets. Start gives the server a clock that stands still, while tests that need
 * moving time share one ManualTime between server and client. LogIn returns only when the login
 * messages are there, so the tests can look them up at once.
 */
using Kestrune.LocalServer;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.Client.Tests.Messaging;

/// <summary>The client with the messages of a real server: purses, calendars and promotions.</summary>
public sealed class MessageJourneyTests : IDisposable
{
    /// <summary>What the log says when the server was told that the player has seen a message.</summary>
    private const string Report = "Tracking data sent";

    /// <summary>
    /// The weekday matters: the calendar's test expects the card of this day to be open. Being at
    /// noon, midnight is exactly twelve hours away.
    /// </summary>
    private static readonly DateTimeOffset Tuesday = new(2026, 3, 3, 12, 0, 0, TimeSpan.Zero);
    private static readonly DateTimeOffset Wednesday = Tuesday.AddDays(1);

    /// <summary>
    /// Client and server both write below this folder. The test framework makes a new instance for
    /// each test, so no test sees the accounts of another.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;

    private string ServerFolder => Path.Combine(_folder, "server");

    /// <summary>
    /// The tests dispose their clients and servers before they return, so these no longer hold
    /// files when the folder is deleted.
    /// </summary>
    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task A_new_player_finds_a_store_and_no_offers()
    {
        await using var server = await Start();
        using var client = LogIn(server);
        Assert.Equal("Z1", Bg.M.cashier.Layout);
        Assert.All(Bg.M.cashier.Cashier_packages, package => Assert.True(package.GoodsList.GetGoodsCoinsValue() > 0));
        Assert.Equal("0.99", IMSModelParser.ParseCashierItem(Bg.C.ims.imsHandler.GetIZone("refill")!, 0).Price);
        // The stage runs on for a while, so that a popup that opens late would still be noticed.
        client.Stage.Run(2);
        Assert.Null(Bg.C.popups.activePopup);
        Assert.Empty(Bg.V.lobby!.Node.FindAll<IMSBannerView>());
        Assert.Empty(client.Problems);
    }

    /// <summary>The server has added the coins already, but the player is to see them come.</summary>
    [Fact]
    public async Task A_new_day_fills_the_purse_before_the_players_eyes()
    {
        // A new player's 2000 coins less 1650 leave 350, which is what the client shows first. The
        // click then brings the balance back to 2000.
        await LetPlay(games: 5, coins: -1650);
        await using var server = await Start(Wednesday);
        using var client = LogIn(server);
        client.Await(() => Bg.C.popups.activePopup is BonusCodePopup { isDisplayed: true });
        Assert.Equal(350, Bg.M.player.balance);
        Bg.C.popups.activePopup!.Node.Descendant("btn")!.Get<Button>()!.Click();
        client.Await(() => Bg.M.player.balance == 2000 && Bg.C.popups.activePopup == null);
        Assert.Empty(client.Problems);
    }

    [Fact]
    public async Task Whoever_loses_everything_after_midnight_finds_the_new_purse_ready()
    {
        // This takes all of the 2000 coins, so the player can't afford a game and is shown the
        // purse.
        await LetPlay(games: 5, coins: -2000);
        var midnight = Tuesday.AddHours(12);
        // Server and client share this clock. It starts a minute before midnight, so the purse is
        // seen first while it is not ready and then when it is.
        var time = new ManualTime(midnight.AddMinutes(-1));
        await using var server = await GameServer.StartAsync(new() { DataFolder = ServerFolder, Time = time });
        using var client = new WholeClient(_folder, server, time: time);
        client.AwaitLobby();
        Assert.False(ShowPurse().IsReady);
        // The minute that is left has to pass here, hence the explicit limit for the wait.
        client.Await(() => time.GetUtcNow() > midnight, most: 120);
        ShowPurse().Node.Get<Button>()!.Click();
        Bg.C.popups.activePopup!.Node.Descendant("play")!.Get<Button>()!.Click();
        client.Await(() => Bg.C.popups.activePopup is BonusCodePopup { isDisplayed: true });
        Bg.C.popups.activePopup!.Node.Descendant("btn")!.Get<Button>()!.Click();
        client.Await(() => Bg.M.player.balance == 2000 && Bg.C.popups.activePopup == null);
        Assert.Empty(client.Problems);

        // Opens the popup for missing coins afresh, so its view reflects the present time and not
        // that of an earlier call. The last of its free things is the purse, and the index fails
        // if there is none.
        FreeThingView ShowPurse()
        {
            Bg.C.popups.ClearAllPopups();
            Bg.C.store.OpenInsufficiantFundsPopup(100, fifo: false);
            client.Await(() => Bg.C.popups.activePopup is InsufficientFundsPopup { isDisplayed: true });
            return Bg.C.popups.activePopup!.Node.FindAll<FreeThingView>()[^1];
        }
    }

    [Fact]
    public async Task The_banner_of_the_calendar_leads_to_the_gift_of_the_day_and_leaves_with_it()
    {
        await LetPlay(games: 5);
        var time = new ManualTime(Tuesday);
        await using var server = await GameServer.StartAsync(new() { DataFolder = ServerFolder, Time = time });
        using var client = LogIn(server, time);
        var balance = Bg.M.player.balance;
        // The other banner is the offer for new players.
        client.Await(() => Bg.V.lobby!.Node.FindAll<IMSBannerView>().Count == 2);
        // The calendar's banner is the second one, after the offer for new players.
        Bg.V.lobby!.Node.FindAll<IMSBannerView>()[1].Node.Find<Button>()!.Click();
        // There is one card for each day of the week, and a count of seven means that they have
        // all been made.
        client.Await(() => Bg.C.popups.activePopup is BundlePromotionPopup { view.viewRefs.offers.Count: 7 });
        var popup = (BundlePromotionPopup)Bg.C.popups.activePopup!;
        var cards = popup.view.viewRefs.offers;
        client.Await(() => cards[1].isOpen);
        // The week begins with Monday at 0, so Tuesday is card 1, and no other day's gift may be
        // open.
        Assert.Single(cards, card => card.isOpen);
        Assert.Equal("TUESDAY", cards[1].container.Descendant("day")!.Get<Label>()!.Text);
        cards[1].buttonAction!.Click();
        client.Await(() => Bg.M.player.balance == balance + 150);
        client.Await(() => Bg.C.popups.activePopup == null);
        // Once the gift is taken, the calendar's banner has to leave and only the other one may
        // remain.
        Assert.Single(Bg.V.lobby!.Node.FindAll<IMSBannerView>());
        Assert.Empty(client.Problems);
    }

    [Fact]
    public async Task A_message_leads_to_tables_that_stand_in_no_room()
    {
        await LetPlay(games: 15, experience: 5000, coins: 50_000);
        await using var server = await Start();
        using var client = LogIn(server);
        client.Await(() => Bg.C.ims.imsHandler.GetIZone("quick-tables") != null);
        var message = Bg.C.ims.imsHandler.GetIZone("quick-tables")!;
        // The message opens by itself only once, so it mustn't count as seen if a game begins before it appears.
        var unseen = Bg.C.ims.imsFactory.CreateImsPopup(message, 0);
        client.Await(() => unseen.State == PromiseState.Resolved);
        // The condition is never true, so this only lets time pass in which a mistaken report
        // could reach the log.
        client.TryAwait(() => false, 1);
        Assert.DoesNotContain(Report, client.Log());
        // This time the popup is really displayed, and only now may the report appear in the log.
        Bg.C.popups.DisplayPopup(() => Bg.C.ims.imsFactory.CreateImsPopup(message, 0), PopupDisplayMode.ShowAndRemove)
            .Done();
        client.Await(() => Bg.C.popups.activePopup is OpenTablePopup { isDisplayed: true });
        client.Await(() => client.Log().Contains(Report, StringComparison.Ordinal));
        var tables = Bg.C.popups.activePopup!.Node.FindAll<SpecialTableView>();
        // The player can't afford the third table.
        Assert.Equal(2, tables.Count);
        tables[0].Node.Find<Button>()!.Click();
        client.Await(() => Bg.C.popups.activePopup is FindGamePopup);
        Assert.Equal(911, Bg.M.gameCollection.tableId);
        Assert.Empty(client.Problems);
    }

    [Fact]
    public async Task What_is_bought_in_a_promotion_is_shown_there_and_opens_the_next_step()
    {
        await LetPlay(games: 10);
        await using var server = await Start(Wednesday);
        using var client = LogIn(server);
        var balance = Bg.M.player.balance;
        // The banner has to be in the carousel before its action is executed, or the lookup below
        // could give null.
        client.Await(() =>
            Bg.C.ims.imsHandler.GetBanners(BgIMSConsts.BANNER_CAROUSLE).Any(b => b.Id == "ladder-banner")
        );
        Bg.C.ims.imsHandler.ExecuteAction(Bg.C.ims.imsHandler.GetIZone("ladder-banner")!, 0);
        client.Await(() => Bg.C.popups.activePopup is BundlePromotionPopup { view.viewRefs.offers.Count: 4 });
        var popup = (BundlePromotionPopup)Bg.C.popups.activePopup!;
        var cards = popup.view.viewRefs.offers;
        Ask(0);
        client.Await(() => cards[1].isOpen);
        // The first step is free and brings 300 coins without a payment.
        Assert.Equal(balance + 300, Bg.M.player.balance);
        Ask(1);
        // The questions on the way to the payment lie over the promotion's popup.
        foreach (var button in new[] { "internalButton", "continueButton", "payButton" })
        {
            // Each button appears only after the one before it was clicked. Comparing with true
            // makes a button that is missing count as not usable yet.
            client.Await(() => popup.Node.Descendant(button)?.Get<Button>()?.IsUsable == true);
            popup.Node.Descendant(button)!.Get<Button>()!.Click();
        }
        // The next card may open only when the payment is out of the way and the promotion is
        // displayed again.
        client.Await(() => popup.isDisplayed && cards[2].isOpen);
        // The 2100 coins are the 300 of the first step and 1800 of the second.
        Assert.Equal(balance + 2100, Bg.M.player.balance);
        Assert.Empty(client.Problems);

        // The button is clicked only once its card is open, since the cards open one after the
        // other.
        void Ask(int step)
        {
            client.Await(() => cards[step].isOpen);
            cards[step].buttonAction!.Click();
        }
    }

    /// <summary>
    /// The clock does not move by itself, so the day stays the same however long the test takes.
    /// Without an argument it is Tuesday.
    /// </summary>
    private Task<GameServer> Start(DateTimeOffset? now = null) =>
        GameServer.StartAsync(new() { DataFolder = ServerFolder, Time = new FakeTimeProvider(now ?? Tuesday) });

    /// <summary>
    /// The lobby appears first and the login messages are awaited after it. A test that looked up a
    /// message before they came could find null.
    /// </summary>
    private WholeClient LogIn(GameServer server, ManualTime? time = null)
    {
        var client = new WholeClient(_folder, server, time: time);
        client.AwaitLobby();
        client.Await(() => Bg.C.ims.imsHandler.HasEvent($"{BgIMSConsts.TRIGGER_LOGIN}"));
        return client;
    }

    /// <summary>Changes the only player's account, as if that player had played before.</summary>
    private async Task LetPlay(int games, double experience = 0, long coins = 0)
    {
        // Logging in once makes the server create the account. The client and then the server are
        // closed before the store in the same folder is opened.
        await using (var server = await Start())
        using (LogIn(server)) { }
        using var store = Store.Open(ServerFolder);
        var accounts = new LocalServer.Accounts(store, TimeProvider.System);
        // Single demands exactly one account. The number of games replaces the old one, while
        // experience and coins are added, so a negative number takes coins away.
        accounts.Change(
            store.Do(LocalServer.Accounts.ReadAll).Single().Id,
            account =>
                (account.Games.Played, account.Experience, account.Coins) = (
                    games,
                    account.Experience + experience,
                    account.Coins + coins
                )
        );
    }
}
