/*
 * Plays the battle pass through the client's windows and commands against the local server:
 * claiming, buying, the vault, and the rewards at the end of a plan. BattlepassTester sets stages
 * and balances or ends a plan, and the client learns of it only later, so a test awaits the change
 * before its next step. Buy, Claim and CollectAtTheEnd are the steps that the tests share, while
 * opening lounges, running time and AssertPaid come from the base class. State lies in the
 * client's Bg statics, above all in the plan and the progress of the pass.
 */
using Kestrune.LocalServer;
using Seat = Kestrune.Client.Tests.Game.Seat;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server: from the first key to the vault, with the pass bought on the way.</summary>
public sealed class BattlepassJourneyTests : FeatureJourney
{
    /// <summary>
    /// Both are constants because the InlineData attributes below take nothing else.
    /// </summary>
    private const int Main = BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN;
    private const int DiceBoard = BattlepassPlanTypes.PLAN_TYPE_MONOPOLY;

    public BattlepassJourneyTests()
        : base(experience: Levels.Start(12))
    {
        // The plan comes with an answer from the server, and the tests read it without asking for
        // null.
        Await(() => Pass.plan != null);
        Bg.C.commander.Create(new BattlepassDebugCommand());
        // Marks the first steps as done, so that their guide doesn't lie over the lounge. The test
        // of the guide sets this back.
        Pass.baseFeature.SaveKeyValue(BaseBattlepassController.SAVE_KEY_FTUE, true);
        Bg.M.lobby.IsD2CActive = false;
    }

    private static BgBattlepassController Pass => Bg.C.battlepass;

    [Fact]
    public void Who_buys_the_pass_claims_what_he_missed_and_comes_to_the_vault()
    {
        BattlepassTester.SetStage(Main, 3);
        // Three finished stages give three free prizes to claim; the premium side doesn't count
        // before the pass is bought.
        Await(() => Pass.indicatorCount == 3);
        OpenLounge("battlepass");
        Claim(0, isPremium: false);

        Buy();
        Pass.ExitFeature();
        Await(() => !Pass.isLoungeOpen);
        OpenLounge("battlepass");
        // The free prize of stage 0 was claimed before the purchase, but each side has its own
        // state, so the premium one still waits.
        Claim(0, isPremium: true);
        // Stages count from 0, so 2 is the last of the three finished ones.
        Claim(2, isPremium: true);
        Pass.ExitFeature();

        BattlepassTester.SetStage(Main, 100);
        // The comparison is false while the plan is null, so this also waits for the plan itself.
        Await(() => Pass.plan?.stagesCompletedAmount > 100);
        BattlepassTester.SetBalance(Main, 10_000);
        Live(1);
        Pass.OpenPopup();
        CollectAtTheEnd();
        // After the rewards are collected a plan must be there again before the payments are
        // compared.
        Await(() => Pass.plan != null);
        AssertPaid();
    }

    [Fact]
    public void Who_buys_the_pass_has_what_waits_in_the_vault()
    {
        BattlepassTester.SetStage(Main, 100);
        Await(() => Pass.indicatorCount > 40);
        BattlepassTester.SetBalance(Main, 10_000);
        Live(1);
        OpenLounge("battlepass");
        // Waits for a threshold above 0, or the comparison below could hold as 0 = 0 before the
        // vault is known.
        Await(() => Pass.progress is { vaultThreshold: > 0 } && Pass.isInteractable);
        // The balance of 10,000 fills the vault to its threshold and not beyond.
        Assert.Equal(Pass.progress!.vaultThreshold, Pass.progress.vaultBalance);
        Buy();
        // The vault is full already, so the purchase leads to the last rewards without leaving the
        // lounge first.
        CollectAtTheEnd();
        AssertPaid();
    }

    [Fact]
    public void A_booster_of_an_ended_pass_begins_when_the_player_collects_it()
    {
        BattlepassTester.SetStage(Main, 5);
        Await(() => Pass.indicatorCount == 5);
        // Goes one minute past the end of the pass.
        Skip(Pass.remainingSeconds + 60);
        // The rewards open when the greetings are closed.
        Await(() => Bg.C.popups.activePopup is BattlepassEndGamePopupHandler { isDisplayed: true } || !IsLobbyClear());
        // The wait before may have ended at some other window in the lobby; this one accepts only
        // the rewards.
        Await(() => Bg.C.popups.activePopup is BattlepassEndGamePopupHandler { isDisplayed: true });
        // The rewards lie uncollected for twenty seconds, during which the booster must not begin.
        Live(20);
        Assert.Equal(0, Left());
        CollectAtTheEnd();
        // More than 290 seconds must be left right after collecting, so hardly any of the
        // booster's time is lost.
        Await(() => Left() > 290);

        static int Left() => Bg.C.boosters.FeatureInGameBoosterRemainingSeconds(Main);
    }

    /// <summary>The first step asks for a click on the prize, which stays until the player wants it.</summary>
    [Fact]
    public void The_key_that_leads_back_goes_through_the_first_steps_before_it_leaves()
    {
        Pass.baseFeature.SaveKeyValue(BaseBattlepassController.SAVE_KEY_FTUE, false);
        BattlepassTester.SetStage(Main, 1);
        Await(() => Pass.indicatorCount == 1);
        var lounge = OpenLounge("battlepass");
        var guide = lounge.Find<BattlepassFTUEViewHandler>()!;
        Await(() => guide.isActive);
        // Each key must end one step only. The guide has to be active before each of the four, and
        // is gone after the last.
        for (var step = 0; step < 4; step++)
        {
            Assert.True(guide.isActive);
            lounge.Get<BgFeaturePopupBase>()!.OnBackButtonClick();
            Live(0.2);
        }
        // The guide is over, but the lounge is still open and the prize still unclaimed.
        Assert.Equal((false, true, 1), (guide.isActive, Pass.isLoungeOpen, Pass.indicatorCount));
    }

    [Fact]
    public void Nobody_waits_between_two_free_prizes()
    {
        const int ready = 9;
        BattlepassTester.SetStage(Main, ready);
        Await(() => Pass.indicatorCount == ready);
        var lounge = OpenLounge("battlepass");
        Await(() => Pass.isInteractable && Ready().Count == ready);
        // Ready() is asked once and gives a list of its own, so cards that stop being claimable
        // meanwhile don't disturb the loop.
        foreach (var card in Ready())
        {
            card.ClaimBtn.Click();
            Live(0.3);
        }
        // The clicks take 9 × 0.3 = 2.7 seconds. The prizes must be claimed within two more, so
        // the answers can't have been waited for one after another.
        Await(() => Pass.indicatorCount == 0, 2);
        Live(5);
        AssertPaid();

        List<BattlepassStageViewHandler> Ready() =>
            lounge.FindAll<BattlepassStageViewHandler>().FindAll(card => card.IsClaimable);
    }

    [Fact]
    public void The_bonus_of_a_bought_pass_is_counted_once_when_the_next_lounge_tells_the_balance()
    {
        OpenLounge("battlepass");
        Await(() => Pass.progress != null && Pass.isInteractable);
        Buy();
        Pass.ExitFeature();
        Await(() => Bg.C.popups.activePopup is null);
        // The lounge of the other feature tells the balance again, which would show a bonus that
        // was added twice.
        OpenLounge("diceboard");
        AssertPaid();
    }

    /// <summary>The server's answer comes a second later, after the second click.</summary>
    [Fact]
    public void Two_clicks_bring_one_offer()
    {
        var lounge = OpenLounge("battlepass");
        Await(() => Pass.progress != null && Pass.isInteractable);
        Room.Server.Mischief.Delay = TimeSpan.FromSeconds(1);
        Pass.SendOpenOfferCommand(Main);
        Live(0.5);
        // Sent after half a second, when the answer to the first command is still half a second
        // away.
        Pass.SendOpenOfferCommand(Main);
        // The answers are due after about 1 and 1.5 seconds, so five more seconds are enough for a
        // second offer to show up.
        Live(5);
        Room.Server.Mischief.Stop();
        Assert.Single(lounge.FindAll<BattlepassOfferPopup>());
    }

    [Theory]
    [InlineData(Main)]
    [InlineData(DiceBoard)]
    public void An_advert_brings_keys(int pass)
    {
        Await(() => Pass.model.GetPlanByType(pass) != null && IsLobbyClear());
        MessageTester.instance.BringAdverts();
        Await(() => Pass.HasRVLocation(pass, out _));
        Pass.TryOpenFeatureBattlepass(pass, addToQueue: false);
        Await(() => Pass.popup is { isDisplayed: true } && Pass.progress != null && Pass.isInteractable);
        var before = Pass.progress!.itemBalance;
        Pass.popup!.Node.Descendant("video")!.Get<Button>()!.Click();
        // Keys may finish a stage and leave the same balance as before, so a higher stage counts
        // as well.
        Await(() => Pass.progress!.itemBalance != before || Pass.progress.currentStage > 0);
    }

    [Theory]
    [InlineData(Main, true)]
    [InlineData(Main, false)]
    [InlineData(DiceBoard, false)]
    public void What_wasnt_claimed_is_paid_after_the_end_of_the_plan(int pass, bool isAfterGame)
    {
        BattlepassTester.SetStage(pass, 5);
        Await(() => Pass.model.GetPlanByType(pass)?.stagesCompletedAmount == 5);
        // The opening is played first, so that the plan ends in the middle of a game.
        if (isAfterGame)
            PlayUntil(() => Bg.V.game?.board.opening.isOver == true);
        BattlepassTester.EndPlan(pass);
        if (isAfterGame)
        {
            // Main can stand here for the parameter, since the only row with a game is that of the
            // main pass.
            Await(() => Pass.IsPlanInGraceTime(Main));
            Room.PlayShortGame(() => Bg.C.game.IsSummaryDisplayed());
            // The rewards must not lie over the game's summary. They come once it is closed.
            Assert.Null(Bg.C.popups.Find<BattlepassEndGamePopupHandler>());
            Bg.C.game.GetSummary()!.CloseSummary();
        }
        CollectAtTheEnd();
        Await(() => Pass.model.GetPlanByType(pass) is { planRemainingSeconds: > 0 });
        AssertPaid();
    }

    /// <summary>The payment's window stays open when the pass ends, and the player gets the bought pass's prizes.</summary>
    [Fact]
    public void Who_pays_when_the_pass_ends_has_what_he_has_paid_for()
    {
        BattlepassTester.SetStage(Main, 3);
        Await(() => Pass.indicatorCount == 3);
        GoToEnd(Pass, 20);
        OpenLounge("battlepass");
        Await(() => Pass.progress != null && Pass.isInteractable);
        Pass.Purchase(0, Pass.plan!.packageId, Pass.plan.externalPackageId, "");
        // The payment's window is open while the pass runs out, and the player pays only
        // afterwards.
        Await(() => Pass.remainingSeconds == 0);
        Live(2);
        Press(Bg.V.floatLayer, "payButton");
        TakePurchase();
        Await(() => Bg.C.popups.activePopup is TimeUpPopup { isDisplayed: true });
        // Games bring keys for the next pass already.
        Await(() => Pass.IsPlanInGraceTime(Main) && Pass.tableConfigs != null);
        var balance = Bg.M.player.balance;
        // The rewards follow when the notice that time is up has been closed.
        Bg.C.popups.activePopup!.OnCloseClick();
        CollectAtTheEnd();
        AssertPaid();
        // Something must really have been paid, beyond the two sides agreeing.
        Assert.True(Bg.M.player.balance > balance);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_offer_in_the_lobby_sells_the_pass_that_it_was_made_for(bool isPaying)
    {
        BattlepassTester.SetStage(Main, 3);
        Await(() => Pass.indicatorCount == 3);
        GoToEnd(Pass, 20);
        Pass.SendOpenOfferCommand(Main);
        Await(() => Bg.C.popups.activePopup is BattlepassOfferPopup { isDisplayed: true });
        var offer = Bg.C.popups.activePopup!;
        // A player who pays does so after the pass has ended, and still gets the goods and the
        // last rewards of that pass.
        if (isPaying)
        {
            Press(offer.Node, "purchaseButton");
            Await(() => Pass.remainingSeconds == 0);
            Live(2);
            Press(Bg.V.floatLayer, "payButton");
            TakeBoughtGoods();
            CollectAtTheEnd();
            AssertPaid();
        }
        // `or` joins the two patterns for the plan, so the offer must be gone in either case, and
        // a next plan be running or in its grace time.
        Await(() => offer.IsDestroyed && Pass.plan is { planRemainingSeconds: > 0 } or { graceRemainingSeconds: > 0 });
        Pass.SendGetProgressCommand(Main);
        Await(() => Pass.progress != null);
        // The next pass isn't premium, even if the ended one was paid for.
        Assert.False(Pass.progress!.isPremiumActive);
    }

    [Fact]
    public void A_game_brings_keys()
    {
        // Clears older awards, so that the one awaited below comes from this game.
        Pass.model.ClearAwardModels();
        PlayGame();
        Await(() => Pass.model.GetInGameAwardByType(Main) is { numOfItemsAwardedDuringGame: > 0 });
        // The keys lie in the balance, or have finished a stage and left a prize to claim.
        Assert.True(Pass.plan!.itemsBalance > 0 || Pass.indicatorCount > 0);
    }

    [Fact]
    public void A_feature_has_a_pass_of_its_own_and_stays_behind_it()
    {
        var board = OpenLounge("diceboard");
        Await(() => Bg.C.monopoly.isInteractable && Pass.model.GetPlanByType(DiceBoard) != null);
        Press(board.Descendant("BattlepassPosition")!, "btn");
        Await(() => Pass.popup is { isDisplayed: true });
        Assert.Equal((DiceBoard, 30), (Pass.loungePlanType, Pass.progress!.freemiumPassData.Count));
        Pass.ExitFeature();
        // Leaving the pass leads back to the board's lounge, which stayed open behind it.
        Await(() => Bg.C.monopoly.popup is { isDisplayed: true });
    }

    [Fact]
    public void The_pass_that_was_bought_opens_whichever_was_asked_for_last()
    {
        Await(() => Pass.model.GetPlanByType(DiceBoard) != null && IsLobbyClear());
        Pass.SendOpenOfferCommand(DiceBoard);
        Await(() => Bg.C.popups.activePopup is BattlepassOfferPopup { isDisplayed: true });
        // Asked for while the first offer is on the screen. After a second its answer is there,
        // but the purchase below is made in the window that is active.
        Pass.SendOpenOfferCommand(Main);
        Live(1);
        Press(Bg.C.popups.activePopup!.Node, "purchaseButton");
        Await(() => Bg.V.floatLayer.Find<TestPaymentPopup>() != null);
        Press(Bg.V.floatLayer.Find<TestPaymentPopup>()!.Node, "payButton");
        TakeBoughtGoods();
        Await(() => Pass.isLoungeOpen);
        // The lounge must follow the purchase and not the last request, which was for the main
        // pass.
        Assert.Equal(DiceBoard, Pass.loungePlanType);
    }

    [Fact]
    public void Whoever_has_read_that_his_payment_has_failed_finds_the_offer_again()
    {
        Await(() => Pass.plan != null && IsLobbyClear());
        Pass.SendOpenOfferCommand(Main);
        Await(() => Bg.C.popups.activePopup is BattlepassOfferPopup { isDisplayed: true });
        Press(Bg.C.popups.activePopup!.Node, "purchaseButton");
        Await(() => Bg.V.floatLayer.Find<TestPaymentPopup>() != null);
        var payment = Bg.V.floatLayer.Find<TestPaymentPopup>()!.Node;
        // The button to decline lies under this node, which has to be made active before it can be
        // pressed.
        payment.Descendant("otherEnds")!.Active = true;
        Press(payment, "declineButton");
        Await(() => Bg.C.popups.activePopup is PaymentUnSuccessfulPopup { isDisplayed: true });
        Bg.C.popups.activePopup!.OnCloseClick();
        Await(() => Bg.C.popups.activePopup is BattlepassOfferPopup { isDisplayed: true });
    }

    [Fact]
    public void Testers_can_ask_again_what_the_last_game_has_brought()
    {
        Await(() => Pass.plan != null);
        Pass.model.ClearAwardModels();
        BattlepassTester.SetGetInGameAwards();
        // The pattern needs an award model, so a 0 here is an answer and not a missing one.
        Await(() => Pass.model.GetInGameAwardByType(Main) is { numOfItemsAwardedDuringGame: 0 });
    }

    [Fact]
    public void The_end_of_a_pass_can_be_seen_without_a_server()
    {
        BattlepassTester.instance.OpenPopupLocally(Main, endPlan: true, endPlanGoods: true, endPlanVault: true);
        Await(() => Bg.C.popups.activePopup is BattlepassEndGamePopupHandler { isDisplayed: true });
    }

    [Fact]
    public void A_total_told_before_the_last_prizes_are_collected_does_not_double_them()
    {
        var before = Bg.M.player.balance;
        // The message tells a total that already holds the 500. If the balance was 1000, the total
        // is 1500, but 1000 must be shown until the player collects, and then 1500, not 2000.
        Pass.OnEndOfPlanAwardMessageRecieved(new(before + 500, new(new GoodCoins(500)), new(), new()));
        Bg.M.player.SetTotalBalance(before + 500);
        Assert.Equal(before, Bg.M.player.balance);
        CollectAtTheEnd();
        Assert.Equal(before + 500, Bg.M.player.balance);
    }

    /// <summary>
    /// Needs an open lounge with plan and progress. Pays in the test window, waits until the
    /// premium side is known to be active, then takes the goods and waits for the unlocking to end.
    /// </summary>
    private void Buy()
    {
        Pass.Purchase(0, Pass.plan!.packageId, Pass.plan.externalPackageId, "");
        Await(() => Bg.V.floatLayer.Find<TestPaymentPopup>() != null);
        Press(Bg.V.floatLayer.Find<TestPaymentPopup>()!.Node, "payButton");
        Await(() => Pass.progress!.isPremiumActive);
        TakePurchase();
        // The player sees the premium side unlock to its end.
        Assert.False(Seat.Press(Pass.popup!.Node, "closeButton"));
        Await(() => Pass.isInteractable);
    }

    /// <summary>Takes the goods that come with the premium side.</summary>
    private void TakePurchase()
    {
        // Looked up once and then watched, so the popup must stay the same until the goods are
        // taken.
        var bought = Pass.popup!.Node.Find<FeaturePurchaseSuccessfullView>()!;
        Await(() => bought.isActive);
        Live(0.5);
        // Taps at the button's place on the screen, so anything that lies over it would catch the
        // tap.
        Room.First.Tap(bought.Node.Descendant("button")!.WorldCenter);
        Await(() => !bought.isActive, most: 10);
    }

    /// <summary>
    /// Claims by command and not by a click on the card. The stage counts from 0, and the progress
    /// is read anew at each try, since an answer may replace it.
    /// </summary>
    private void Claim(int stage, bool isPremium)
    {
        Await(() => Pass.isInteractable);
        Pass.SendGetStageAwardCommand(Main, stage, isPremium);
        Await(() =>
            (isPremium ? Pass.progress!.premiumPassData : Pass.progress!.freemiumPassData)[stage].state
            == BattlepassStageData.STAGE_STATE_AWARDED
        );
    }

    /// <summary>
    /// For purchases from an offer in the lobby, which end in a popup of their own; those in the
    /// lounge go through TakePurchase.
    /// </summary>
    private void TakeBoughtGoods()
    {
        Await(() => Bg.C.popups.activePopup is PaymentSuccessfulPopup { isDisplayed: true });
        AwaitPress(Bg.C.popups.activePopup!.Node, "okButton");
    }

    /// <summary>
    /// Collects the rewards of an ended or finished pass. It returns only when no popup is active
    /// at all, so a window that follows and stays would fail the test.
    /// </summary>
    private void CollectAtTheEnd()
    {
        Await(() => Bg.C.popups.activePopup is BattlepassEndGamePopupHandler { isDisplayed: true });
        Live(1);
        Bg.C.popups.activePopup!.Node.Find<IBattlepassEndPlanPanel>()!.collectButton.Click();
        Await(() => Bg.C.popups.activePopup is null);
    }
}
