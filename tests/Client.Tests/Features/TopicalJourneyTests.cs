/*
 * Leads the client against the local server through the topical feature: opening chests, reaching
 * prizes, and the end of a plan with something still unpaid. The tests wait until the server's
 * progress has arrived, then add lanterns and hearts through `TopicalTester`, and wait again until
 * the controller shows them. After that they press what a player would press. Where goods are
 * paid, the client's numbers are compared with those the server keeps. Other tests look at the
 * back key, the queue of popups, the skin, the panel in the game and the progress bar.
 */
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server: lanterns open a chest, and its hearts lead to a prize.</summary>
public sealed class TopicalJourneyTests() : FeatureJourney(experience: Levels.Start(9))
{
    private static BgTopicalController Topical => Bg.C.topical;

    /// <summary>
    /// Twenty lanterns make the chest ready, and three hearts leave the player one short of the
    /// first prize. Led away, the player leaves during the wheel, and the same payment is still
    /// expected.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_chest_pays_once_also_when_nobody_waits_for_its_end(bool isLedAway)
    {
        Await(() => Topical.progress != null);
        // The debug command is created before `TopicalTester` is used, in this test and in the
        // others that add items.
        Bg.C.commander.Create(new TopicalDebugCommand());
        TopicalTester.AddItems(20);
        TopicalTester.AddHeartsProgress(3);
        Await(() => Topical.canOpenChest && Topical.heartsBalance == 3);
        var lounge = OpenLounge("topical");
        Press(lounge, "ftueFinishButton");
        Press(lounge, "chestOpenButton");
        Await(() => Topical.isInWheel);
        Live(1);
        if (isLedAway)
        {
            Topical.ExitFeature();
        }
        else
        {
            // The first chest brings the fourth heart, which wins the first prize.
            Await(() => Topical.isInteractable);
            Live(1);
            Room.First.Tap(lounge.Descendant("call")!.WorldCenter);
            // Three hearts and the one from the chest make four, so the first checkpoint must turn
            // to awarded.
            Await(() => Topical.checkPointsData[0].state == CheckPointData.STATE_AWARDED);
        }
        AssertPaid();
        // Hammers are counted in what the server keeps and in the client's goods. A chest paid
        // twice on one side would make them differ.
        Assert.Equal(Own(goods => goods.Count(PickerDesk.Hammer)), Bg.M.goods[GoodPicker.CODE]);
    }

    /// <summary>Somebody who has saved lanterns for dozens of chests sees one of them, and gets the others later.</summary>
    [Theory]
    [InlineData(20)]
    [InlineData(900)]
    public void Whoever_looks_on_at_the_end_gets_a_full_chest_and_the_prizes_that_still_wait(int lanterns)
    {
        Await(() => Topical.progress != null);
        Bg.C.commander.Create(new TopicalDebugCommand());
        TopicalTester.AddItems(lanterns);
        // The chest brings the heart that is missing for the third prize.
        TopicalTester.AddHeartsProgress(17);
        Await(() => Topical.canOpenChest && Topical.heartsBalance == 17);
        Press(OpenLounge("topical"), "ftueFinishButton");
        var isTold = false;
        // The listener is added before the end is raised, since a signal that had already gone by
        // would leave the wait below hanging.
        Topical.onTimerEndTimeToCloseFeature.Add(() => isTold = true);
        Topical.onPlanTimerEnd.Raise();
        Await(() => isTold, 30);
        Assert.Null(Bg.V.effectsLayer.Child("packReceived"));
        // The 17 hearts and the one from the chest make 18. That is enough for the third prize,
        // and the two before it come along.
        Assert.Equal(3, Topical.checkPointsData.Count(point => point.state == CheckPointData.STATE_AWARDED));
        AssertPaid();
    }

    /// <summary>
    /// The hearts lead to prizes of coins and gems, and the chest brings hammers. The notice comes in the lobby, after a game, or at the next
    /// start, and only once.
    /// </summary>
    [Theory]
    [InlineData("lobby")]
    [InlineData("game")]
    [InlineData("away")]
    public void What_still_waits_at_the_end_comes_at_once_with_one_notice(string place)
    {
        Await(() => Topical.progress != null);
        Bg.C.commander.Create(new TopicalDebugCommand());
        TopicalTester.AddItems(20);
        TopicalTester.AddHeartsProgress(17);
        Await(() => Topical.canOpenChest && Topical.heartsBalance == 17);
        // Plan and coins are noted before the end, so that the next plan can be told from this one
        // and the payment can be seen.
        var (plan, coins) = (Topical.activePlan!.id, Bg.M.player.balance);
        if (place == "away")
        {
            // Time passes on the room's clock and on the client's stage clock, so both have to be
            // moved. The seconds left are read now, while the plan is still the old one. With 100
            // seconds left, both clocks go on by 160.
            var (clocks, left) = (
                new[] { (ManualTime)Room.Time, Room.First.Client.Stage.Time },
                Topical.remainingSeconds
            );
            Room.ReopenProgram(() => Array.ForEach(clocks, clock => clock.Advance(TimeSpan.FromSeconds(left + 60))));
        }
        else
            GoToEnd(Topical, 20);
        if (place == "game")
        {
            // The game is played until a plan with another id is there, so the old one has ended
            // while the player was at the table. The notice must then hold back until the summary
            // is closed.
            PlayUntil(() => Topical.activePlan is { } next && next.id != plan);
            Live(5);
            Assert.Null(Notice());
            Room.PlayShortGame(() => Bg.C.game.IsSummaryDisplayed());
            Bg.C.game.GetSummary()!.CloseSummary();
        }
        // Greetings and other news are closed on the way.
        Await(() => Notice() is { isDisplayed: true } || (IsLobbyClear() && Notice() != null));
        var notice = Notice()!;
        Assert.Equal("Lanterns", notice.Node.Descendant("namesText")!.Get<TextField>()!.text);
        // Coins, gems and hammers are three kinds of goods, so more than two children are
        // expected.
        Assert.True(notice.Node.Descendant("goodsContainer")!.Children.Count > 2);
        // A game played in between changes the coins as well, so the comparison says nothing in
        // that case and is left out.
        Assert.True(place == "game" || Bg.M.player.balance > coins);
        Live(1);
        Press(notice.Node, "okButton");
        Live(5);
        Assert.Null(Notice());
        AssertPaid();
        Assert.Equal(Own(goods => goods.Count(PickerDesk.Hammer)), Bg.M.goods[GoodPicker.CODE]);

        // The popup is looked up anew at each call and is found also while it isn't the active
        // one. Null means that there is no notice.
        static EndedPlansPopup? Notice() => Bg.C.popups.Find<EndedPlansPopup>();
    }

    [Fact]
    public void The_key_that_leads_back_closes_the_list_of_chests_before_the_lounge()
    {
        Await(() => Topical.progress != null);
        var lounge = OpenLounge("topical");
        // Escape closes the greeting first.
        Bg.C.backButton.BackButtonClicked!();
        Press(lounge.Descendant("side")!, "button");
        var list = lounge.Descendant("legend")!.Child("container")!;
        Assert.True(list.Active);
        Bg.C.backButton.BackButtonClicked!();
        // Both values are compared at once: the first press of the key closes the list and must
        // leave the lounge open. The next press then closes the lounge.
        Assert.Equal((false, true), (list.Active, Topical.isLoungeOpen));
        Live(1);
        Bg.C.backButton.BackButtonClicked!();
        Await(() => !Topical.isLoungeOpen);
    }

    [Fact]
    public void A_message_lets_the_lounge_wait_for_its_turn()
    {
        Await(() => Topical.isPlanActive && IsLobbyClear());
        var first = MessagePopup.Create("Wait");
        Bg.C.popups.ShowPopup(first, removeCurrent: true, fifo: true);
        Await(() => first.isDisplayed);
        ((IMessagedFeature)Topical).OpenPopupByDecision();
        // Three seconds give the lounge time to push the message aside, which it mustn't do. Once
        // the message is closed, the lounge comes without being asked for again.
        Live(3);
        Assert.True(first.isDisplayed);
        Bg.C.popups.ClosePopUp(first);
        Await(() => Topical.popup is { isDisplayed: true });
    }

    [Fact]
    public void A_chest_may_have_its_looks_in_a_bundle_of_its_own()
    {
        Await(() => Topical.progress != null);
        // Chest 1 names a bundle and chest 9 a picture, so one call of `LoadSkin` goes both ways.
        Topical.activePlan!.chestsAssets = [new(1, "piggy", ""), new(9, "", "topical-chest_2")];
        FeatureSkin? skin = null;
        Topical.LoadSkin().Done(found => skin = found);
        Await(() => skin != null);
        Assert.Contains("piggy_1", skin!.viewTemplates.Keys);
        Assert.Contains("chestTemplate_1", skin.viewTemplates.Keys);
        // The other chest has only a picture.
        Assert.NotNull(Topical.GetChestIcon(9));
    }

    [Fact]
    public void Its_panel_explains_what_counts_before_anything_has()
    {
        PlayUntil(() => Panel() is { IsActiveInTree: true });
        Assert.False(Panel()!.Descendant("rewardText")!.Active);
        Await(() => Bg.V.game!.board.opening.isOver);
        Press(Panel()!, "tooltipBtn");
        Live(0.5);
        Assert.Contains("Hit", Panel()!.Descendant("tooltipText")!.Get<Label>()!.Text);

        static Node? Panel() => Bg.V.game?.Node.Descendant("topical")?.Child("container");
    }

    [Fact]
    public void A_game_of_the_festival_leads_to_the_piggy_when_the_player_asks_for_it()
    {
        Await(() => Topical.isPlanActive && Bg.C.piggyEvolution.isPlanActive);
        PlayGame();
        // The origin is set to the topical lounge, so that this lounge has a reason to open after
        // the game. The player's click on the piggy has to win over it.
        Bg.M.gameCollection.gameOrigin = OpenTableRequestOrigin.Topical;
        Await(() => Piggy() is { IsActiveInTree: true });
        Press(Piggy()!, "button");
        Await(() => Bg.C.piggyEvolution.popup is { isDisplayed: true });
        Live(3);
        Assert.Equal((true, false), (Bg.C.piggyEvolution.isLoungeOpen, Topical.isLoungeOpen));

        static Node? Piggy() => Bg.C.game.GetSummary()?.Node.Descendant("piggyBank")?.Child("container");
    }

    /// <summary>
    /// The thresholds 10, 30 and 60 share the bar in equal thirds, and hearts fill a third by their
    /// part of its span. Twenty hearts give 1/3 + (10/20)/3 = 0.5, and 59 give 2/3 + (29/30)/3 =
    /// 89/90. Beyond the last threshold, the bar stays at 1.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(5, 1 / 6f)]
    [InlineData(20, 0.5f)]
    [InlineData(59, 89 / 90f)]
    [InlineData(75, 1)]
    public void Prizes_stand_at_equal_distances_on_the_way_of_the_hearts(int hearts, float expected)
    {
        var points = new[] { 10, 30, 60 }
            .Select((threshold, i) => new CheckPointData(i, threshold, new(), "I"))
            .ToList();
        Assert.Equal(
            expected,
            TopicalCheckpointsProgressBarView.CalculateBarRelativeProgression(points, hearts),
            precision: 4
        );
    }
}
