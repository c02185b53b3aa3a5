/*
 * Plays purchases from the offer to the balance with a logged-in client and a server that it can
 * stop, restart or let misbehave. Most tests note the balance, start a purchase, choose an end in
 * the test payment popup, and wait for the popup and the balance that should follow. Where goods
 * could be counted twice, the client lives on for some seconds before the balance is compared
 * again. Buy, Press and Click work on the popups found through the global Bg.C, so a popup must
 * have been awaited before its buttons are pressed.
 */
namespace Kestrune.Client.Tests.Economy;

/// <summary>Purchases of a whole client at a server of its own, and the ways in which they can end.</summary>
public sealed class PurchaseTests : IDisposable
{
    private const string Package = "coins-1";
    /// <summary>
    /// What one purchase of the package adds to the balance.
    /// </summary>
    private const long Coins = 1000;

    private readonly ConnectedClient _client = new ConnectedClient("{}").LogIn();
    /// <summary>
    /// Counts the store's cancellations. It starts at zero for each case, since xUnit makes a new
    /// instance for it.
    /// </summary>
    private int _cancelled;

    public PurchaseTests()
    {
        // The packages are not there right after the login, and nothing can be bought before they
        // are.
        _client.Await(() => Bg.M.cashier.Cashier_packages.Count > 0);
        Bg.C.store.OnPurchaseCancelled += () => _cancelled++;
        // Most purchases here are paid in the game, and not in the browser.
        Bg.M.lobby.IsD2CActive = false;
    }

    public void Dispose() => _client.Dispose();

    [Fact]
    public void What_is_bought_is_shown_and_counted_once()
    {
        var before = Bg.M.player.balance;
        Buy("payButton");
        _client.Await(() => _client.Popup == nameof(PaymentSuccessfulPopup));
        Press("okButton");
        _client.Await(() => _client.Popup == null && Bg.M.player.balance == before + Coins);
        // The balance was right a moment ago; three more seconds give a second delivery the chance
        // to show itself.
        _client.Live(3);
        Assert.Equal(before + Coins, Bg.M.player.balance);
        // After the server's restart and a new login the balance must be the same, so neither side
        // may have counted the goods alone or twice.
        LogInAgain();
        Assert.Equal(before + Coins, Bg.M.player.balance);
    }

    /// <summary>The window was minimised for long while the player was asked to pay, or had just paid.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void A_long_absence_costs_no_purchase(bool hasPaid, bool goesOn)
    {
        var before = Bg.M.player.balance;
        // Buy is not used here, as it would press the button at once, while the payment has to
        // come before or after the absence.
        Bg.C.store.BuyPackage(3, Package, default, PurchaseMethod.UserChoice);
        _client.Await(() => _client.Popup == nameof(TestPaymentPopup));
        if (hasPaid)
            Press("payButton");
        _client.Minimise(400, goesOn);
        _client.Live(3);
        if (!hasPaid)
            Press("payButton");
        _client.Await(() => _client.Popup == nameof(PaymentSuccessfulPopup));
        Press("okButton");
        _client.Await(() => _client.Popup == null && Bg.M.player.balance == before + Coins);
        _client.Live(3);
        Assert.Equal(before + Coins, Bg.M.player.balance);
    }

    /// <summary>
    /// The server has handed the goods over, but its answer was lost. The client asks again, with or without a new login in
    /// between.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_was_handed_over_unheard_is_shown_later_and_counts_once(bool logsInAgain)
    {
        var before = Bg.M.player.balance;
        // The trick is set for the request's name, so the test payment itself still goes through.
        _client.Server.Mischief.Instead["purchase"] = "unheard";
        Buy("payButton");
        _client.Await(() => _client.Popup == "MessagePopup");
        // The client must not add the coins before it has heard of them, though the server has
        // already handed them over.
        Assert.Equal(before, Bg.M.player.balance);
        Bg.C.popups.ClearAllPopups();
        // Without a new login there is nothing to wait for, so the flag starts as true and the
        // wait below ends at once.
        var isBack = !logsInAgain;
        // Subscribed before the connection is dropped, or a quick reconnection could go unnoticed
        // and the wait would never end.
        Bg.C.onReconnected += () => isBack = true;
        if (logsInAgain)
            _client.Server.Mischief.Play("drop");
        _client.Await(() => isBack);
        _client.Server.Mischief.Stop();
        _client.Await(() => _client.Popup == nameof(PaymentSuccessfulPopup));
        Press("okButton");
        _client.Await(() => _client.Popup == null && Bg.M.player.balance == before + Coins);
        // Eight seconds leave room for the client to ask once more. Neither a second popup nor a
        // second thousand coins may come of it.
        _client.Live(8);
        Assert.Equal((before + Coins, null), (Bg.M.player.balance, _client.Popup));
    }

    /// <summary>The client can ask the restarted server for the purchase before the player is logged in again.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_was_paid_when_the_server_ended_comes_when_it_is_back(bool isNoticed)
    {
        var before = Bg.M.player.balance;
        _client.Server.Mischief.Instead["purchase"] = "silent";
        Buy("payButton");
        // The payment must have got as far as a pending purchase before the server stops;
        // otherwise there would be nothing to ask for later.
        _client.Await(() => Bg.C.store.bgCommManager.pendingPurchase != null);
        _client.StopServer();
        // Either the client has seen the loss before the server is back, or the server returns
        // while the client may still believe itself connected.
        if (isNoticed)
            _client.Await(() => !_client.Comms.isConnected);
        _client.StartServer();
        _client.Await(() => _client.Popup == nameof(PaymentSuccessfulPopup));
        Press("okButton");
        _client.Await(() => _client.Popup == null && Bg.M.player.balance == before + Coins);
    }

    /// <summary>
    /// Closing cancels without a popup, a refusal shows the failure, and a delayed payment only
    /// gets a message. Only closing counts as a cancellation.
    /// </summary>
    [Theory]
    [InlineData("closeButton", null, 1)]
    [InlineData("declineButton", nameof(PaymentUnSuccessfulPopup), 0)]
    [InlineData("laterButton", "MessagePopup", 0)]
    public void A_purchase_that_brings_nothing_says_so_and_lets_the_next_one_begin(
        string button,
        string? popup,
        int cancelled
    )
    {
        var before = Bg.M.player.balance;
        Buy(button);
        // The preloader has to be gone as well, since the purchase is not over for the player
        // while it still shows.
        _client.Await(() => _client.Popup == popup && !Bg.V.preloader.gameobject.Active);
        Assert.Equal((before, cancelled), (Bg.M.player.balance, _cancelled));
        Bg.C.popups.ClearAllPopups();
        // The second purchase would not get to its success if the first had left the store locked.
        Buy("payButton");
        _client.Await(() => _client.Popup == nameof(PaymentSuccessfulPopup));
    }

    /// <summary>The player buys the same package again, and only then pays for the first time.</summary>
    [Fact]
    public void A_late_payment_is_not_taken_for_that_of_the_next_purchase()
    {
        var before = Bg.M.player.balance;
        Buy("laterButton");
        _client.Await(() => _client.Popup == "MessagePopup");
        Bg.C.popups.ClearAllPopups();
        Bg.C.store.BuyPackage(3, Package, default, PurchaseMethod.UserChoice);
        _client.Await(() => _client.Popup == nameof(TestPaymentPopup));
        // The delayed payment of the first purchase arrives while the second one's popup is open,
        // which takes longer than other waits and so has a limit of its own.
        _client.Await(() => _client.Popup == nameof(PaymentSuccessfulPopup), 60);
        // The late success belongs to the first purchase, so the second must still be running, and
        // its payment popup returns after "okButton".
        Assert.True(Bg.C.store.isSelling);
        Press("okButton");
        _client.Await(() => _client.Popup == nameof(TestPaymentPopup));
        Press("payButton");
        _client.Await(() => _client.Popup == nameof(PaymentSuccessfulPopup));
        Press("okButton");
        // Both payments count: 2 * 1000 coins on top of the balance before.
        _client.Await(() => Bg.M.player.balance == before + 2 * Coins);
        Assert.Equal((false, false), (Bg.C.store.isSelling, Bg.V.preloader.gameobject.Active));
    }

    [Fact]
    public void A_payment_that_is_refused_late_is_told()
    {
        // The store's callback is called directly with a promise that the test holds, so the test
        // decides when the late outcome comes. First the player is told to wait, and the rejection
        // then brings the failure.
        var refused = new Promise<PurchaseOutcome>();
        Bg.C.store.purchases.OnPurchaseCompletedCallback!(new(Package, null, IsLate: true, Later: refused));
        _client.Await(() => _client.Popup == nameof(MessagePopup));
        Bg.C.popups.ClearAllPopups();
        refused.Reject(new IOException("refused"));
        _client.Await(() => _client.Popup == nameof(PaymentUnSuccessfulPopup));
    }

    [Fact]
    public void Escape_gives_the_purchase_up_and_leaves_the_store_open()
    {
        Bg.C.ims.ShowCashier();
        _client.Await(() => _client.Popup == nameof(BgImsCashierPopup));
        Click(Bg.C.popups.activePopup!.Node, "actionBtn");
        // The payment popup is looked for on the float layer, because the store stays the active
        // popup beneath it.
        _client.Await(() => Bg.V.floatLayer.Find<TestPaymentPopup>() != null);
        Bg.C.backButton.BackButtonClicked?.Invoke();
        _client.Await(() => _cancelled == 1);
        Assert.Null(Bg.V.floatLayer.Find<TestPaymentPopup>());
        // Only the payment may close. The store must still be the active popup.
        Assert.Equal(nameof(BgImsCashierPopup), _client.Popup);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_wheel_turns_to_what_was_paid_for(bool isCovered)
    {
        var before = Bg.M.player.balance;
        MessageTester.instance.Show("wheel");
        _client.Await(() => _client.Popup == nameof(WheelForMoneyPopup));
        var popup = Bg.C.popups.activePopup!.Node;
        Click(popup, "spinBtn");
        // The payment popup sits inside the wheel's popup here, so it is sought there and not as
        // the active popup.
        _client.Await(() => popup.Find<TestPaymentPopup>() != null);
        Click(popup.Find<TestPaymentPopup>()!.Node, "payButton");
        // The purchase ends while a message lies over the wheel, so the wheel must still turn once
        // the message is closed.
        if (isCovered)
        {
            Bg.C.popups.DisplayPopup(MessagePopup.Create("lobby quit msg", 1), PopupDisplayMode.ShowAndKeep);
            _client.Await(() => !Bg.C.store.isSelling);
            Bg.C.popups.ClosePopUp<MessagePopup>();
        }
        _client.Await(() => popup.Descendant("dashboard")!.Active);
        // Which segment wins is not fixed, so the gain only has to equal the coins of one of the
        // wheel's prizes.
        var won = Bg.M.wheel.wheelForMoneySegmentsMatrixPo!.ConvertAll(goods => goods.GetGoodsCoinsValue());
        Click(popup, "collectButton");
        _client.Await(() => _client.Popup == null);
        Assert.Contains(Bg.M.player.balance - before, won);
    }

    [Fact]
    public void Whoever_has_not_paid_for_a_covered_wheel_is_not_shut_in_by_it()
    {
        MessageTester.instance.Show("wheel");
        _client.Await(() => _client.Popup == nameof(WheelForMoneyPopup));
        var wheel = Bg.C.popups.activePopup!;
        Click(wheel.Node, "spinBtn");
        _client.Await(() => wheel.Node.Find<TestPaymentPopup>() != null);
        var payment = wheel.Node.Find<TestPaymentPopup>()!.Node;
        payment.Descendant("otherEnds")!.Active = true;
        Click(payment, "declineButton");
        // The message covers the wheel right after the refusal, without waiting for its outcome,
        // so the failure reaches a wheel that is no longer on top.
        Bg.C.popups.DisplayPopup(MessagePopup.Create("lobby quit msg", 1), PopupDisplayMode.ShowAndKeep);
        _client.Await(() => _client.Popup == nameof(PaymentUnSuccessfulPopup));
        // The wheel must be gone for good: once the failure is closed, the message comes next and
        // not a wheel that can't be left.
        Assert.True(wheel.IsDestroyed);
        Bg.C.popups.activePopup!.Close();
        _client.Await(() => _client.Popup == nameof(MessagePopup));
    }

    /// <summary>The end of the purchase unlocks the popup's button, even if another popup has opened over it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_purchase_given_up_before_its_payment_shuts_nobody_in(bool isCovered)
    {
        MessageTester.instance.Show("wheel");
        _client.Await(() => _client.Popup == nameof(WheelForMoneyPopup));
        var spin = (Button)Bg.C.popups.activePopup!.Node.Descendant("spinBtn")!.Get<Button>()!;
        spin.Click();
        // The click locks the button at once, and the purchase is cancelled before any payment
        // popup is awaited. The lock must therefore be undone by the cancellation itself, also
        // under a cover.
        Assert.False(spin.Interactable);
        if (isCovered)
            Bg.C.popups.DisplayPopup(MessagePopup.Create("lobby quit msg", 1), PopupDisplayMode.ShowAndKeep);
        Bg.C.store.CancelPurchase();
        Assert.True(spin.Interactable);
    }

    /// <summary>
    /// Starts a purchase and presses the given button of its payment popup. It does not wait for
    /// the outcome, which is left to the caller.
    /// </summary>
    private void Buy(string button)
    {
        Bg.C.store.BuyPackage(3, Package, default, PurchaseMethod.UserChoice);
        _client.Await(() => _client.Popup == nameof(TestPaymentPopup));
        // Payments can be refused or cancelled with buttons that only developers see.
        Bg.C.popups.activePopup!.Node.Descendant("otherEnds")!.Active = true;
        Press(button);
    }

    private static void Press(string button) => Click(Bg.C.popups.activePopup!.Node, button);

    /// <summary>
    /// Takes the view as a parameter because a payment popup inside another popup is not the active
    /// one. A missing button makes the test fail here.
    /// </summary>
    private static void Click(Node view, string button) => view.Descendant(button)!.Get<Button>()!.Click();

    private void LogInAgain()
    {
        _client.StopServer();
        // The loss must be noticed before the server starts again, or the last wait could be met
        // by the old connection's state.
        _client.Await(() => !_client.Comms.isConnected);
        _client.StartServer();
        _client.Await(() => _client.Comms.isConnected && Bg.M.player.userLogedIn);
    }
}
