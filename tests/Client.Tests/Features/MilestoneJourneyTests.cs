/*
 * Plays the milestone road on a whole client against the local server in Room. Most tests call
 * Begin, which waits for a plan and grants steps until a stage is complete, then Open for the
 * lounge, and collect prizes by CollectStage or by the button of a collection view. Await lives on
 * until a condition holds, while Live lets a fixed time pass. Several tests cut the link, silence
 * an answer or let the plan's time run out midway, and then check that the prizes were paid.
 */
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server: games lead along the road, and each milestone has its prize.</summary>
public sealed class MilestoneJourneyTests() : FeatureJourney(experience: Levels.Start(17))
{
    private static BgMilestoneController Milestone => Bg.C.milestone;

    [Fact]
    public void The_wheel_turns_once_in_a_game_and_its_steps_are_on_the_road()
    {
        Await(() => Milestone.isPlanActive);
        // The controller notes the game's id once its wheel was shown, so a text that isn't empty
        // means that the turn has taken place.
        PlayUntil(() => Milestone.lastWheelShownGameId != "");
        var award = Milestone.awardDataModel!;
        Assert.Equal($"{Bg.M.game.gameId}", award.gameId);
        // The wedge on which the wheel stops must hold just the number of steps that was awarded.
        Assert.Equal(award.eventAwardedItems, award.wheelConfiguration[award.selectedWheelIndex]);
        var panel = Bg.V.game!.Node.Descendant("milestone")!;
        Await(() => panel.Descendant("checkmark")!.Active);
        // A completed stage is accepted in place of a balance above zero.
        Assert.True(Milestone.activePlan!.mainCurrencyBalance > 0 || award.hasCompletedStage);
    }

    [Fact]
    public void Who_cant_pay_the_tables_of_the_road_is_led_to_another()
    {
        Await(() => Milestone.isPlanActive);
        var lounge = OpenLounge("milestone");
        // The press on "play" proves something only while the road offers no table to this player.
        Assert.Empty(Milestone.tables);
        AwaitPress(lounge, "play");
        Await(() => Bg.V.HasGame());
    }

    [Fact]
    public void The_key_that_leads_back_goes_through_first_steps_before_it_leaves()
    {
        Await(() => Milestone.isPlanActive);
        Bg.C.commander.Create(new MilestoneDebugCommand());
        MilestoneTester.SetInGameItems(80);
        Await(() => Milestone.needToShowFtue);
        var lounge = OpenLounge("milestone");
        var guide = Milestone.GetSubView<MilestoneFtueView>()!;
        Await(() => guide.isActive);
        // The first press leaves the guide open, the second closes it while the lounge stays, and
        // only the third, after the loop, closes the lounge.
        for (var step = 0; step < 2; step++)
        {
            lounge.Get<BgFeaturePopupBase>()!.OnBackButtonClick();
            Live(0.2);
            Assert.Equal((step == 0, true), (guide.isActive, Milestone.isLoungeOpen));
        }
        lounge.Get<BgFeaturePopupBase>()!.OnBackButtonClick();
        Assert.False(Milestone.isLoungeOpen);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_road_leads_through_all_countries_to_its_last_prize(bool isImpatient)
    {
        Begin(steps: 5000);
        for (var tier = 1; tier <= 3; tier++)
        {
            Assert.Equal(tier, Milestone.currentTier);
            for (var stage = 1; stage <= Milestone.stageCount; stage++)
            {
                Open();
                Milestone.CollectStage(stage);
                // Stages are counted from 1 but their states lie in a list from 0. Waiting for the
                // awarded state keeps the next stage from being collected before the server has
                // answered.
                Await(() => Milestone.progress!.stageStates[stage - 1] == MilestoneProgressModel.STATE_AWARDED);
                // An impatient player leaves after stages 1, 3 and so on, so Open has to cope with
                // a closed lounge and with an open one.
                LeaveIf(isImpatient && stage % 2 == 1);
            }
            Open();
            Collect<MilestoneCollectionTierView>();
            // The third tier has no successor, so its collection shows in the plan turning to "C"
            // instead of in a higher tier.
            Await(() => tier == 3 ? Milestone.planState == "C" : Milestone.currentTier == tier + 1);
            LeaveIf(isImpatient);
            Await(() => Milestone.isInteractable && Milestone.tierState == (tier == 3 ? "A" : "I"));
            // Each country has its own picture, also for a player who walks into it while the lounge is open.
            if (Milestone.popup is { isLeaving: false } lounge)
                Assert.Equal(
                    Milestone.skin!.sprites["button"],
                    lounge.Node.Descendant("head")!.Find<Picture>()!.Sprite
                );
        }
        Open();
        // The prize of the plan comes last, since it can be collected only after the third tier.
        // It closes the lounge by itself.
        Collect<MilestoneCollectionPlanView>();
        Await(() => Milestone is { isLoungeOpen: false, planState: MilestoneProgressModel.STATE_AWARDED });
        Assert.Equal(0, Milestone.indicatorCount);
        AssertPaid();
    }

    [Fact]
    public void The_next_country_comes_though_an_answer_is_lost()
    {
        Begin(steps: 5000);
        for (var stage = 1; stage <= Milestone.stageCount; stage++)
        {
            Open();
            Milestone.CollectStage(stage);
            Await(() => Milestone.progress!.stageStates[stage - 1] == MilestoneProgressModel.STATE_AWARDED);
        }
        // Waiting for the tier's view first makes sure that the silence meets the answer to the
        // tier's collection and not that to the last stage.
        Await(() => Milestone.GetSubView<MilestoneCollectionTierView>()!.isOn);
        Room.Server.Mischief.Instead["CC"] = "silent";
        Collect<MilestoneCollectionTierView>();
        // The silence lasts for 30 s after the press. Once it is lifted, the open lounge must
        // reach tier 2 without another click.
        Live(30);
        Room.Server.Mischief.Stop();
        Await(() => Milestone is { isLoungeOpen: true, isInteractable: true, currentTier: 2, tierState: "I" });
    }

    /// <summary>The road has no music of its own, and keeps the lobby's.</summary>
    [Fact]
    public void The_road_leaves_the_lobby_its_music()
    {
        Bg.C.sound.bgMusicOn = true;
        Begin(steps: 35);
        var sounds = Bg.V.rootCanvas.Scene.System<Sounds>();
        var music = sounds.MusicName;
        Open();
        Live(1);
        // Without this check, two missing names would count as equal and the test would pass with
        // no music at all.
        Assert.NotNull(music);
        Assert.Equal(music, sounds.MusicName);
    }

    [Fact]
    public void A_prize_that_flies_when_the_link_is_cut_is_counted_once()
    {
        Begin(steps: 70);
        Open();
        Milestone.CollectStage(1);
        // Half a second leaves the prize in the air when the server restarts. Afterwards one more
        // prize still waits, which the indicator counts.
        Live(0.5);
        Room.RestartServer();
        Await(() => Milestone is { isInteractable: true, isPlanActive: true, isLoungeOpen: false, indicatorCount: 1 });
        AssertPaid();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_looks_on_at_the_end_gets_the_waiting_prize_and_then_the_next_road(bool byKey)
    {
        Begin(steps: 35);
        Open();
        // The plan gets 3 s to live, so more than 10 s remaining further down can only belong to
        // the next plan.
        MilestoneTester.SetPlanTime(3);
        var notice = Notice<MilestoneOutOfTimeView>();
        Await(() => notice.Descendant("container")!.Active);
        if (byKey)
            Milestone.popup!.OnBackButtonClick();
        else
            Press(notice, "closeBtn");
        Await(() => !Milestone.isLoungeOpen && Milestone.isPlanActive && Milestone.remainingSeconds > 10);
        AssertPaid();
    }

    [Fact]
    public void Whoever_looks_on_at_the_end_gets_the_last_prizes_of_the_road_before_time_is_up()
    {
        Begin(steps: 5000);
        MilestoneTester.SetTier(3);
        MilestoneTester.SetInGameItems(20_000);
        Await(() => Milestone.currentTier == 3);
        Open();
        // Raised by hand while the prizes of the tier and the plan are still to be collected. The
        // notice must hold back until both are taken: it is inactive right after the second press
        // and appears later.
        Milestone.onPlanTimerEnd.Raise();
        var notice = Notice<MilestoneOutOfTimeView>().Descendant("container")!;
        Collect<MilestoneCollectionTierView>();
        Collect<MilestoneCollectionPlanView>();
        Assert.False(notice.Active);
        Await(() => notice.Active);
        AssertPaid();
    }

    [Fact]
    public void Whoever_has_reached_prizes_on_several_tiers_gets_those_of_the_first_and_then_all_others()
    {
        Begin(steps: 5000);
        GoToEnd(Milestone, 30);
        Open();
        var notice = Notice<MilestoneOutOfTimeView>();
        // Only the first tier's prize is collected in the lounge. Those of the later tiers come in
        // the EndedPlansPopup after the notice is closed.
        Collect<MilestoneCollectionTierView>();
        Await(() => notice.Descendant("container")!.Active);
        Press(notice, "closeBtn");
        Await(() => Bg.C.popups.activePopup is EndedPlansPopup { isDisplayed: true });
        AssertPaid();
    }

    /// <summary>
    /// Returns the node even while the view is hidden; whether it shows is told by its "container".
    /// </summary>
    private static Node Notice<T>()
        where T : Component => Milestone.GetSubView<T>()!.Node;

    /// <summary>
    /// Waits until the lounge is displayed and free and the view of this type is on, because a
    /// press during a hold would be lost.
    /// </summary>
    private void Collect<T>()
        where T : MilestoneCollectionBaseView
    {
        Await(() => Milestone is { isInteractable: true, popup.isDisplayed: true } && Milestone.GetSubView<T>()!.isOn);
        Press(Notice<T>(), "button");
    }

    /// <summary>
    /// Leaves the plan with at least one completed stage. Four items are set for each step, so 35
    /// steps make 140 items. Too few steps for a stage would let the last wait fail. The debug
    /// command has to be created before MilestoneTester is used.
    /// </summary>
    private void Begin(int steps)
    {
        Await(() => Milestone.isPlanActive);
        Bg.C.commander.Create(new MilestoneDebugCommand());
        Milestone.OnMainFtueFinish();
        MilestoneTester.SetInGameItems(4 * steps);
        Await(() => Milestone.progress?.hasCompletedStage == true);
    }

    private void Open()
    {
        if (Milestone.isLoungeOpen)
            Await(() => Milestone.isInteractable);
        else
            OpenLounge("milestone");
    }

    /// <summary>
    /// Waits until the popup is gone, so that the next Open finds the lounge closed and opens it
    /// afresh.
    /// </summary>
    private void LeaveIf(bool isLeft)
    {
        if (!isLeft)
            return;
        Live(0.5);
        Milestone.ExitFeature();
        Await(() => Milestone.popup == null);
    }
}
