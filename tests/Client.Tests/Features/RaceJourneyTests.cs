/*
 * Takes races from joining to the prize with a client and a local server, over the game's
 * connection or over HTTP. Join brings the player into a race and back to the lobby; debug
 * requests, a game or a moved clock then end it. Several tests lose an answer on purpose through
 * the server's Mischief and check that the prize still arrives once. Watchers and Mischief have to
 * be set up before the step that triggers the request, or the failure would be missed.
 */
using Kestrune.Embedding;
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;
using Seat = Kestrune.Client.Tests.Game.Seat;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server: from the button in the lobby through a game to a place in the race.</summary>
public sealed class RaceJourneyTests() : FeatureJourney(Levels.Start(10))
{
    private static BgRaceEvolutionController Race => Bg.C.raceEvolution;

    /// <summary>
    /// The player's own items, as the client knows them, not as the server stores them.
    /// </summary>
    private static int Items => Race.GetRacerBalance(BaseRaceEvolutionController.USER_INDEX);

    [Fact]
    public void A_race_is_joined_and_a_game_brings_it_to_its_prize()
    {
        Join();
        // One item short of the line, so any item won in the game completes the race: with a
        // threshold of 20, this sets 19.
        Race.comms.SetUserItems(Race.raceThreshold - 1);
        PlayGame();
        Await(() => Race.isCompleted);
        Assert.True(Race.awardData!.awardedGameItemsAmount > 0);
        var summary = Bg.C.game.GetSummary()!.Node;
        Await(() => summary.Descendant("openLoungeBtn") is { IsActiveInTree: true });
        Press(summary, "openLoungeBtn");

        Await(() => Race.popup is { isDisplayed: true });
        var lounge = Race.popup!.Node;
        Await(() => lounge.Descendant("collection")!.Descendant("container") is { IsActiveInTree: true });
        // The count ends exactly at the threshold, whatever the game brought beyond the missing
        // item.
        Assert.Equal(Race.raceThreshold, Items);
        AwaitPress(lounge.Descendant("collection")!, "button");
        Await(() => !Race.isLoungeOpen && Race.raceStatus == RacePlanModel.RACE_STATUS_AWARDED);
        AssertPaid();
        Assert.False(Race.isPlanActive);
    }

    /// <summary>
    /// The cases differ in how the result is left: by its button, by a server restart after it was
    /// shown, by a lost answer before it could be shown, or by all popups being cleared.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("after it")]
    [InlineData("before the answer")]
    [InlineData("by something else")]
    public void A_race_that_was_lost_meanwhile_pays_for_taking_part_and_leads_to_the_next(string cut)
    {
        Join();
        Race.comms.InstantLose();
        Live(1);
        // The loss gets a second to reach the server before the restart; the race must then be
        // completed for the client on its new connection.
        Room.RestartServer();
        Await(() => Race.isCompleted);
        // Opening the lounge of a lost race asks for its prize without a press, so the answer has
        // to be suppressed before the lounge opens.
        if (cut == "before the answer")
            Room.Server.Mischief.Instead["R6"] = "unheard";
        // Also placed before the lounge opens, since the cut may follow at once.
        var isCut = WatchConnection();
        var lost = OpenLounge("race").Descendant("lost")!;
        if (cut == "before the answer")
        {
            Await(isCut);
            // From here on the server answers again, so the prize can be asked for anew.
            Room.Server.Mischief.Stop();
        }
        else
        {
            Await(() => lost.Descendant("container") is { IsActiveInTree: true });
            Live(4);
        }
        if (cut == "")
            Press(lost, "button");
        else if (cut == "after it")
            Room.RestartServer();
        else if (cut == "by something else")
            Bg.C.popups.ClearAllPopups();
        Await(() => !Race.isLoungeOpen);
        Live(6);
        Assert.True(Race.secondsToNextPlan > 0);
        var hammers = Own(goods => goods.Count(PickerDesk.Hammer));
        // Three hammers for taking part come on top of the welcome stock. A prize paid twice on
        // the detour would give six.
        Assert.Equal(PickerPlan.Load().Welcome + 3, hammers);
        Assert.Equal(hammers, Bg.M.goods[GoodPicker.CODE]);
    }

    [Fact]
    public void The_winners_prize_is_his_though_the_answer_was_lost()
    {
        Join();
        Race.comms.InstantWin();
        Live(1);
        Room.RestartServer();
        Await(() => Race.isCompleted);
        var won = OpenLounge("race").Descendant("collection")!;
        Await(() => won.Descendant("container") is { IsActiveInTree: true });
        // Both the watcher and the lost answer must be in place before the button is pressed.
        var isLost = WatchConnection();
        Room.Server.Mischief.Instead["R6"] = "unheard";
        AwaitPress(won, "button");
        Await(isLost);
        Room.Server.Mischief.Stop();
        // Presses the button again on each check while the lounge is open. The "&& false" keeps a
        // successful press from ending the wait; the closed lounge alone does that. However many
        // presses it takes, the prize must be paid once.
        Await(() => !Race.isLoungeOpen || Seat.Press(won, "button") && false);
        AssertPaid();
        Await(() => Race.raceStatus == RacePlanModel.RACE_STATUS_AWARDED);
    }

    /// <summary>Over HTTP, no new login tells what the player owns.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void A_prize_whose_answer_was_lost_over_http_comes_when_the_player_leaves_or_returns(
        bool hasWon,
        bool isLostTwice
    )
    {
        // Replaced before Join, so that joining goes over HTTP as well.
        Race.comms = new RaceRestComms(Bg.M.comms.url.restCheatsHost, Race);
        Join();
        if (hasWon)
            Race.comms.InstantWin();
        else
            Race.comms.InstantLose();
        Await(() => Race.isCompleted);
        var hasFailed = WatchErrors();
        // Over HTTP the request is known by its path instead of the code R6.
        Room.Server.Mischief.Instead["race/collectPrize"] = "unheard";
        var lounge = OpenLounge("race");
        // The winner has to press for the prize; the loser's request goes out when the lounge
        // opens, so there is nothing to press.
        if (hasWon)
            AwaitPress(lounge.Descendant("collection")!, "button");
        Await(hasFailed);
        // If the answer is lost once, the server is well again before the error is closed, and
        // leaving is enough to get the prize. Otherwise the retry on leaving fails too, and
        // opening the lounge again brings it.
        if (!isLostTwice)
            Room.Server.Mischief.Stop();
        AwaitPress(((Component)Race.GetSubView<IErrorDialog>()!).Node, "closeBtn");
        if (isLostTwice)
        {
            Live(5);
            Room.Server.Mischief.Stop();
            Race.OpenPopup();
        }
        Await(() => Race.raceStatus == RacePlanModel.RACE_STATUS_AWARDED);
        Live(3);
        // Read after three more seconds, so a second payment would have had time to show in the
        // comparison.
        var (coins, hammers) = (Bg.M.player.balance, Bg.M.goods[GoodPicker.CODE]);
        Assert.Equal((coins, hammers), Own(goods => (goods.Count(Good.Coins), (int)goods.Count(PickerDesk.Hammer))));
        Assert.False(Race.isLoungeOpen);
    }

    /// <summary>The clock of the player's machine is some minutes ahead of the server's, or behind it.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(-5)]
    public void A_wrong_clock_neither_ends_a_race_nor_delays_its_prize(int minutes)
    {
        Join();
        // Shifts the client's clock alone, after joining; the server's clock stays right.
        Room.First.Client.Stage.Time.Slept += TimeSpan.FromMinutes(minutes);
        GoToEnd(Race, left: 20);
        var lounge = OpenLounge("race");
        // The rivals' luck decides whether there is a prize, or only one for taking part.
        Node[] results = [lounge.Descendant("collection")!, lounge.Descendant("lost")!];
        // Either result will do, so the wait ends with whichever container is shown first.
        Await(() => Array.Exists(results, IsShown));
        // Measured by the server's clock. A client five minutes ahead that trusted its own clock
        // would show the result with about 20 seconds left, giving a negative number; one five
        // minutes behind would be some 300 seconds late.
        var late = Room.Time.GetUtcNow().ToUnixTimeSeconds() - Race.activePlan!.raceEndDate;
        Assert.InRange(late, 0, 12);
        AwaitPress(Array.Find(results, IsShown)!, "button");
        Await(() => !Race.isLoungeOpen && Race.raceStatus == RacePlanModel.RACE_STATUS_AWARDED);

        static bool IsShown(Node result) => result.Descendant("container") is { IsActiveInTree: true };
    }

    /// <summary>
    /// Call this before the step that may fail: errors raised earlier aren't noticed. Once true,
    /// the result stays true.
    /// </summary>
    private static Func<bool> WatchErrors()
    {
        var hasFailed = false;
        Race.onErrorMessage.Add(_ => hasFailed = true);
        return () => hasFailed;
    }

    [Fact]
    public void Whoever_does_not_want_to_race_closes_the_question()
    {
        Await(() => Race.isPlanActive);
        var question = OpenLounge("race").Descendant("join")!;
        AwaitPress(question, "closeButton");
        Await(() => !Race.isLoungeOpen);
        // Closing the question must leave the player outside the race, not merely hide the lounge.
        Assert.False(Race.isAssignedToRace);
    }

    /// <summary>The time for joining ends while opponents are being found.</summary>
    [Fact]
    public void Whoever_joins_too_late_hears_why_he_does_not_race()
    {
        Await(() => Race.isPlanActive);
        var player = Bg.M.player.user_id;
        // No time is skipped; the call is used for its change to the server's store.
        Skip(
            0,
            work =>
            {
                // A player without a stored race gets a new record, so the invitation can be set
                // either way.
                var races = work.Read<RaceProgress>("race", player) ?? new();
                races.InvitedUntil = Room.Time.GetUtcNow().AddSeconds(60);
                work.Write("race", player, races);
            }
        );
        Await(() => Race.isPlanActive && Race.LastEntryRemainingSeconds > 0);
        Await(IsLobbyClear);
        var lounge = OpenLounge("race");
        // Joining with at most two seconds left means the button still works, but the time runs
        // out while opponents are sought.
        Await(() => Race.LastEntryRemainingSeconds <= 2);
        Press(lounge, "joinButton");
        Await(() => Bg.C.popups.activePopup is TimeUpPopup { isDisplayed: true });
    }

    /// <summary>The race's requests go over HTTP instead of the connection to the game's server.</summary>
    [Fact]
    public void A_race_is_run_over_http()
    {
        Race.comms = new RaceRestComms(Bg.M.comms.url.restCheatsHost, Race);
        Join();
        // A single item that arrives in the model shows that the HTTP requests reach the race
        // before the test goes on to win it.
        Race.comms.SetUserItems(1);
        Await(() => Items == 1);
        Race.comms.InstantWin();
        Await(() => Race.isCompleted);
        var won = OpenLounge("race").Descendant("collection")!;
        Await(() => won.Descendant("container") is { IsActiveInTree: true });
        AwaitPress(won, "button");
        Await(() => !Race.isLoungeOpen && Race.raceStatus == RacePlanModel.RACE_STATUS_AWARDED);
        // After the purge a new plan must become active, so the finished race doesn't block the
        // next one.
        Race.comms.PurgePlan();
        Await(() => Race.isPlanActive);
        AssertPaid();
    }

    private void Join()
    {
        // Created before the race starts, for the debug requests that the tests send later.
        Bg.C.commander.Create(new RaceDebugCommand());
        Await(() => Race.isPlanActive);
        Press(OpenLounge("race"), "joinButton");
        // Joining is done when the racers are known too: five, the player included.
        Await(() => Race.isRaceActive && Race.racersAmount == 5);
        // Leaves the lounge and waits for it to close, so callers start from the lobby and can
        // open it again.
        Race.ExitFeature();
        Await(() => !Race.isLoungeOpen);
    }
}
