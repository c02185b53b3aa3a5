/*
 * Plays purchases, games of luck, gift calendars and step plans through the popups' own buttons
 * and checks what the player ends up with. A test opens a popup by buying a package, showing a
 * test message or executing a banner's action, waits until it is displayed, and then presses its
 * buttons. Buy, Find and Pay are the shared steps: Buy looks a package up, pays and waits for the
 * popup that follows. State is read through the shared Bg.M, Bg.C and Bg.V, so a test that follows
 * one popup keeps it in a variable before the active one can change.
 */
using Kestrune.Client.Features.Slots;
using Kestrune.Client.Tests.Features;

namespace Kestrune.Client.Tests.Messaging;

/// <summary>Games of luck, offers, a calendar and a quest's road, with a real server.</summary>
public sealed class LuckJourneyTests : FeatureJourney
{
    /// <summary>
    /// The base constructor runs first, so the lobby's model is there when the flag is turned off.
    /// </summary>
    public LuckJourneyTests()
        : base(experience: 8000) => Bg.M.lobby.IsD2CActive = false;

    /// <summary>
    /// This is read anew at each use. It is null while no popup is active, and after any wait it
    /// may be another popup than before.
    /// </summary>
    private static BgPopupBase? Popup => Bg.C.popups.activePopup;

    /// <summary>
    /// The third case plays the same game as the first, but loses the link before the play button
    /// is pressed.
    /// </summary>
    [Theory]
    [InlineData("coins-3", nameof(WheelMgapPopup), "actionBtn")]
    [InlineData("coins-5", nameof(LotteryPopup), "buyBtn")]
    [InlineData("coins-3", nameof(WheelMgapPopup), "actionBtn", true)]
    public void The_coins_of_a_purchase_can_be_multiplied_once(
        string package,
        string game,
        string play,
        bool isLinkLost = false
    )
    {
        // The balance is taken before the purchase, so the last check covers the bought coins and
        // the multiplied part together. If the package holds 1000 coins, the balance has to grow
        // by at least 1500.
        var balance = Bg.M.player.balance;
        var popup = Buy(package, game);
        Await(() => popup.Node.Descendant(play)!.Get<Button>()!.IsUsable);
        Live(4);
        if (isLinkLost)
        {
            Own(_ => true);
            // Comparing the objects demands that the very same popup is displayed again after the
            // link was lost, not a new one in its place.
            Await(() => Popup == popup && popup.isDisplayed);
        }
        Press(popup.Node, play);
        Pay();
        Await(() => popup.Node.Descendant("collectBtn")!.Get<Button>()!.IsUsable);
        var bought = Find(package)!.GoodsList.GetGoodsCoinsValue();
        Press(popup.Node, "collectBtn");
        Await(() => popup.IsDestroyed);
        AssertPaid();
        Assert.True(Bg.M.player.balance >= balance + bought * 1.5);
        // The message that offers to multiply has to be gone, which is the "once" in the test's
        // name.
        Assert.Null(Bg.C.ims.imsHandler.GetIZone("multiply"));
    }

    [Fact]
    public void Whoever_does_not_play_has_what_he_has_bought()
    {
        // The game is closed without being played, and the popup that thanks for the purchase has
        // to follow all the same.
        Buy("coins-3", nameof(WheelMgapPopup)).OnCloseClick();
        Await(() => Popup is PaymentSuccessfulPopup { isDisplayed: true });
        Live(1);
        Press(Popup!.Node, "okButton");
        AssertPaid();
    }

    [Fact]
    public void A_purchase_without_a_game_can_lead_to_the_reels_once()
    {
        var player = Bg.M.player.user_id;
        // Skip takes seconds, here an hour, together with a change to the server's data. The
        // player's id is read beforehand because the change needs it to find the account.
        Skip(3600, work => LocalServer.Accounts.Change(work, player, account => account.Games.Streak = 1));
        var thanks = Buy("coins-1", nameof(PaymentSuccessfulPopup));
        Live(1);
        Press(thanks.Node, "okButton");
        Await(() => Popup is SlotMachinePopup { isDisplayed: true });
        var reels = Popup!;
        Live(1);
        Press(reels.Node, "spinBtn");
        Pay();
        Await(() => reels.Node.Descendant("collectBtn")!.Get<Button>()!.IsUsable);
        Press(reels.Node, "collectBtn");
        Await(() => reels.IsDestroyed);
        AssertPaid();
        // The same package is bought a second time, so the only difference is that the reels have
        // been played already.
        thanks = Buy("coins-1", nameof(PaymentSuccessfulPopup));
        Live(1);
        Press(thanks.Node, "okButton");
        Await(() => thanks.IsDestroyed);
        // The reels get five seconds to appear. Without this wait the check below could pass
        // merely because it came too early.
        Live(5);
        Assert.IsNotType<SlotMachinePopup>(Popup);
    }

    [Theory]
    [InlineData("lucky-ring")]
    [InlineData("lucky-boxes")]
    public void What_a_game_of_luck_has_drawn_can_be_collected(string message)
    {
        MessageTester.instance.Show(message);
        Await(() => Popup is LuckInteractivePopup { isDisplayed: true });
        var popup = Popup!;
        Live(1);
        Press(popup.Node, "nc_button_action_offer");
        Pay();
        // Some of these games have boxes, of which one has to be opened first.
        Live(1);
        // Where the prize has no button the click is left out, so one test serves both kinds of
        // game.
        popup.Node.Descendant("nc_luck_prize_2")!.Find<Button>()?.Click();
        Await(() => popup.Node.Descendant("nc_button_action")!.Get<Button>()!.IsUsable);
        Press(popup.Node, "nc_button_action");
        Await(() => popup.IsDestroyed);
        AssertPaid();
    }

    [Theory]
    [InlineData("", "actionBtn", "collectBtn", false)]
    [InlineData("", "actionBtn", "collectBtn", true)]
    [InlineData("lucky-ring", "nc_button_action_offer", "nc_button_action", false)]
    [InlineData("lucky-ring", "nc_button_action_offer", "nc_button_action", true)]
    [InlineData("wheel", "spinBtn", "collectButton", true)]
    public void What_was_won_counts_once_though_its_show_is_cut_short(
        string message,
        string play,
        string take,
        bool byLostLink
    )
    {
        if (message == "")
        {
            var popup = Buy("coins-3", nameof(WheelMgapPopup));
            Live(4);
            Press(popup.Node, play);
        }
        else
        {
            MessageTester.instance.Show(message);
            Await(() => Popup is { isDisplayed: true });
            Live(1);
            Press(Popup!.Node, play);
        }
        Pay();
        // The game needs a moment after the payment to begin its show, so that the interruption
        // falls into the middle of it.
        Live(2);
        if (byLostLink)
            Own(_ => true);
        else
            Bg.C.popups.ClearAllPopups();
        Live(9);
        // The popup may be gone for good or may have come back. Its button is clicked only if it
        // is there, and AssertPaid has to hold either way.
        if (Popup?.Node.Descendant(take)?.Get<Button>() is { } collect)
            collect.Click();
        AssertPaid();
    }

    /// <summary>Some games are to come before the next offer.</summary>
    [Fact]
    public void The_server_learns_that_the_wheel_for_money_was_shown()
    {
        MessageTester.instance.Show("wheel");
        Await(() => Popup is WheelForMoneyPopup { isDisplayed: true });
        Live(1);
        var player = Bg.M.player.user_id;
        // This looks into the server's own data instead of the client's. The key contains the
        // player's id, so a record of another player would not satisfy the check.
        Assert.NotNull(Room.Keep(work => work.FindKey($"shown wheel to {player}")));
    }

    [Fact]
    public void A_calendar_that_was_paid_when_the_link_broke_opens_and_waits_for_weeks()
    {
        Await(() => Bg.C.ims.imsHandler.GetIZone("giftPlan-banner") != null);
        OfferPlanTester.OpenCalendar();
        Await(() => Popup is FeaturePlanPopup { isDisplayed: true });
        var popup = Popup!;
        Live(1);
        Press(popup.Node.Descendant("nc_tier_1")!, "nc_button_tier_action");
        // The connection breaks before the client has heard what it gets.
        Room.Server.Mischief.Instead["purchase"] = "unheard";
        Pay();
        // Half a second lets the purchase go out before the link is lost, so that only the answer
        // is missing.
        Live(0.5);
        Own(_ => true);
        // The popup has to be another object than before. The old one, still displayed, would
        // otherwise end the wait without the calendar having opened again.
        Await(() => Popup is FeaturePlanPopup { isDisplayed: true } bought && bought != popup);
        // A tier that is still active would be offered for sale again, though it has been paid
        // for.
        Assert.False(Popup!.Node.Descendant("nc_tier_1")!.Active);
        // Thirty days, or 2,592,000 seconds, pass without a visit, and the banner of the paid
        // calendar still has to be in the lobby afterwards.
        Skip(30 * 24 * 3600);
        Await(IsLobbyClear);
        Await(() => IMSRotatingBannerView.FindBanners("L1").Exists(banner => banner.Id == "giftPlan-banner"));
    }

    [Fact]
    public void The_game_after_a_purchase_also_comes_over_a_lounge()
    {
        Await(IsLobbyClear);
        var lounge = OpenLounge("picker").Get<BgPopupBase>()!;
        Live(1);
        Bg.C.ims.ShowCashierOnTop().Done();
        // The store opens inside the lounge's own node, so the purchase below happens on top of a
        // popup that stays open.
        Await(() => lounge.Node.Find<BgImsCashierPopup>() != null);
        Buy("coins-3", nameof(WheelMgapPopup)).OnCloseClick();
        Await(() => Popup is PaymentSuccessfulPopup { isDisplayed: true });
        Live(1);
        Press(Popup!.Node, "okButton");
        // The lounge has to become the active popup again, and the store that lay over it has to
        // be gone by then.
        Await(() => Popup == lounge && lounge.isDisplayed);
        Assert.Null(lounge.Node.Find<BgImsCashierPopup>());
        AssertPaid();
    }

    [Fact]
    public void Each_step_opens_the_next_and_the_row_moves_on()
    {
        Await(() => Bg.C.ims.imsHandler.GetIZone("stepOffer-banner") != null);
        OfferPlanTester.OpenSteps();
        Await(() => Popup is FeaturePlanPopup { isDisplayed: true });
        var popup = Popup!;
        for (var step = 0; step < 3; step++)
        {
            Live(1);
            // An open step is recognised by the state of its animation. Single then fails both
            // when no step is open and when more than one is.
            var open = popup
                .Node.FindAll<FeatureStepView>()
                .Where(view => view.animator!.Layer().State?.Name == "unlock");
            open.Single().Node.Find<Button>()!.Click();
            // Of the three steps only the second costs money. Waiting for a payment at the others
            // would be in vain.
            if (step == 1)
                Pay();
            // The row moves and the next step unlocks in this time, so the next round finds
            // exactly one open step.
            Live(6);
        }
        // After steps 0, 1 and 2 have been taken, step 3 has to show its price.
        Assert.Equal("$1.99", popup.Node.Descendant("nc_step_3")!.Descendant("nc_text_price")!.Get<TextField>()!.text);
        AssertPaid();
    }

    [Fact]
    public void A_gift_that_has_not_come_does_not_hold_its_plan_up()
    {
        // The debug command is created first, as in the other tests that later change a plan
        // through OfferPlanTester.
        Bg.C.commander.Create(new StepOfferDebugCommand());
        Await(() => Bg.C.ims.imsHandler.GetIZone("stepOffer-banner") != null);
        OfferPlanTester.OpenSteps();
        Await(() => Popup is FeaturePlanPopup { isDisplayed: true });
        Live(1);
        var step = Popup!.Node.Descendant("nc_step_0")!;
        var price = step.Descendant("nc_text_price")!.Get<TextField>()!;
        // This is the label before the claim. It has to differ at the end, which shows that the
        // plan moved on although the claim was never answered.
        var free = price.text;
        Room.Server.Mischief.Instead["claimDynamicBonus"] = "silent";
        Press(step, "nc_button_action_step");
        // The client asks three times.
        Live(5);
        OfferPlanTester.SetStepsTaken(1);
        Live(2);
        Assert.NotEqual(free, price.text);
    }

    [Theory]
    [InlineData("lucky-ring", nameof(LuckInteractivePopup), "nc_button_action_offer", 7)]
    [InlineData("lobby-wheel", nameof(WheelForMoneyPopup), "spinBtn", 11)]
    public void A_game_of_luck_that_has_ended_goes_when_its_player_does_not_pay(
        string message,
        string game,
        string play,
        int day
    )
    {
        var end = new DateTimeOffset(2026, 1, day, 0, 0, 0, default);
        // The jump ends 40 seconds before the game does. From noon of the day before, for example,
        // it would be 43,200 - 40 = 43,160 seconds.
        Skip((long)(end - Room.Time.GetUtcNow()).TotalSeconds - 40);
        // The client asks for the login messages again after the jump, and the test then waits for
        // the banner among them.
        Bg.C.ims.RequestEventData(BgIMSController.EventDataRequestId.IMS_LOGIN_EVENT_ID).DoneQuietly();
        Await(() => IsLobbyClear() && Bg.C.ims.imsHandler.GetIZone($"{message}-banner") != null);
        Bg.C.ims.imsHandler.ExecuteAction(Bg.C.ims.imsHandler.GetIZone($"{message}-banner")!, 0);
        Await(() => Popup?.GetType().Name == game && Popup.isDisplayed);
        var popup = Popup!;
        // The play button is pressed within the last five seconds, so the payment is still open
        // when the game ends.
        Await(() => Room.Time.GetUtcNow() > end.AddSeconds(-5));
        Press(popup.Node, play);
        Await(() => Room.Time.GetUtcNow() > end.AddSeconds(5));
        // While the payment is open the popup has to stay, since the player may still pay. Only
        // closing the payment lets it go.
        Assert.False(popup.IsDestroyed);
        Bg.V.floatLayer.Find<TestPaymentPopup>()!.Close();
        Live(3);
        Assert.True(popup.IsDestroyed);
    }

    [Fact]
    public void Whoever_closes_a_bundle_of_his_own_before_its_price_has_come_is_not_asked_for_it()
    {
        MessageTester.instance.Show("choice");
        Await(() => Popup is BundlePromotionPopup { isDisplayed: true });
        var popup = Popup!;
        Live(1);
        for (var tile = 0; tile < 3; tile++)
        {
            popup.Node.Descendant($"nc_diy_{tile}")!.Find<Button>()!.Click();
            Live(0.7);
        }
        Press(popup.Node, "nc_diy_button_buy");
        // The popup is closed right after the press, before the price gets time to arrive. A
        // payment that shows up in the next five seconds would mean that the late price was still
        // used.
        popup.OnCloseClick();
        Live(5);
        Assert.Null(Bg.V.floatLayer.Find<TestPaymentPopup>());
    }

    /// <summary>The player opens the payment just before the plan ends, and pays after its end.</summary>
    [Theory]
    [InlineData("stepOffer", "nc_step_0", "nc_button_action_step")]
    [InlineData("giftPlan", "nc_tier_0", "nc_button_tier_action")]
    public void Whoever_pays_when_a_plan_ends_gets_what_he_has_paid_for(string name, string place, string button)
    {
        Await(() => Bg.C.ims.imsHandler.GetIZone($"{name}-banner") != null);
        var end = Bg.C.ims.imsHandler.GetIZone($"{name}-banner")!.ViewLimit!.Expires;
        Bg.C.commander.Create(new StepOfferDebugCommand());
        OfferPlanTester.SetStepsTaken(1);
        Live(1);
        // The expiry is in seconds, like the clock it is compared with, so the client arrives 15
        // seconds before the end and has time to open the plan.
        Skip(end - 15 - Now.Seconds);
        Await(IsLobbyClear);
        Bg.C.ims.imsHandler.ExecuteAction(Bg.C.ims.imsHandler.GetIZone($"{name}-banner")!, 0);
        Await(() => Popup is FeaturePlanPopup { isDisplayed: true });
        var popup = Popup!;
        // The expiry is turned into milliseconds to hit the last 20 of them. With an expiry of
        // 1000 seconds, the press comes after 999,980 milliseconds.
        Await(() => Room.Time.GetUtcNow().ToUnixTimeMilliseconds() > end * 1000 - 20);
        Press(popup.Node.Descendant(place)!, button);
        // The payment is held back until more than a second after the end, so it can't count as
        // made in time.
        Await(() => Now.Seconds > end + 1);
        Pay();
        Live(6);
        // The plan has to stay open in the same popup, because what was paid for is still to be
        // collected there.
        Assert.Same(popup, Popup);
        // Buying the calendar only opens its gifts, so the first one has to be collected as well,
        // although the plan's time is over.
        if (name == "giftPlan")
            Press(popup.Node.Descendant("nc_step_0")!, "nc_button_action_step");
        AssertPaid();
    }

    /// <summary>The player clicks less than a second before the offer ends, so the goods arrive after its end.</summary>
    [Theory]
    [InlineData("ladder", 2)]
    [InlineData("weekend", 5)]
    public void Offers_that_are_over_close_when_the_last_one_has_flown(string name, int day)
    {
        var end = new DateTimeOffset(2026, 1, day, 0, 0, 0, default);
        var player = Bg.M.player.user_id;
        // The clock stops 15 seconds short of the end, which leaves time to open the offer before
        // its last second.
        Skip(
            (long)(end - Room.Time.GetUtcNow()).TotalSeconds - 15,
            work => LocalServer.Accounts.Change(work, player, account => account.Games.Played = 10)
        );
        Bg.C.ims.RequestEventData(BgIMSController.EventDataRequestId.IMS_LOGIN_EVENT_ID).DoneQuietly();
        Await(() => IsLobbyClear() && Bg.C.ims.imsHandler.GetIZone(name) != null);
        Bg.C.ims.imsHandler.ExecuteAction(Bg.C.ims.imsHandler.GetIZone($"{name}-banner")!, 0);
        Await(() => Popup is BundlePromotionPopup { isDisplayed: true });
        var popup = Popup!;
        Await(() => Room.Time.GetUtcNow() > end.AddSeconds(-0.7));
        Press(popup.Node, "nc_button_action_offer");
        // Only the weekend's offer costs money. The first step of the ladder is free and asks for
        // no payment.
        if (name == "weekend")
            Pay();
        // Nobody closes the popup here. It has to go by itself once the goods have arrived.
        Live(7);
        Assert.True(popup.IsDestroyed);
        AssertPaid();
    }

    [Fact]
    public void A_bought_calendar_has_a_gift_each_day()
    {
        Bg.C.commander.Create(new GiftPlanDebugCommand());
        Await(() => Bg.C.ims.imsHandler.GetIZone("giftPlan-banner") != null);
        OfferPlanTester.OpenCalendar();
        Await(() => Popup is FeaturePlanPopup { isDisplayed: true });
        var popup = Popup!;
        Live(1);
        Press(popup.Node.Descendant("nc_tier_1")!, "nc_button_tier_action");
        Pay();
        // The popup has to be displayed again after the payment, with the bought tier gone, before
        // its gifts can be pressed.
        Await(() => popup.isDisplayed && !popup.Node.Descendant("nc_tier_1")!.Active);
        Assert.False(popup.Node.Descendant("nc_container_timer")!.Active);
        for (var day = 0; day < 2; day++)
        {
            Live(1);
            // The balance is read anew each round, so every day's gift has to add something by
            // itself.
            var balance = Bg.M.player.balance;
            Press(popup.Node.Descendant($"nc_step_{day}")!, "nc_button_action_step");
            Await(() => Bg.M.player.balance > balance);
            Live(3);
            // This moves the calendar on by a day, so the second round finds the gift of step 1
            // open.
            OfferPlanTester.PassCalendarDay();
            Live(2);
        }
        AssertPaid();
    }

    /// <summary>The player may leave while the last prizes fly.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_prizes_of_a_road_are_collected_one_by_one_or_with_the_last(bool isLeft)
    {
        Bg.C.commander.Create(new QuestDebugCommand());
        QuestsTester.ChooseQuest(5);
        Await(QuestFactory.IsCurrentPromoQuest);
        // The road has music of its own, also for players who want nothing but music.
        (Bg.C.sound.bgMusicOn, Bg.C.sound.fxSoundOn) = (true, false);
        Bg.C.quest.OpenDiceQuest(show: true, fifo: true);
        Await(() => Popup is QuestBonanzaPopup { isDisplayed: true });
        var popup = Popup!;
        var heard = ((SilentOutput)popup.Node.Scene.System<Sounds>().Output).Heard;
        // Last takes the latest sound of this name and throws if there was none. A level above
        // zero while effects are off shows that the sound follows the setting for music.
        Assert.True(heard.Last(sound => sound.Name == "feature-ambient").Level > 0);
        // The popup follows the points of a tester.
        QuestsTester.SetQuestPoints(4000);
        Await(Bg.C.quest.IsCompletedButNotAwardedQuest);
        Live(1);
        // Tables that are not active are counted too, so the check does not depend on whether they
        // are in view at this moment.
        Assert.NotEmpty(popup.Node.Descendant("nc_table_0")!.FindAll<SpecialTableView>(includeInactive: true));
        // No voucher may be there yet, so the one awaited below must come from the click on the
        // prize.
        Assert.Empty(Bg.M.voucherGroup.vouchers);
        // The screen for the last prize already covers this button, so the test clicks it directly.
        popup.Node.Descendant("nc_luck_prize_2")!.Find<Button>()!.Click();
        Await(() => Bg.M.voucherGroup.vouchers.Count == 1);
        Press(popup.Node, "nc_button_action");
        if (isLeft)
        {
            // Leaving is tried only when the quest counts all prizes as awarded, so closing the
            // popup cuts nothing but the show short.
            Await(() => Bg.C.quest.ResolveCurrentQuest()!.IsAllAwarded());
            popup.Close();
        }
        // The quest would otherwise open after each game, with nothing to collect.
        Await(() => popup.IsDestroyed && Bg.C.quest.ResolveCurrentQuest() == null);
        AssertPaid();
    }

    /// <summary>Buys a package in the store, and waits for the popup that follows.</summary>
    private BgPopupBase Buy(string package, string game)
    {
        // The lookup is repeated until the store has the package, since Find gives null as long as
        // no id matches.
        Await(() => Find(package) != null);
        // The store wants the full id, which Find supplies, because the tests know only how it
        // begins.
        Bg.C.store.BuyPackage(3, Find(package)!.Id, default, PurchaseMethod.UserChoice);
        Pay();
        Await(() => Popup?.GetType().Name == game && Popup.isDisplayed);
        return Popup!;
    }

    /// <summary>Finds a package by the beginning of its name, after which the server adds how much the package has grown.</summary>
    private static CashierItem? Find(string package) =>
        Bg.M.cashier.Cashier_packages.Find(offer => offer.Id.StartsWith(package, StringComparison.Ordinal));

    /// <summary>
    /// Waits until the payment's button exists and can be used, then presses it. It belongs right
    /// after the step that asks for money: without a payment on the float layer the condition is
    /// never met.
    /// </summary>
    private void Pay()
    {
        Await(() => Bg.V.floatLayer.Descendant("payButton")?.Get<Button>() is { IsUsable: true });
        Press(Bg.V.floatLayer, "payButton");
    }
}
