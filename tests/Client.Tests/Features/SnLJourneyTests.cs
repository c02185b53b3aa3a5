/*
 * Plays the snakes and ladders lounge in a whole client against a local server and judges the
 * outcome by the state of the board's controller. A test first waits for an active plan, then
 * usually has Change write a starting position and the coming dice into the server's record, and
 * only then opens the lounge. From there it clicks through Press or calls the controller directly,
 * and Await carries the game on until a condition holds. Several tests lose an answer, cut the
 * connection or let the plan run out on the way. Most end with AssertPaid.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Kestrune.Gallery;
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server, for a player who has just got to snakes and ladders.</summary>
public sealed class SnLJourneyTests() : FeatureJourney(experience: Levels.Start(FirstLevel), luck: 7)
{
    private const int FirstLevel = 18;

    private static BgSnLController Snl => Bg.C.snl;

    /// <summary>The player gets from a game to the great prize by pressing the lounge's buttons.</summary>
    [Fact]
    public void A_game_brings_rolls_and_the_last_board_ends_at_the_great_prize()
    {
        Await(() => Snl.isPlanActive);
        Change(progress =>
        {
            // The second game's award must lift the balance above these 31 items, which the wait
            // further down checks.
            progress["items"] = 31;
            progress["tier"] = 4;
            progress["tile"] = 61;
            // From tile 61 the dice lead to 65 and then 66, the tile on which another test finds
            // the prizes of tier and plan both due.
            progress["nextDice"] = new JsonArray(4, 1);
        });
        var rolls = Snl.regularRollsAmount;
        // The first game has the tokens of the dice board, and only the second one those of snakes and ladders.
        PlayGame();
        Bg.C.game.GetSummary()!.OnCloseClick();
        Await(IsLobbyClear);
        PlayGame();
        Await(() => Snl.awardData?.gameItemsBalance > 31);
        Bg.C.game.GetSummary()!.OnCloseClick();
        Await(IsLobbyClear);
        // Read before the lounge opens, so that the lobby's indicator is compared with the rolls
        // the lounge then has.
        var shown = Snl.indicatorCount;
        var lounge = OpenLounge("snakes");
        Assert.InRange(Snl.regularRollsAmount, rolls + 3, rolls + 6);
        Assert.Equal(Snl.regularRollsAmount, shown);
        // The condition is tested before Press, so no click follows once the loop has begun, and
        // the token still stands on tile 0.
        Await(() => Snl.planState == SnLPlanProgressModel.STATE_LOOP || Press(lounge));
        Assert.Equal((6, 0, 11), (Snl.currentTier, Snl.currentTileIndex, Snl.tilesCount));
        Snl.ExitFeature();
        Await(() => !Snl.isLoungeOpen);
        AssertPaid();
    }

    [Fact]
    public void The_exclusive_stage_is_entered_paid_for_and_left()
    {
        Await(() => Snl.isPlanActive);
        Give(new Good(Good.Gems, 10));
        Await(() => Bg.M.player.gemBalance == 10 && Snl.isPlanActive);
        Change(progress =>
        {
            progress["tile"] = 15;
            // The first die leads from 15 to 16, where the exclusive stage opens. The other two
            // belong to that stage and lead to its tile 5.
            progress["nextDice"] = new JsonArray(1, 4, 1);
        });
        var lounge = OpenLounge("snakes");
        Await(() => Snl.isExclusiveStageActive && Snl.isInteractable || Press(lounge));
        Await(() => Snl.currentExclusiveTileIndex == 5 && Snl.isInteractable || Press(lounge));
        // Of the 10 gems 6 are left, so the two rolls on the stage have cost 4 together, and the
        // next one alone would cost 6.
        Assert.Equal((6, 6L), (Snl.exclusiveRollGemCost, Bg.M.player.gemBalance));
        Snl.OnBackClick();
        Live(1);
        Press(lounge, "confirmationWindowAcceptButton");
        Await(() => !Snl.isExclusiveStageActive && Snl.isInteractable);
        // The regular board is back with its 25 tiles, and the token is still on tile 16, from
        // which it entered the stage.
        Assert.Equal((16, 25), (Snl.currentTileIndex, Snl.tilesCount));
        Snl.OnBackClick();
        Await(() => !Snl.isLoungeOpen);
        AssertPaid();
    }

    [Fact]
    public void The_exclusive_stage_opens_though_an_answer_is_lost()
    {
        Await(() => Snl.isPlanActive);
        Change(progress => (progress["tile"], progress["nextDice"]) = (15, new JsonArray(1)));
        var lounge = OpenLounge("snakes");
        Await(() => Snl.isInteractable);
        // Set only when the lounge is ready, so that opening it isn't disturbed, but before the
        // roll that leads to the stage.
        Room.Server.Mischief.Instead["Z6"] = "silent";
        Await(() => Snl.currentTileIndex == 16 || Press(lounge));
        Live(30);
        Room.Server.Mischief.Stop();
        Await(() => Snl is { isExclusiveStageActive: true, isInteractable: true, isLoungeOpen: true });
    }

    [Fact]
    public void The_prize_of_the_exclusive_stage_waits_for_whoever_goes_back()
    {
        Await(() => Snl.isPlanActive);
        // On stage tile 9 the prize is due without any roll. Going back therefore closes the
        // lounge with no window to confirm, unlike in the middle of the stage.
        Change(progress => (progress["isInside"], progress["stageTile"]) = (true, 9));
        OpenLounge("snakes");
        Await(() => Snl.isInteractable);
        Snl.OnBackClick();
        Await(() => !Snl.isLoungeOpen);
        Live(1);
        var lounge = OpenLounge("snakes");
        Await(() => !Snl.isExclusiveStageActive && Snl.isInteractable || Press(lounge));
        AssertPaid();
    }

    /// <summary>A lost connection leaves the board usable, and a plan that ends during a turn is announced.</summary>
    [Fact]
    public void A_roll_without_an_answer_and_a_plan_that_ends_leave_nothing_dead()
    {
        Await(() => Snl.isPlanActive);
        // Even an empty change marks the player as guided, which keeps the introduction out of the
        // way.
        Change(_ => { });
        var lounge = OpenLounge("snakes");
        Await(() => Snl.isInteractable);
        Snl.OnRegularRollDiceClick(false);
        Assert.False(Snl.isInteractable);
        // The roll is still unanswered here. The client must close the lounge by itself and become
        // usable again.
        Room.RestartServer();
        Await(() => !Snl.isLoungeOpen && Snl.isInteractable);

        lounge = OpenLounge("snakes");
        Live(2);
        var turns = 0;
        // Added after the restart, so the roll that was lost isn't counted. The handler stays for
        // the next plan, whose first turn is number 2.
        Snl.onTurnStart.Add(() => turns++);
        Answers.Receive("Z1{0,1,3,5,0,1,0,3,{{snakes},{}}}");
        Live(1);
        Snl.OnRegularRollDiceClick(false);
        Await(() => turns == 1 && Snl.remainingSeconds == 0);
        // The time is up, but the turn is still running, so the notice has to wait for its end.
        Assert.False(IsTimeUp(lounge));
        Await(() => IsTimeUp(lounge));
        // The notice stays until the player has read it.
        Live(3);
        Press(lounge.Descendant("outOfTime")!, "closeBtn");
        Await(() => !Snl.isLoungeOpen && Snl.isPlanActive);
        // The next plan can be played as usual.
        lounge = OpenLounge("snakes");
        Live(2);
        Snl.OnRegularRollDiceClick(false);
        Await(() => turns == 2 && Snl.isInteractable);
        Assert.False(IsTimeUp(lounge));
    }

    /// <summary>The connection is lost during the first of many automatic rolls, and is back at once.</summary>
    [Fact]
    public void Automatic_rolls_go_on_after_a_lost_connection_and_break_off_no_turn()
    {
        Await(() => Snl.isPlanActive);
        Give(new Good("SD", 60));
        Await(() => Snl.regularRollsAmount >= 60);
        Change(progress =>
        {
            progress["tier"] = 4;
            // One die for each of the sixty rolls given, so luck decides none of them.
            progress["nextDice"] = new JsonArray([.. Enumerable.Repeat(1, 60)]);
        });
        var lounge = OpenLounge("snakes");
        var button = lounge.Descendant("rollButton")!;
        Await(() => Snl.isInteractable);
        Live(2);
        var (begun, ended) = (0, 0);
        Snl.onTurnStart.Add(() => begun++);
        Snl.onRegularTurnEnd.Add(() => ended++);
        var pointer = Scene.Current.System<Pointer>();
        pointer.Press(button.WorldCenter);
        // Long enough for automatic rolling: the button goes on by itself after 1.1 seconds, but
        // not after 0.5.
        Live(1.5);
        pointer.Release(button.WorldCenter);
        Await(() => begun == 1);
        Room.Server.Mischief.Play("drop");
        Live(60);
        Assert.InRange(ended, 5, 59);
        // One turn may be under way at this moment. A difference of 2 would mean that a turn had
        // begun and never ended.
        Assert.InRange(begun - ended, 0, 1);
        // The close button doesn't wait for the last roll.
        Press(lounge, "closeButton");
        Assert.False(Snl.isLoungeOpen);
    }

    [Fact]
    public void Prizes_on_show_are_paid_though_their_plan_is_over()
    {
        Await(() => Snl.isPlanActive);
        Change(progress => (progress["tier"], progress["tile"]) = (4, 66));
        GoToEnd(Snl, 12);
        var lounge = OpenLounge("snakes");
        Await(() => Snl.remainingSeconds == 0);
        Live(3);
        // The notice is held back as long as prizes wait. The tier's prize comes first, then the
        // plan's, and only then the notice.
        Assert.False(IsTimeUp(lounge));
        AwaitPress(lounge.Find<SnLTierCollectionView>()!.Node, "button");
        AwaitPress(lounge.Find<SnLPlanCollectionView>()!.Node, "button");
        Await(() => IsTimeUp(lounge));
        Press(lounge.Descendant("outOfTime")!, "closeBtn");
        AssertPaid();
    }

    [Fact]
    public void Escape_leaves_no_prize_behind_when_its_plan_is_over()
    {
        Await(() => Snl.isPlanActive);
        Change(progress => (progress["isInside"], progress["stageTile"]) = (true, 9));
        GoToEnd(Snl, 12);
        var lounge = OpenLounge("snakes");
        Await(() => Snl.remainingSeconds == 0 && Snl.isInteractable);
        Snl.OnBackClick();
        Live(1);
        // Going back has not skipped the prize: it must still be collected before the notice
        // appears.
        AwaitPress(lounge.Find<SnLTierCollectionExclusiveView>()!.Node, "button");
        Await(() => IsTimeUp(lounge));
        Press(lounge.Descendant("outOfTime")!, "closeBtn");
        AssertPaid();
    }

    /// <summary>The reply to a roll says only what has changed. The client must work out the rest as the server does.</summary>
    [Fact]
    public void What_the_client_has_followed_is_what_the_server_keeps()
    {
        Await(() => Snl.isPlanActive);
        Give(new Good("SD", 400), new Good(Good.Gems, 100));
        Await(() => Snl.regularRollsAmount > 400);
        Ask();
        for (var i = 0; i < 100; i++)
        {
            // Prizes that are due are collected before the roll, so each pass makes exactly one
            // roll, on whichever board is active.
            if (Snl.tierState == SnLPlanProgressModel.STATE_COMPLETE)
                Do(Snl.CollectTier);
            if (Snl.planState == SnLPlanProgressModel.STATE_COMPLETE)
                Do(Snl.CollectPlan);
            if (Snl.exclusiveTierState == SnLPlanProgressModel.STATE_COMPLETE)
                Do(Snl.CollectExclusiveTier);
            if (Snl.isExclusiveStageActive)
                Do(Snl.OnExclusiveRollDiceClick);
            else
                Do(() => Snl.OnRegularRollDiceClick(false));
            // Taken before Ask, because the answer replaces what the client has worked out by
            // itself with what the server keeps.
            var followed = Describe();
            Ask();
            Assert.Equal(Describe(), followed);
        }
        AssertPaid();
    }

    /// <summary>
    /// The notice's node is there all the time, and only its container is switched on and off.
    /// </summary>
    private static bool IsTimeUp(Node lounge) => lounge.Descendant("outOfTime")!.Descendant("container")!.Active;

    /// <summary>Clicks the button that collects a prize, or else a roll button. Returns false, so that Await goes on.</summary>
    private static bool Press(Node lounge)
    {
        // Buttons that can't be used now are passed over, so a call during a turn may click
        // nothing. A prize goes before a roll.
        var buttons = lounge.FindAll<Button>().Where(button => button.IsUsable).ToArray();
        (
            Array.Find(buttons, button => button.Node.Name == "button")
            ?? Array.Find(buttons, button => button.Node.Name is "rollButton" or "exclusiveRollButton")
        )?.Click();
        return false;
    }

    /// <summary>
    /// Ask comes first, so no request for progress is under way while the record is rewritten. The
    /// given change runs after the guided mark is set and could therefore override it. A stored
    /// record must exist already.
    /// </summary>
    private void Change(Action<JsonNode> change)
    {
        Ask();
        var player = Bg.M.player.user_id;
        Room.Keep(work =>
        {
            var kept = work.Read<JsonObject>("SnL", player)!;
            kept["progress"]!["isGuided"] = true;
            change(kept["progress"]!);
            work.Write("SnL", player, kept);
            return true;
        });
        Await(() => Snl.isPlanActive && !Snl.hasNewPlanFtue);
    }

    private void Ask()
    {
        // Waits for another progress object, not for other values, so it also ends when nothing
        // has changed on the server.
        var last = Snl.progress;
        Snl.comms.SendGetPlanProgressCommand();
        Await(() => Snl.progress != last && Snl.isInteractable);
    }

    /// <summary>
    /// The act must make the board unusable at once, as a roll does. Otherwise the wait would end
    /// before the answer has come.
    /// </summary>
    private void Do(Action act)
    {
        act();
        Await(() => Snl.isInteractable);
    }

    /// <summary>
    /// Gives text, so an earlier state stays as it was when the progress is replaced. The remaining
    /// time is left out, since it would differ between two calls.
    /// </summary>
    private static string Describe()
    {
        var progress = Snl.progress!;
        return JsonSerializer.Serialize(
            new
            {
                progress.planState,
                progress.tierState,
                progress.regularDiceBalance,
                progress.currentTier,
                progress.playerCurrentTile,
                progress.diceManaBalance,
                progress.isExclusiveStageActive,
                Snl.exclusiveRollGemCost,
                Snl.currentTileIndex,
                Snl.gemBalance,
            }
        );
    }
}
