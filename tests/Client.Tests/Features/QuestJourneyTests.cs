/*
 * Plays quests through from the first points to the payout, with a client and a local server side
 * by side. Points come from a finished game, from a debug command or from Complete, which writes
 * them straight into the server's store. Popup, Tables and Quest read the client's current state,
 * and the tests wait on them before each step because answers and animations take time. ShootAll
 * then presses through the stages of a completed quest. Where a prize is paid, the tests compare
 * the client's balance with what Own counts, so a prize counted twice or lost shows up.
 */
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server: games bring points for a quest, whose end pays dice or a board.</summary>
public sealed class QuestJourneyTests : FeatureJourney
{
    /// <summary>
    /// Looked up anew on each access, so it can turn null or become another popup between two
    /// lines. Tests that must stay with one popup keep it in a local.
    /// </summary>
    private static DynamicQuestPopup? Popup => Bg.C.popups.GetActivePopup<DynamicQuestPopup>();

    /// <summary>
    /// Inactive tables are included, so an entry here isn't necessarily visible; needs an open
    /// quest popup.
    /// </summary>
    private static List<SpecialTableView> Tables => Popup!.Node.FindAll<SpecialTableView>(includeInactive: true);

    /// <summary>
    /// Resolved anew on each access: after a quest has ended this can be the next one, and it is
    /// null once the last stage has been collected. Keep id, end or skin in a local before such a
    /// change.
    /// </summary>
    private static QuestModel? Quest => Bg.C.quest.ResolveCurrentQuest();

    [Fact]
    public void A_game_at_a_table_of_the_quest_brings_it_on_and_leads_back_to_it()
    {
        // The coins come first because the quest's table list depends on what the player can pay;
        // the next line waits until the client has at least one table.
        Give(new Good(Good.Coins, 10_000));
        Await(() => Quest is { tableList.Count: > 0 });
        Press(Bg.V.lobby!.sideGamesContainer.Descendant("quest")!, "btn");
        // A displayed popup isn't enough, since Tables also finds inactive ones. The click below
        // needs a table that is active in the tree.
        Await(() => Popup is { isDisplayed: true } && Tables.Any(table => table.Node.IsActiveInTree));
        // The player hasn't played for so long that the momentum is over.
        (Quest!.currentMomentumStage!.index, Quest.currentMomentumStage.factor) = (2, 1.5f);
        Tables[0].Node.Find<Button>()!.Click();
        Await(() => Bg.V.HasGame());
        // The 1.5 was written into the client's model alone, so a factor of 1 shows that the
        // momentum was renewed on the way into the game.
        Assert.Equal(1, Quest.currentMomentumStage.factor);
        Assert.Equal(911, Bg.M.gameCollection.tableId);
        Room.PlayShortGame(() => Bg.C.game.IsSummaryDisplayed());
        // The panel may still be inactive when the summary appears, so it is searched among
        // inactive nodes and then awaited.
        var panel = Bg.C.game.GetSummary()!.Node.Find<DiceQuestEndGameProgressView>(includeInactive: true)!;
        Await(() => panel.isDisplayed);
        Assert.True(Quest!.currentQuestPoints >= 25);
        Bg.C.game.GetSummary()!.OnCloseClick();
        // The offer for newcomers would only open after another game, so the quest's popup opens now.
        Await(() => Popup is { isDisplayed: true });
    }

    [Fact]
    public void A_game_in_which_the_quest_ends_still_counts_for_it()
    {
        Await(() => Quest != null);
        // Leaves 15 seconds of the quest. With an end 3,600 seconds away, 3,585 are skipped, which
        // is enough time to sit down before the quest is over.
        Skip(Quest!.endDate - Now.Seconds - 15);
        Await(() => IsLobbyClear() && Bg.C.comms.isConnected);
        // Both values are kept now, because Quest may resolve to the following quest once the end
        // has passed.
        var (quest, end) = (Quest!.id, Quest.endDate);
        Room.First.SitDown(Bg.M.lobby.rooms[0].tables[0].id);
        // The game began before the quest's end and is held open until more than 3 seconds after
        // it, so its result falls into the time when the quest is already over.
        Await(() => Bg.V.HasGame() && Now.Seconds > end + 3);
        Room.PlayShortGame(() => Bg.C.game.IsSummaryDisplayed());
        Await(() =>
            Bg.C.game.GetSummary()!.Node.Find<DiceQuestEndGameProgressView>(includeInactive: true)!.isDisplayed
        );
        // Fetched by the kept id, as the current quest may be another by now.
        Assert.True(Bg.C.quest.GetDiceQuestById(quest)!.currentQuestPoints >= 25);
        Bg.C.game.GetSummary()!.OnCloseClick();
        // The next quest is recognised by its higher id.
        Await(() => Quest!.id > quest, most: 20);
    }

    /// <summary>The player can't pay for the quest's own tables, and the first room's tables are too cheap to count.</summary>
    [Fact]
    public void The_quest_leads_to_a_table_where_it_goes_on()
    {
        var player = Bg.M.player.user_id;
        // Changes the account on the server's side: the start of level 13, 45,000 coins and a
        // highest bet of 2,000. Together they leave the quest without tables of its own.
        Room.Keep(work =>
            LocalServer.Accounts.Change(
                work,
                player,
                account =>
                    (account.Experience, account.Coins, account.Games.HighestBet) = (
                        LocalServer.Levels.Start(13),
                        45_000,
                        2000
                    )
            )
        );
        // The popup must not open on old data, so this waits until the client knows both the new
        // level and the empty table list.
        Await(() => IsLobbyClear() && Quest is { tableList.Count: 0 } && Bg.M.player.level == 13);
        // Starts in the room whose tables don't count, so that the popup has to lead somewhere
        // else.
        Bg.V.lobby!.roomGroupView.GoToRoom(Bg.M.lobby.rooms[0]).Done();
        Bg.C.quest.OpenDiceQuest(show: true, fifo: true);
        Await(() => Popup is { isDisplayed: true });
        Live(1);
        Tables[0].Node.Find<Button>()!.Click();
        Await(() => Bg.V.HasGame());
        // A boost is resolved for a table that counts for the quest; null would mean the player
        // was led to a table that doesn't bring it on.
        Assert.NotNull(Bg.C.quest.ResolveTableBoost(Bg.M.lobby.GetTableById(Bg.M.gameCollection.tableId)!));
    }

    /// <summary>Such a game doesn't count for the quest, but the bags that were found in it do.</summary>
    [Fact]
    public void A_stage_completed_in_a_game_that_is_given_up_early_can_be_collected()
    {
        Await(() => Quest != null);
        Room.First.SitDown(Bg.M.lobby.rooms[0].tables[0].id);
        // Waits for a first turn, so that the game is really under way when it is given up.
        Await(() => Bg.V.HasGame() && Bg.C.popups.activePopup == null && Bg.M.game.globalTurnsCount > 0);
        Bg.C.commander.Create(new QuestDebugCommand());
        // Sets the points to exactly the first stage's sum in the plan. Reaching the sum is enough
        // to complete the stage, and no finished game is needed.
        Bg.C.comms.Send(QuestDebugCommand.SetPoints((int)QuestPlan.Load().Stages[0].Points));
        Live(1);
        Bg.C.game.QuitGame(0, TableGameType.Cash);
        Await(() => Bg.C.game.IsSummaryDisplayed());
        // The stage has to become collectable soon after the summary, although the game was quit.
        Await(() => Quest!.questStages[0].state == QuestStageModel.COLLECTABLE, most: 5);
    }

    [Fact]
    public void Each_shot_pays_its_target_and_the_last_one_the_board()
    {
        Await(() => Quest != null);
        Complete(quest: 1);
        // Place 1 in the plan is a cannon quest, which is why the tests that shoot pass 1 to
        // Complete.
        Assert.Equal(QuestType.Cannon, Quest!.questType);
        ShootAll();
        Press(Popup!.Node, "collectButton");
        Await(() => Bg.C.popups.GetActivePopup<TrophiesPopup>() is { tab: TrophiesPopup.Tab.Boards });
        Assert.Equal(7, Bg.M.player.selectedBoardId);
        // The client's balance must equal the coins counted by Own, and board 7 must be there
        // exactly once, not once per message that reported it.
        Assert.Equal((Bg.M.player.balance, 1L), Own(goods => (goods.Count(Good.Coins), goods.Count(Good.Board, 7))));
    }

    /// <summary>While a login waits for new offers, popups stay open and the prize can be collected.</summary>
    [Fact]
    public void The_great_prize_counts_once_though_another_login_has_counted_it()
    {
        Await(() => Quest != null);
        Complete(quest: 1);
        ShootAll();
        // The popup is held in a local because the callback below must press the button of this
        // one, whatever is active by then.
        var (popup, isLeaving) = (Popup!, false);
        Bg.C.lobby.RequestIMSLoginAgain();
        // The connection stays, since a slow machine would replace the popup with the notice of a lost one.
        Bg.C.lobby.LoginRequest(fullLogin: true).DoneQuietly();
        // The press happens at the moment the login command is executed, so collecting and the
        // login's own count of the prize meet. The flag turns true if the press was taken and the
        // popup has begun to leave.
        Bg.C.comms.commander.OnNextExecution(
            LoginCommand.CODE,
            _ => isLeaving = Client.Tests.Game.Seat.Press(popup.Node, "collectButton") && popup.isLeaving
        );
        Await(() => isLeaving);
        AssertPaid();
    }

    [Fact]
    public void A_target_counts_once_though_the_connection_is_lost_while_it_is_shot_at()
    {
        Await(() => Quest != null);
        Complete(quest: 1);
        Bg.C.quest.OpenDiceQuest(show: true, fifo: true);
        AwaitPress(Bg.V.floatLayer, "collectBtn");
        Live(1);
        Room.Server.Mischief.Play("drop");
        Await(() => Bg.M.player.userLogedIn && Bg.C.comms.isConnected);
        AssertPaid();
    }

    [Fact]
    public void The_great_prize_is_seen_to_its_end_though_its_quest_is_over()
    {
        Await(() => Quest != null);
        // Leaves ten seconds, so the quest runs out while its popup is open.
        Complete(quest: 1, left: 10);
        Await(IsLobbyClear);
        Bg.C.quest.OpenDiceQuest(show: true, fifo: true);
        Await(() => Popup is { isDisplayed: true } && Quest!.endDate < Now.Seconds);
        var popup = Popup!.Node;
        // This condition also acts: as long as a target's collectBtn can be pressed, it presses it
        // and goes on waiting. It ends when no shot is left and the great prize's collectButton is
        // visible.
        Await(() =>
            !Client.Tests.Game.Seat.Press(popup, "collectBtn")
            && popup.Descendant("collectButton") is { IsActiveInTree: true }
        );
        // The prize stays while the player looks at it.
        Live(7);
        Press(popup, "collectButton");
        Live(2);
        // Two seconds after the press the same popup must still be open, not a new one for the
        // next quest.
        Assert.Same(popup, Popup?.Node);
        Await(() => Bg.C.popups.activePopup is TrophiesPopup && Quest!.endDate > Now.Seconds);
    }

    [Fact]
    public void The_last_stage_pays_everything_and_the_quest_is_over()
    {
        Await(() => Quest != null);
        Complete(quest: 0);
        // Quest is null after collecting, so the prize's kind and skin are read beforehand.
        var (kind, skin) = (Quest!.questType!.name, Quest.skinId);
        Press(Bg.V.lobby!.sideGamesContainer.Descendant("quest")!, "btn");
        Await(() => Popup?.Node.Descendant("collectButton") is { IsActiveInTree: true });
        Live(4);
        Press(Popup!.Node.Descendant("completedView")!, "collectButton");
        Await(() => Quest == null && Popup == null);
        Live(6);
        // Read after six seconds, so that the payments have had time to reach the client's
        // balances.
        var (coins, gems) = (Bg.M.player.balance, Bg.M.player.gemBalance);
        Assert.Equal(
            (coins, gems, 1L),
            Own(goods => (goods.Count(Good.Coins), (int)goods.Count(Good.Gems), goods.Count(kind, skin)))
        );
        // The kind decides where the prize is put to use: a dice skin shows in diceSkinId, a board
        // in selectedBoardId.
        Await(() => (kind == Good.Dice ? Bg.M.player.diceSkinId : Bg.M.player.selectedBoardId) == skin);
        // The end of the quest must outlast a restart: afterwards the client has a time to wait
        // until the next quest.
        Room.ReopenProgram();
        Await(() => Bg.V.lobby is { isDisplayed: true } && Bg.C.quest.secondsToNextQuest > 0);
    }

    /// <summary>Hits every target, until the great prize can be collected.</summary>
    private void ShootAll()
    {
        // Needs a quest whose points are complete. One press is made per stage, so five stages
        // take five presses, each followed by a second for the shot.
        Bg.C.quest.OpenDiceQuest(show: true, fifo: true);
        Await(() => Popup is { isDisplayed: true });
        for (var shots = Quest!.questStages.Count; shots > 0; shots--)
        {
            AwaitPress(Popup!.Node, "collectBtn");
            Live(1);
        }
        Await(() => Popup!.Node.Descendant("collectButton") is { IsActiveInTree: true });
        Live(4);
    }

    /// <summary>Gives the player all points of a quest, by its place in the plan.</summary>
    /// <param name="left">The seconds until the quest's end; null changes nothing.</param>
    private void Complete(int quest, int? left = null)
    {
        var player = Bg.M.player.user_id;
        // With an end 500 seconds away and left at 10, 490 seconds pass. Without left the time is
        // zero and both clocks stay where they are.
        var passing = TimeSpan.FromSeconds(left == null ? 0 : Quest!.endDate - Now.Seconds - left.Value);
        Room.Keep(work =>
        {
            // The player's quest state must already be stored, which is why callers wait for Quest
            // first. The place in the plan and 4,000 points, enough for a whole quest, replace
            // what was there.
            var kept = work.Read<System.Text.Json.Nodes.JsonObject>("dice", player)!;
            (kept["progress"]!["chosen"], kept["progress"]!["points"]) = (quest, 4000);
            work.Write("dice", player, kept);
            // Server and client have separate clocks. Both move by the same span, or they would
            // disagree about when the quest ends.
            foreach (var clock in new[] { (ManualTime)Room.Time, Room.First.Client.Stage.Time })
                clock.Advance(passing);
            return true;
        });
        // Returns once the client itself sees the quest as completed, so callers can open the
        // popup at once.
        Await(() => Quest?.status == QuestModel.DICE_QUEST_STATUS_COMPLETED);
    }
}
