/*
 * Plays whole journeys through the piggy bank, with the client and the local server running
 * together. A test waits until the server's plan has arrived, notes the balances, presses the
 * buttons that a player would press, and waits for the next state before it compares. The figures
 * are therefore those on which both sides have to agree. Waiting, pressing and playing a game come
 * from the base class. The second class starts with more experience, so that a single game brings
 * the new level.
 */
using Kestrune.Gallery;
using Seat = Kestrune.Client.Tests.Game.Seat;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server: a game fills the piggy bank, a purchase breaks it.</summary>
public sealed class PiggyJourneyTests : FeatureJourney
{
    private static BgPiggyEvolutionController Piggy => Bg.C.piggyEvolution;

    [Fact]
    public void A_game_fills_the_bank_and_its_result_leads_to_it()
    {
        Await(() => Piggy.isPlanActive);
        var before = Piggy.balance;
        PlayGame();
        Await(() => End() is { Active: true });
        Assert.True(Piggy.balance > before);
        // Keeps the coins that the game has brought and only adds a boost, which the result
        // doesn't show until the signal below is raised.
        Piggies.Fill(tier: 1, Piggy.balance, boost: 1.5);
        Piggy.onRushTimerEnd.Raise();
        Assert.Equal("×1.5", End()!.Descendant("factorText")!.Get<Label>()!.Text);

        Press(End()!, "button");
        Await(() => Piggy.popup is { isDisplayed: true });

        // Looks for the row anew each time and also finds it while it is hidden, so the wait above
        // can tell "not there yet" from "not active yet".
        static Node? End() =>
            Bg
                .C.game.GetSummary()
                ?.Node.Find<PiggyEvolutionEndGameView>(includeInactive: true)
                ?.Node.Child("container");
    }

    [Fact]
    public void The_first_bank_breaks_without_a_payment()
    {
        Await(() => Piggy.isPlanActive);
        var (coins, saved) = (Bg.M.player.balance, Piggy.balance);
        Press(Bg.V.lobby!.Node.Descendant("newPiggy")!, "piggyBtn");
        Await(() => Piggy.popup is { isDisplayed: true });
        Live(1);
        // Escape closes only the question, and not the lounge.
        Press(Piggy.popup!.Node.Descendant("buy")!, "btn");
        Piggy.popup.OnBackButtonClick();
        Assert.False(Piggy.popup.Node.Descendant("breakIt")!.IsActiveInTree);
        Live(1);
        Break();
        // The level alone isn't enough: the lounge is locked until the burst is over, and the
        // balance is compared only after that.
        Await(() => Piggy.currentPiggyLevel == 2 && Piggy.isInteractable);
        Assert.False(Piggy.isFree);
        Assert.Equal(coins + saved, Bg.M.player.balance);
    }

    /// <summary>Breaks the bank, and confirms it, since the bank isn't full.</summary>
    private void Break()
    {
        Press(Piggy.popup!.Node.Descendant("buy")!, "btn");
        Press(Piggy.popup!.Node, "breakIt");
    }

    [Fact]
    public void An_advert_puts_coins_into_the_bank_and_not_into_the_balance()
    {
        Await(() => Piggy.isPlanActive);
        var (saved, coins) = (Piggy.balance, Bg.M.player.balance);
        MessageTester.instance.BringAdverts();
        Await(() => Piggy.ValidateRewardedAd());
        // The bank takes no more than it has room for. With room for 300 coins, an advert of 1,000
        // would give 300.
        var given = Math.Min(Piggy.cap - saved, Piggy.rewardedAdCoinsAmount);
        // With a full bank the rest of the test would prove nothing.
        Assert.True(given > 0);
        Piggy.OpenPopup();
        Await(() => Piggy.popup?.Node.Descendant("videoButton")!.Descendant("btn") is { IsActiveInTree: true });
        Live(1);
        Press(Piggy.popup!.Node.Descendant("videoButton")!, "btn");
        Await(() => Piggy.balance > saved);
        Live(2);
        // The server must have counted as many coins as the client.
        Piggy.SendGetPiggyDataCommand();
        Live(1);
        // The coins must be in the bank alone, so the player's own balance stays what it was.
        Assert.Equal((saved + given, coins), (Piggy.balance, Bg.M.player.balance));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_was_in_the_bank_is_counted_once_even_if_nobody_sees_it_burst(bool isCut)
    {
        Await(() => Piggy.isPlanActive);
        Press(Bg.V.lobby!.Node.Descendant("newPiggy")!, "piggyBtn");
        Await(() => Piggy.popup is { isDisplayed: true });
        Live(1);
        Break();
        // The bank has been broken and waits for a tap, so the interruption comes before its
        // content has been shown.
        Await(() => !Piggy.isInteractable && Piggy.popup!.Node.Descendant("tapArea") is { Active: true });
        if (isCut)
            Own(_ => true);
        else
            Piggy.ExitFeature();
        Await(() => Piggy.currentPiggyLevel == 2 && Piggy.isInteractable);
        AssertPaid();
    }

    /// <summary>The player isn't in the lounge when the payment is over, for example because its answer came late.</summary>
    [Fact]
    public void Who_has_paid_and_left_finds_the_next_bank()
    {
        Await(() => Piggy.isPlanActive);
        Bg.C.commander.Create(new PiggyEvolutionDebugCommand());
        // The first bank is free and would never ask for a payment, so the test moves on to the
        // second and waits until the client knows of it.
        PiggyEvolutionTester.SetPiggyTier(2);
        Await(() => Piggy.currentPiggyLevel == 2);
        // Bought directly in the store with the lounge closed, so the payment's popup appears in
        // the float layer and not in the lounge.
        Bg.C.store.BuyPackage(0, Piggy.model.packageId, default, PurchaseMethod.UserChoice);
        Await(() => Bg.V.floatLayer.Find<TestPaymentPopup>() is { isAddedToHierarchy: true });
        Bg.V.floatLayer.Find<TestPaymentPopup>()!.Node.Descendant("payButton")!.Get<Button>()!.Click();
        Await(() => Bg.C.popups.activePopup is PaymentSuccessfulPopup);
        Await(() => Piggy.currentPiggyLevel == 3);
    }

    /// <summary>The player is still paying when the bank has ended on the server, too.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_pays_after_the_bank_has_ended_gets_its_content_and_who_gives_up_leaves_it(bool isPaid)
    {
        Await(() => Piggy.isPlanActive);
        Bg.C.commander.Create(new PiggyEvolutionDebugCommand());
        PiggyEvolutionTester.SetPiggyTier(2);
        Await(() => Piggy.currentPiggyLevel == 2);
        GoToEnd(Piggy, left: 20);
        Press(Bg.V.lobby!.Node.Descendant("newPiggy")!, "piggyBtn");
        Await(() => Piggy.popup is { isDisplayed: true });
        Live(1);
        Break();
        // The old bank has to be kept here, because the next one takes its place in the
        // controller. Its end and its id are needed below.
        var (bank, coins, saved) = (Piggy.model, Bg.M.player.balance, Piggy.balance);
        Await(() => !Piggy.isPlanActive);
        // The client has ended the plan already. The wait goes 5 seconds past the server's own
        // end, so the payment is decided when the bank is over on both sides.
        Live((int)(bank.serverEndDate - Now.Seconds) + 5);
        AwaitPress(Piggy.popup!.Node.Find<TestPaymentPopup>()!.Node, isPaid ? "payButton" : "closeButton");
        // Giving up has nothing left to return to, so the lounge has to close by itself.
        if (!isPaid)
            Await(() => Piggy.popup == null, most: 5);
        Await(() => Piggy.isPlanActive && Piggy.model.piggyId != bank.piggyId);
        // Who pays gets the old bank's coins and moves on to tier 3. Who gives up stays at tier 2
        // with the balance unchanged, although the bank itself is a new one.
        Assert.Equal(isPaid ? (3, coins + saved) : (2, coins), (Piggy.currentPiggyLevel, Bg.M.player.balance));
    }

    [Fact]
    public void Who_pays_breaks_the_bank_gets_its_content_and_a_larger_bank()
    {
        Await(() => Piggy.isPlanActive);
        Bg.C.commander.Create(new PiggyEvolutionDebugCommand());
        PiggyEvolutionTester.SetPiggyTier(2);
        Await(() => Piggy.currentPiggyLevel == 2);
        Press(Bg.V.lobby!.Node.Descendant("newPiggy")!, "piggyBtn");
        Await(() => Piggy.popup is { isDisplayed: true });
        Live(1);
        var (coins, saved, cap) = (Bg.M.player.balance, Piggy.balance, Piggy.cap);

        // The first attempt is cancelled. The button has to become usable again, or the second
        // attempt couldn't begin.
        Pay("closeButton");
        Await(() => Piggy.popup!.Node.Descendant("btn")!.Get<Button>()!.Interactable);
        Pay("payButton");
        Await(() => Piggy.currentPiggyLevel == 3 && Piggy.isInteractable);
        // Noted before the cancelled attempt, so this also shows that the cancelling neither paid
        // out nor took anything.
        Assert.Equal(coins + saved, Bg.M.player.balance);
        Assert.True(Piggy.cap > cap);

        static TestPaymentPopup? Ask() => Piggy.popup!.Node.Find<TestPaymentPopup>();

        void Pay(string choice)
        {
            Break();
            // The payment's popup needs time to appear inside the lounge, and it is clicked only
            // once it is in the tree.
            Await(() => Ask() is { isAddedToHierarchy: true });
            Ask()!.Node.Descendant(choice)!.Get<Button>()!.Click();
        }
    }
}

/// <summary>The whole client and the local server: the game that brings a newcomer to the second level.</summary>
public sealed class SecondLevelJourneyTests() : FeatureJourney(experience: 39)
{
    [Fact]
    public void The_result_leads_to_the_piggy_bank_before_the_news_of_the_new_level()
    {
        PlayGame();
        // The press is part of the condition, so it is tried again until the row is there and the
        // press succeeds.
        Await(() =>
            Bg.C.game.GetSummary()?.Node.Find<PiggyEvolutionEndGameView>() is { } bank
            && Seat.Press(bank.Node, "button")
        );
        Await(() => Bg.C.popups.activePopup != null && Bg.V.lobby is { isDisplayed: true });
        // Both the bank and the news of the level want to be shown after this game. The bank was
        // asked for by the player and has to come first.
        Assert.Same(Bg.C.piggyEvolution.popup, Bg.C.popups.activePopup);
        Live(6);
        // The news is only waiting and must not be lost: it has to follow once the bank is closed.
        Bg.C.popups.activePopup!.OnCloseClick();
        Await(() => Bg.C.popups.activePopup is NewContentPopup { isDisplayed: true });
    }
}
