/*
 * Takes what the store offers from the message or popup to the paid balance, with a client and a
 * server in one room. MessageTester or a skip of the clock brings the offer up, the test presses
 * its way through the popups, and Pay completes those that cost money. Popups are awaited until
 * displayed, and often for a second more, before a button is pressed. Several tests also disturb
 * the way, with lost answers, a dropped connection or an offer that ends meanwhile.
 */
using Kestrune.Client.Tests.Features;

namespace Kestrune.Client.Tests.Economy;

/// <summary>What the server sells and gives away, from the offer to the balances.</summary>
public sealed class StoreJourneyTests : FeatureJourney
{
    /// <summary>
    /// The base class has set up the client before this body runs, so the setting can be changed
    /// here. It keeps payments in the game, where Pay looks for the button.
    /// </summary>
    public StoreJourneyTests() => Bg.M.lobby.IsD2CActive = false;

    private static BgPopupBase? Popup => Bg.C.popups.activePopup;

    /// <summary>
    /// The answer is heard at once, lost for one second, or lost for ten. After the short loss the
    /// client must get the bonus by itself, while after the long one the player clicks again.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 1)]
    [InlineData(10, 2)]
    public void A_bonus_says_what_it_is_and_is_given_once(int secondsUnheard, int clicks)
    {
        if (secondsUnheard > 0)
            Room.Server.Mischief.Instead["claimDynamicBonus"] = "unheard";
        MessageTester.instance.Show("regular");
        Await(() => Popup is PromotionPopup { isDisplayed: true });
        Live(1);
        Press(Popup!.Node, "button");
        Live(secondsUnheard);
        Room.Server.Mischief.Stop();
        if (clicks > 1)
            Press(Popup!.Node, "button");
        Await(() => Popup is BonusCodePopup { isDisplayed: true });
        Live(1);
        Press(Popup!.Node, "btn");
        AssertPaid();
        // The offer must be gone once it was claimed, so that it can't be given twice.
        Assert.Null(Bg.C.ims.imsHandler.GetIZone("regular"));
    }

    [Fact]
    public void A_deal_stands_in_the_store_until_it_is_bought()
    {
        MessageTester.instance.Decide(BgIMSConsts.DECISION_OPEN_CASHIER, "deal", "");
        Await(() => Popup is BgImsCashierPopup { isDisplayed: true });
        Live(1);
        var deal = Popup!.Node.Find<IMSOfferInitiator>()!.Node;
        Assert.Equal(("$4.99", "-40%"), (Read("textCrossedCost"), Read("textPercentage")));
        // The deal must bring as many coins as the package that costs its crossed-out price.
        // Single also fails if no package or several have that price.
        var comparable = Bg.M.cashier.Cashier_packages.Single(package => package.Price == "4.99");
        Assert.Equal(Currency.Long(comparable.GoodsList.GetGoodsCoinsValue()), Read("textPrize"));
        Press(deal, "actionBtn");
        // The connection is lost for a moment while the player decides how to pay.
        Await(() => Bg.V.floatLayer.Descendant("payButton") != null);
        // The count of logins shows for certain that a new one has happened, whereas the connected
        // state might still be that of the time before the drop.
        var logins = Bg.M.player.logins;
        Room.Server.Mischief.Play("drop");
        Await(() => Bg.M.player.logins != logins);
        Pay();
        Await(() => Popup is PaymentSuccessfulPopup { isDisplayed: true });
        Live(1);
        Press(Popup!.Node, "okButton");
        AssertPaid();
        Assert.Equal("Z1", Bg.M.cashier.Layout);

        // Gives null for a text that is missing or hidden, so a price that the player can't see
        // fails the comparison.
        string? Read(string name) =>
            deal.Descendant(name) is { IsActiveInTree: true } text ? text.Get<Label>()!.Text : null;
    }

    [Fact]
    public void The_store_has_a_main_button_after_its_deal_has_ended_too()
    {
        var (end, player) = (new DateTimeOffset(2026, 1, 8, 0, 0, 0, default), Bg.M.player.user_id);
        // Stops the clock's leap 15 seconds before the deal ends, so that the store can open with
        // the deal and then lose it on the screen. The games played are set on the way.
        Skip(
            (long)(end - Room.Time.GetUtcNow()).TotalSeconds - 15,
            work => LocalServer.Accounts.Change(work, player, account => account.Games.Played = 10)
        );
        // Asks for the messages anew, as the leap and the changed account can alter what is
        // offered.
        Bg.C.ims.RequestEventData(BgIMSController.EventDataRequestId.IMS_LOGIN_EVENT_ID).DoneQuietly();
        Await(() => IsLobbyClear() && Bg.M.cashier.Layout == "Z2");
        Bg.C.popups.DisplayPopup(() => BgImsCashierPopup.CreateAsync(true), PopupDisplayMode.ShowAndRemove).Done();
        Await(() => Popup is BgImsCashierPopup { isDisplayed: true });
        var deal = Popup!.Node.Find<IMSOfferInitiator>()!.Node;
        Assert.Same(deal, FindMain());
        Await(() => !deal.Active);
        Assert.NotSame(deal, FindMain());

        // Finds the offer whose button is painted as the main one. Single makes it a rule that
        // there is exactly one, both with the deal and after it.
        static Node FindMain() =>
            Popup!
                .Node.FindAll<IMSOfferView>()
                .Single(offer =>
                    offer.Node.Descendant("actionBtn")!.Get<Panel>()!.Painter is ButtonPainter { Kind: ButtonKind.Main }
                )
                .Node;
    }

    /// <param name="isLate">Whether the bank ends while the player is paying.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_piggy_bank_without_tiers_breaks_when_it_is_paid(bool isLate)
    {
        PiggyEvolutionTester.ChangeVersion();
        Await(() => Bg.C.piggy.IsValid(out _));
        // Leaves 60 seconds of the bank. Waiting 90 after the click then puts the payment about 30
        // seconds past the end.
        if (isLate)
            Skip(Bg.M.piggy.endDate - Now.Seconds - 60);
        // A leap in time can cost the connection, so the popup is opened only once the client is
        // connected and the lobby is clear.
        Await(() => Bg.C.comms.isConnected && IsLobbyClear());
        Bg.C.popups.DisplayPopup(PiggyPopup.CreateAsync, PopupDisplayMode.ShowAndRemove).Done();
        Await(() => Popup is PiggyPopup { isDisplayed: true });
        Live(1);
        var (bank, coins) = (Bg.M.piggy.piggyId, Bg.M.player.balance);
        Press(Popup!.Node, "breakButton");
        if (isLate)
            Live(90);
        Pay();
        Await(() => Popup!.closeButton!.button.IsUsable);
        Popup!.OnCloseClick();
        AssertPaid();
        Assert.True(Bg.M.player.balance > coins);
        // Breaking the bank must bring the next one, which has the following number.
        Assert.Equal(bank + 1, Bg.M.piggy.piggyId);
    }

    [Fact]
    public void The_end_of_a_game_can_bring_a_booster_without_a_word()
    {
        MessageTester.instance.Decide(BgIMSConsts.DECISION_SHOW_BANNERS, "second-wind", "");
        Await(() => Bg.C.ims.GetIZoneByLocation("PE1") != null);
        PlayGame();
        // No popup is awaited or pressed here: the booster must become active by itself after the
        // game, and its offer must then disappear.
        Await(() => Bg.C.boosters.IsFeatureInGameBoosterActiveInLobby(ServiceTypeHelper.PLAN_TYPE_PICKER_ID));
        Await(() => Bg.C.ims.GetIZoneByLocation("PE1") == null);
    }

    private void Pay()
    {
        // The button can be there before it is usable, so its mere presence is not enough to press
        // it.
        Await(() => Bg.V.floatLayer.Descendant("payButton")?.Get<Button>() is { IsUsable: true });
        Press(Bg.V.floatLayer, "payButton");
    }
}
