/*
 * Tests purchases whose payment and delivery are torn apart by a closed client, a game, a browser
 * page or a lost server. The data folder and the clock are shared by the clients and servers of a
 * test, so a second Start or StartServer goes on where the last one ended. Browser.Opener stands
 * in for the browser: it either keeps the page's address or ends the payment at once through
 * EndPayment. Tests that replace the server must stop the old one first and keep the new one in
 * _server, which DisposeAsync stops. Most finish by checking that the goods came, and several that
 * they came just once.
 */
using System.Text.Json.Nodes;
using Kestrune.Client.Debug;
using Kestrune.Client.Tests.Game;
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Economy;

/// <summary>Purchases that are paid or delivered late: during a game, in the browser, or after the program was closed.</summary>
public sealed class UnfinishedPurchaseTests : IAsyncLifetime
{
    private const long Coins = 1000;

    /// <summary>The seconds after which a delayed payment has arrived and the client has asked for it.</summary>
    private const double LatestPayment = 50;

    /// <summary>
    /// The server keeps its data in a subfolder of this one. As long as it exists, later starts in
    /// the same test find the same player and payments.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private readonly ManualTime _time = new();
    /// <summary>
    /// Not fixed, since tests put another server in its place. Whichever is here last is stopped at
    /// the end.
    /// </summary>
    private GameServer _server = null!;

    public async ValueTask InitializeAsync() => _server = await StartServer(isDebug: false);

    public async ValueTask DisposeAsync()
    {
        // The server is stopped before its folder is deleted, as it may still use the files there.
        await _server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void What_was_paid_before_the_game_ended_comes_with_the_next_start_and_only_then()
    {
        long before;
        using (var client = Start())
        {
            before = Bg.M.player.balance;
            var payments = new TestPayments(Bg.C.store.bgCommManager);
            var product = Bg.M.cashier.Cashier_packages.Find(package => package.Id == "coins-1")!.External_id;
            // The payment is begun and paid at the server without the store knowing, as if the
            // program had been closed between the payment and the delivery.
            var payment = payments.Begin(product).Then(id => payments.Choose(id, TestPayments.Paid));
            // Without this wait the client could be closed before the payment has reached the
            // server.
            client.Await(() => payment.State == PromiseState.Resolved);
        }
        using (var client = Start())
        {
            // The coins are not in the balance yet after the start. They come with the popup that
            // tells of them.
            Assert.Equal(before, Bg.M.player.balance);
            client.Await(() => Bg.C.popups.activePopup is PaymentSuccessfulPopup { isDisplayed: true });
            Bg.C.popups.ClearAllPopups();
            client.Await(() => Bg.M.player.balance == before + Coins);
        }
        using (var client = Start())
        {
            // A third start must bring neither coins nor thanks, for the payment was used up by
            // the second.
            client.Stage.Run(3);
            Assert.Equal((before + Coins, null), (Bg.M.player.balance, Bg.C.popups.activePopup));
        }
    }

    [Fact]
    public void A_payment_that_comes_during_a_game_waits_for_the_lobby_and_counts_once()
    {
        using (var client = Start())
        {
            var payments = new TestPayments(Bg.C.store.bgCommManager);
            var product = Bg.M.cashier.Cashier_packages.Find(package => package.Id == "coins-1")!.External_id;
            // The payment is only promised here and arrives later, by which time a new client is
            // sitting in a game.
            var payment = payments.Begin(product).Then(id => payments.Choose(id, TestPayments.Later));
            client.Await(() => payment.State == PromiseState.Resolved);
        }
        using (var client = Start())
        {
            var before = Bg.M.player.balance;
            new Game.Seat(client).SitDown(Bg.M.lobby.rooms[0].tables[0].id);
            // The coins may be added during the game, but the notice has to wait until the lobby
            // is shown, so that it doesn't disturb the play.
            client.Await(() => Bg.V.HasGame() && Bg.M.player.balance == before + Coins, LatestPayment);
            Assert.IsNotType<PaymentSuccessfulPopup>(Bg.C.popups.activePopup);
            Bg.V.ShowLobby();
            client.Await(() => Bg.C.popups.activePopup is PaymentSuccessfulPopup { isDisplayed: true });
            Bg.C.popups.activePopup!.OnCloseClick();
            // Leaves time for a second delivery, which the return to the lobby might cause.
            client.Stage.Run(3);
            Assert.Equal(before + Coins, Bg.M.player.balance);
        }
    }

    [Fact]
    public void What_was_bought_in_the_web_store_during_a_game_comes_after_it()
    {
        Uri? store = null;
        // Keeps the address and returns true, which tells the client that a page was opened.
        Browser.Opener = address => (store = address) != null;
        using var client = Start();
        new Game.Seat(client).SitDown(Bg.M.lobby.rooms[0].tables[0].id);
        client.Await(() => Bg.V.HasGame() && Bg.C.popups.activePopup == null);
        Bg.C.store.OpenExternalStore();
        client.Await(() => store != null);
        using var http = new HttpClient();
        Assert.True(Task.Run(() => http.GetAsync(store)).Result.IsSuccessStatusCode);
        // HttpClient follows redirects, so the request behind the final response holds the address
        // of the payment's page, and that is where the payment is ended.
        var checkout = Task.Run(() => http.PostAsync(new Uri(store!, "/shop/buy/coins-1"), null)).Result;
        Assert.True(EndPayment(checkout.RequestMessage!.RequestUri!));
        Bg.V.ShowLobby(new());
        client.Await(() => Bg.C.popups.activePopup is PaymentSuccessfulPopup { isDisplayed: true });
    }

    [Theory]
    [InlineData("paid", nameof(PaymentSuccessfulPopup))]
    [InlineData("declined", nameof(PaymentUnSuccessfulPopup))]
    [InlineData("cancelled", null)]
    public void The_checkout_in_the_browser_decides_how_the_purchase_goes(string choice, string? popup)
    {
        // The browser decides at once: the page is answered with the given choice as soon as the
        // client opens it.
        Browser.Opener = page => EndPayment(page, choice);
        using var client = Start();
        var (before, isGivenUp, toldOf) = (Bg.M.player.balance, false, default(PurchaseRequest));
        Bg.C.store.OnPurchaseCancelled += () => isGivenUp = true;
        Bg.C.ims.ParseImsResponse(
            JsonNode.Parse("""{ "ims": { "iZMp": {}, "evs": { "5": { "des": [] } } } }""")!.AsObject()
        );
        // Messages that react to a purchase must find out which one it was.
        Bg.C.ims.OnEventTriggered(BgIMSConsts.TRIGGER_SUCCESS_DEPOSIT, _ => toldOf = Bg.C.store.lastSuccesfullPurchase);
        Bg.C.store.BuyPackage(3, "coins-1", default, PurchaseMethod.UserChoice);
        client.Await(() => Bg.C.popups.activePopup is ExternalPaymentChoicePopup);
        Press("continueButton");
        // A cancelled purchase shows no popup, so its end is recognised by the store's event
        // instead.
        client.Await(() => popup == null ? isGivenUp : Bg.C.popups.activePopup?.GetType().Name == popup);
        Bg.C.popups.ClearAllPopups();
        client.Stage.Run(1);
        // Players who choose the web store get a tenth more.
        Assert.Equal(choice == "paid" ? before + Coins + Coins / 10 : before, Bg.M.player.balance);
        // The external payment must count as finished in all three cases, or it would stand in the
        // way of the next one.
        Assert.False(Bg.C.appCharge.IsProcessingPurchase());
        // The handler noted the last purchase when the event came, so it must have been set before
        // the event. Without a payment there must be no such event.
        Assert.Equal(choice == "paid", toldOf != null);
        Assert.Empty(client.Problems);
        if (choice == "paid")
            Assert.Contains(
                $"price:{Bg.M.cashier.Cashier_packages.Find(sold => sold.Id == "coins-1")!.Price}",
                client.Log()
            );
        // Payment numbers must not be in the log, since they are enough to ask for the goods.
        Assert.DoesNotMatch("sent: .*\"(tId|exa|id)\":\"[^*\"]|purchaseId:", client.Log());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_pays_in_the_browser_can_lose_the_connection_or_be_away_for_long(bool losesConnection)
    {
        Uri? page = null;
        Browser.Opener = address => (page = address) != null;
        using var client = Start();
        var before = Bg.M.player.balance;
        Bg.C.ims.DisplayCashier(PopupDisplayMode.ShowAndRemove);
        client.Await(() => Bg.C.popups.activePopup is { isDisplayed: true });
        // The shop is kept, because the same popup must come back after the interruption with the
        // checkout still in it.
        var shop = Bg.C.popups.activePopup!;
        Bg.C.store.BuyPackage(3, "coins-1", default, PurchaseMethod.DirectExternal);
        client.Await(() => shop.Node.Find<CheckoutPopup>() != null);

        if (losesConnection)
        {
            // The ports are read before the server is stopped. The new one must take the same, or
            // the page's address would lead nowhere.
            var (port, http) = (_server.Port, _server.HttpPort);
            Task.Run(() => _server.DisposeAsync().AsTask()).Wait();
            client.Await(() => Bg.C.popups.activePopup is DisconnectPopup);
            // Whatever else the lobby has to say waits, as nothing would tell of the loss any more.
            Bg.C.popups.ShowPopup(MessagePopup.Create("news"), removeCurrent: true, fifo: true);
            // Two seconds give the waiting message its chance to push the notice of the loss
            // aside, which it must not do.
            client.Stage.Run(2);
            Assert.IsType<DisconnectPopup>(Bg.C.popups.activePopup);
            // The client must be given the new server too, since it still holds the one that was
            // stopped.
            client.Server = _server = Task.Run(() => StartServer(isDebug: false, port, http)).Result;
        }
        else
        {
            // The clock moves on by six minutes while the scene is paused, so the client meets the
            // whole absence at once when it goes on.
            client.Stage.Scene.Pause(true);
            client.Stage.Time.Advance(TimeSpan.FromMinutes(6));
            client.Stage.Scene.Pause(false);
        }
        client.Await(() => Bg.M.player.userLogedIn && Bg.C.popups.activePopup == shop);
        client.Stage.Run(2);
        // The payment is still open, so the checkout must have survived the interruption, and the
        // page opened before it must still work.
        Assert.NotNull(shop.Node.Find<CheckoutPopup>());
        Assert.True(EndPayment(page!));
        client.Await(() => Bg.C.popups.activePopup is PaymentSuccessfulPopup);
        Bg.C.popups.ClearAllPopups();
        client.Await(() => Bg.M.player.balance == before + Coins);
    }

    /// <summary>The server has handed the goods over or not, and goes away before its answer or a little later.</summary>
    [Theory]
    [InlineData("unheard", true)]
    [InlineData("unheard", false)]
    [InlineData("silent", true)]
    [InlineData("silent", false)]
    public void What_was_paid_in_the_browser_counts_once_and_is_thanked_for_once(string trick, bool isAtOnce)
    {
        Browser.Opener = page => EndPayment(page);
        // The ports are chosen beforehand, so that each Restart in this test brings the server
        // back under the same address.
        var (port, http) = (Ports.Take(), Ports.Take());
        // Replaces the server of InitializeAsync, which has neither these ports nor the debug
        // setting.
        Restart();
        using var client = Start();
        var (coins, gems, thanks) = (Bg.M.player.balance, Bg.M.player.gemBalance, 0);
        // Popups are counted when they are added, so a second thanks is noticed even if it is
        // never displayed.
        Bg.C.popups.onPopupAdded += popup => thanks += popup is OwingPopup ? 1 : 0;
        _server.Mischief.Instead["purchase"] = trick;
        Bg.C.store.BuyPackage(3, "coins-3", default, PurchaseMethod.DirectExternal);
        client.Await(() => Bg.C.store.bgCommManager.pendingPurchase != null);
        // Either the server goes away while the client still waits for the answer, or only after
        // the client has told the player of the delay.
        if (!isAtOnce)
            client.Await(() => Bg.C.popups.activePopup is MessagePopup);
        Restart();
        client.Server = _server;
        // The goods are shown by the notice of a successful payment, or by the wheel that follows the purchase.
        client.Await(() => Bg.C.popups.activePopup is OwingPopup { isDisplayed: true });
        Bg.C.popups.ClearAllPopups();
        // The condition is never met, so this simply lets ten seconds pass, in which a second
        // delivery or thanks would appear.
        client.TryAwait(() => false, most: 10);
        // This package brings 6 * 1000 coins and 10 gems, and the thanks must have come once,
        // whether the lost answer belonged to a delivery or not.
        Assert.Equal((coins + 6 * Coins, gems + 10, 1), (Bg.M.player.balance, Bg.M.player.gemBalance, thanks));

        void Restart()
        {
            // The old server is stopped completely before the new one starts, because both use the
            // same ports and data folder.
            Task.Run(() => _server.DisposeAsync().AsTask()).Wait();
            _server = Task.Run(() => StartServer(isDebug: true, port, http)).Result;
        }
    }

    [Fact]
    public void Who_pays_in_the_browser_after_he_has_left_the_game_finds_his_goods_in_the_lobby()
    {
        Uri? page = null;
        Browser.Opener = address => (page = address) != null;
        long before;
        using (var client = Start())
        {
            before = Bg.M.player.balance;
            Bg.C.store.BuyPackage(3, "coins-1", default, PurchaseMethod.DirectExternal);
            client.Await(() => Bg.C.popups.activePopup is CheckoutPopup);
        }
        // No client is running when the payment is made, so only the server can remember it until
        // the next start.
        Assert.True(EndPayment(page!));
        using (var client = Start())
        {
            client.Await(() => Bg.C.popups.activePopup is PaymentSuccessfulPopup);
            // The coins must already be in the balance when the popup opens, and not only after it
            // is closed.
            Assert.Equal(before + Coins, Bg.M.player.balance);
        }
    }

    [Fact]
    public void What_was_paid_in_the_browser_is_told_again_to_who_has_heard_nothing()
    {
        Uri? page = null;
        Browser.Opener = address => (page = address) != null;
        Task.Run(() => _server.DisposeAsync().AsTask()).Wait();
        _server = Task.Run(() => StartServer(isDebug: true)).Result;
        // This client only serves to open the page; its payment is left unfinished for the next
        // one.
        using (var client = Start())
        {
            Bg.C.store.BuyPackage(3, "coins-1", default, PurchaseMethod.DirectExternal);
            client.Await(() => Bg.C.popups.activePopup is CheckoutPopup);
        }
        using (var client = Start())
        {
            // The lobby asks for bought goods when it opens. If the payment came before the reply, the reply would bring them.
            client.TryAwait(() => false, most: 3);
            var before = Bg.M.player.balance;
            Assert.True(EndPayment(page!));
            // The reply with the goods is lost, so the first request fails although the server has
            // answered it.
            _server.Mischief.Instead["getFeatures"] = "unheard";
            var unheard = Bg.C.store.GetExternalStoreGoods();
            client.Await(() => unheard.State == PromiseState.Rejected);
            _server.Mischief.Stop();
            // The first reply that is heard must bring the 1000 coins again, and the one after it
            // nothing. The balance has to stay at one thousand more through both.
            foreach (var bought in new[] { Coins, 0 })
            {
                var heard = Bg.C.store.GetExternalStoreGoods();
                client.Await(() => heard.State == PromiseState.Resolved);
                Assert.Equal(bought, heard.Value.GetGoodsCoinsValue());
                Assert.Equal(before + Coins, Bg.M.player.balance);
            }
        }
    }

    /// <summary>
    /// The server can't be asked for earlier payments when the game starts. Later its answers to the beginning and to the end of a
    /// payment are lost, and perhaps the requests, too.
    /// </summary>
    [Theory]
    [InlineData("silent")]
    [InlineData("unheard")]
    public void The_store_sells_after_a_bad_start_and_says_that_a_payment_failed_only_if_it_did(string trick)
    {
        Task.Run(() => _server.DisposeAsync().AsTask()).Wait();
        _server = Task.Run(() => StartServer(isDebug: true)).Result;
        var tricks = _server.Mischief.Instead;
        // The same trick hits the list of earlier payments, the beginning of a payment and the
        // question about its state.
        tricks["testPayments"] = tricks["testPayment"] = tricks["testPaymentState"] = trick;
        using var client = Start();
        // Ten seconds of bad answers at the start must not keep the store from selling afterwards.
        client.TryAwait(() => false, most: 10);
        var before = Bg.M.player.balance;
        Buy();
        // If the beginning gets no answer, the player has had nothing to pay, so the purchase may
        // be called failed.
        client.Await(() => Bg.C.popups.activePopup is PaymentUnSuccessfulPopup);
        // The connection may be lost, too, which must not close this popup before it is read.
        var logins = Bg.M.player.logins;
        _server.Mischief.Play("drop");
        client.Await(() => Bg.M.player.logins != logins);
        client.Stage.Run(1);
        Assert.IsType<PaymentUnSuccessfulPopup>(Bg.C.popups.activePopup);
        Bg.C.popups.ClearAllPopups();

        // Payments can begin again, but the answers about their end stay lost.
        tricks.Remove("testPayment", out _);
        Buy();
        client.Await(() => Bg.V.floatLayer.Descendant("payButton")?.Get<Button>() is { IsUsable: true });
        Bg.V.floatLayer.Descendant("payButton")!.Get<Button>()!.Click();
        // The player has pressed the button, so the client can't know whether he has paid. It must
        // show a mere message and not call the payment failed.
        client.Await(() => Bg.C.popups.activePopup is MessagePopup);
        Assert.Equal(before, Bg.M.player.balance);
        _server.Mischief.Stop();
        // With the tricks stopped, the client has to find out about the payment without another
        // click.
        client.Await(() => Bg.C.popups.activePopup is PaymentSuccessfulPopup { isDisplayed: true }, LatestPayment);
        Bg.C.popups.ClearAllPopups();
        client.Await(() => Bg.M.player.balance == before + Coins);

        static void Buy() => Bg.C.store.BuyPackage(3, "coins-1", default, PurchaseMethod.DirectInternal);
    }

    [Fact]
    public void Developers_pay_a_price_without_an_invoice()
    {
        Browser.Opener = page => EndPayment(page);
        Task.Run(() => _server.DisposeAsync().AsTask()).Wait();
        _server = Task.Run(() => StartServer(isDebug: true)).Result;
        using var client = Start();
        var before = Bg.M.player.balance;
        // This price must end in an error in the log, while the price of a package, tried next,
        // must bring that package's goods.
        PaymentSuccessfulTesting.PayDirectly("12.34", "");
        client.Await(() => client.Log().Contains("AppChargeController Purchase error"));
        PaymentSuccessfulTesting.PayDirectly(
            Bg.M.cashier.Cashier_packages.Find(sold => sold.Id == "coins-1")!.Price,
            ""
        );
        client.Await(() => Bg.C.popups.activePopup is PaymentSuccessfulPopup);
        // A payment by price gets the tenth of the web store on top: 1000 + 1000 / 10 = 1100
        // coins.
        Assert.Equal(before + Coins + Coins / 10, Bg.M.player.balance);
    }

    /// <summary>
    /// Starts a server on the test's folder and clock, so that it knows what an earlier one has
    /// stored. Tests pass ports when it must be found under a known address.
    /// </summary>
    private Task<GameServer> StartServer(bool isDebug, int port = 0, int http = 0) =>
        GameServer.StartAsync(
            new()
            {
                DataFolder = Path.Combine(_folder, "server"),
                Time = _time,
                Debug = isDebug,
                Port = port,
                HttpPort = http,
            }
        );

    [Fact]
    public void Who_has_no_browser_is_told_that_a_page_did_not_open()
    {
        // Returning false tells the client that no page could be opened.
        Browser.Opener = _ => false;
        using var client = Start();
        Bg.C.store.BuyPackage(3, "coins-1", default, PurchaseMethod.DirectExternal);
        client.Await(() => Bg.C.popups.activePopup is CheckoutPopup);
        var told = Bg.M.text.GetText("web page failed");
        // The checkout tells it in its own text, whereas a page opened without a checkout, as
        // below, needs a message with the same words.
        Assert.Equal(told, Bg.C.popups.activePopup!.Node.Descendant("text")!.Get<Label>()!.Text);
        Bg.C.popups.activePopup!.Close();
        // The checkout must be closed before the other page is tried, so that the message found
        // next belongs to that page.
        client.Await(() => Bg.C.popups.activePopup == null);
        Bg.C.web.OpenUrl("https://example.com/");
        client.Await(() => Bg.C.popups.activePopup is MessagePopup popup && popup.msgTextField.text == told);

        Bg.C.comms.ShutDown(CommsController.TerminationReason.UserBanned);
        client.Await(() => Bg.C.popups.activePopup is LoginStatusPopup);
        Press("supportBtn");
        // The message has to appear inside the login popup, since that stays the active one after
        // the connection was shut down.
        client.Await(() => Bg.C.popups.activePopup!.Node.Find<MessagePopup>() != null);
    }

    /// <summary>
    /// Starts the client as the same player each time and returns when the lobby is there and the
    /// packages have arrived. The caller must dispose it before starting the next one.
    /// </summary>
    private WholeClient Start()
    {
        var client = new WholeClient(_folder, _server, time: _time);
        client.AwaitLobby();
        client.Await(() => Bg.M.cashier.Cashier_packages.Count > 0);
        return client;
    }

    /// <summary>Presses a button on a payment's page in the browser: "paid", "declined" or "cancelled".</summary>
    internal static bool EndPayment(Uri page, string choice = "paid")
    {
        // Posts to the page's path with the choice added and any query left out, so a path
        // /pay/7?x=1 with "declined" becomes /pay/7/declined. Task.Run keeps the request off the
        // caller's synchronization context, so that blocking on the result can't deadlock. The
        // outcome is true only if the server answers with success.
        using var http = new HttpClient();
        return Task.Run(() =>
            http.PostAsync($"{page.GetLeftPart(UriPartial.Path)}/{choice}", null)
        ).Result.IsSuccessStatusCode;
    }

    /// <summary>
    /// Works on the active popup, which the caller must have awaited; without one, or without the
    /// button, the test fails here.
    /// </summary>
    private static void Press(string button) =>
        Bg.C.popups.activePopup!.Node.Descendant(button)!.Get<Button>()!.Click();
}
