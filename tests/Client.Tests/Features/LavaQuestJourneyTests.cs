using System.Text.Json.Nodes;
using Kestrune.Client.Tests.Game;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server: won games lead across the lava, and lost ones can be bought back.</summary>
public sealed class LavaQuestJourneyTests() : FeatureJourney(experience: 1_000_000)
{
    /// <summary>A table whose stake is high enough for the quest.</summary>
    private const int Table = 203;

    private static BgLavaQuestController Quest => Bg.C.lavaQuest;

    private static LavaQuestEndGameLosePopup? LosePopup =>
        Bg.C.popups.GetActivePopup<LavaQuestEndGameLosePopup>() is { isDisplayed: true } popup ? popup : null;

    [Fact]
    public void The_last_jump_leads_to_a_prize_that_is_paid()
    {
        Join();
        Cheat(LavaQuestDebugCommand.SetCurrentStage(3));
        var lounge = OpenLounge("lava");
        Await(() => lounge.Descendant("collectBtn") is { IsActiveInTree: true } && Quest.isInteractable);
        Press(lounge, "collectBtn");
        Await(() => !Quest.isLoungeOpen);
        AssertPaid();
        // Until the next plan there is nothing to do.
        Await(() => Quest.activePlan != null);
        Assert.False(Quest.isPlanActive);
        Press(Bg.V.lobby!.sideGamesContainer.Descendant("allEvents")!, "btn");
        Await(() =>
            Bg.C.popups.activePopup is EventTrayPopup { isDisplayed: true } tray
            && Seat.Press(tray.Node.Descendant("lava")!, "btn")
        );
        var bubble = Bg.C.tooltipBase.GetTooltipTemplate();
        Assert.StartsWith("You won it!", bubble.Node.Find<Label>()!.Text);
        // No other event of the tray covers the bubble.
        Assert.Equal(bubble.Node, Bg.C.popups.activePopup!.Node.Children[^1]);
    }

    /// <summary>The server tells each jump only once.</summary>
    [Fact]
    public void The_way_over_the_lava_is_seen_to_its_end_though_the_link_is_cut()
    {
        Join();
        Cheat(LavaQuestDebugCommand.SetCurrentStage(3));
        var player = Bg.M.player.user_id;
        Room.Keep(work =>
        {
            var kept = work.Read<JsonObject>("LavaQuest", player)!;
            kept["progress"]!["seen"] = 0;
            work.Write("LavaQuest", player, kept);
            return true;
        });
        Await(() => Bg.C.comms.isConnected && Quest.isPlanActive);
        var lounge = OpenLounge("lava");
        Live(1);
        Room.Server.Mischief.Play("drop");
        Await(() => lounge.Descendant("collectBtn") is { IsActiveInTree: true } && Quest.isInteractable);
    }

    [Fact]
    public void The_game_that_leads_to_the_island_leads_to_the_prize()
    {
        Give(new Good(Good.Coins, 100_000));
        Join();
        Cheat(LavaQuestDebugCommand.SetCurrentStage(2));
        Room.First.SitDown(Table);
        Room.PlayShortGame(Bg.C.game.IsSummaryDisplayed);
        Press(Bg.C.game.GetSummary()!.Node.Descendant("lava")!, "collect");
        Await(() => Quest.popup is { isDisplayed: true });
        Assert.Equal(LavaQuestStatus.Completed, Quest.questStatus);
    }

    [Fact]
    public void Until_the_first_jump_a_lost_game_leads_straight_to_its_result()
    {
        Give(new Good(Good.Coins, 100_000));
        Join();
        SitDown();
        Bg.C.game.QuitGame(0, Bg.M.gameCollection.tableType);
        Await(Bg.C.game.IsSummaryDisplayed);
        Bg.C.game.GetSummary()!.CloseSummary();
        Await(() => Bg.V.lobby is { isDisplayed: true });
        Assert.Null(LosePopup);
        Room.First.SitDown(Table);
        Room.PlayShortGame(Bg.C.game.IsSummaryDisplayed);
        Assert.Equal((1, 3), Quest.wonStage);
    }

    [Fact]
    public void The_lounge_says_which_tables_count_and_shows_the_jump_after_a_game_there()
    {
        Give(new Good(Good.Coins, 100_000));
        Join();
        var lounge = OpenLounge("lava");
        Await(() => lounge.Descendant("play") is { IsActiveInTree: true } && Quest.isInteractable);
        Assert.Contains("4,000", lounge.Descendant("ctaText")!.Get<Label>()!.Text);
        Press(lounge, "play");
        Await(() => Bg.C.popups.activePopup is FindGamePopup || Bg.V.HasGame());
        Assert.True(Bg.M.game.gameBet >= 4000);
        Room.PlayShortGame(Bg.C.game.IsSummaryDisplayed);
        Bg.C.game.GetSummary()!.CloseSummary();
        Await(() => Quest.popup is { isDisplayed: true });
        Assert.Equal(1, Quest.currentStage);
    }

    [Fact]
    public void A_lost_game_is_bought_back_and_the_next_one_ends_the_quest()
    {
        Give(new Good(Good.Coins, 100_000), new Good(Good.Gems, 5));
        Await(() => Bg.M.player.gemBalance == 5);
        Join();
        Cheat(LavaQuestDebugCommand.SetCurrentStage(1));
        Lose();
        Assert.False(Bg.C.game.IsSummaryDisplayed());
        AwaitPress(LosePopup!.Node, "payButton");
        Await(Bg.C.game.IsSummaryDisplayed);
        Assert.Equal(0, Bg.M.player.gemBalance);
        Bg.C.game.GetSummary()!.CloseSummary();
        Await(() => Bg.V.lobby is { isDisplayed: true });
        Assert.Equal(LavaQuestStatus.InProgress, Quest.questStatus);

        Lose();
        // The popup's buttons ignore clicks at first.
        Live(1);
        Bg.C.backButton.BackButtonClicked!();
        Live(1);
        Assert.NotNull(LosePopup);
        AwaitPress(LosePopup!.Node, "giveUpButton");
        Await(Bg.C.game.IsSummaryDisplayed);
        Assert.True(Bg.C.game.GetSummary()!.Node.Descendant("remark")!.Active);
        Bg.C.game.GetSummary()!.CloseSummary();
        Await(() => Bg.V.lobby is { isDisplayed: true } && Quest.questStatusFailed);
        var lounge = OpenLounge("lava");
        Await(() => lounge.Descendant("playAgainButton") is { IsActiveInTree: true } && Quest.isInteractable);
        Press(lounge, "playAgainButton");
        Await(() => Quest.questStatus == LavaQuestStatus.InProgress);
    }

    /// <summary>
    /// Whether or not the server has received the payment, the player pays once and is back in the quest. A player who hadn't
    /// paid is asked again.
    /// </summary>
    [Theory]
    [InlineData("heard", 2)]
    [InlineData("unheard", 2)]
    [InlineData("undecided", 2)]
    [InlineData("undecided", 0.1)]
    public void A_lost_connection_is_no_answer(string payment, double seconds)
    {
        Give(new Good(Good.Coins, 100_000), new Good(Good.Gems, 5));
        Await(() => Bg.M.player.gemBalance == 5);
        Join();
        Cheat(LavaQuestDebugCommand.SetCurrentStage(1));
        Lose();
        // The popup's buttons ignore clicks at first.
        Live(1);
        if (payment == "heard")
            AwaitPress(LosePopup!.Node, "payButton");
        Room.StopServer();
        if (payment == "unheard")
            AwaitPress(LosePopup!.Node, "payButton");
        Live(seconds);
        Room.StartServer();
        if (payment == "undecided")
        {
            Await(() => (LosePopup != null || Bg.C.game.IsSummaryDisplayed()) && Quest.isInteractable);
            // After a longer loss, the player reads the result first, and is asked in the lobby.
            Bg.C.game.GetSummary()?.CloseSummary();
            Await(() => LosePopup != null && Quest.isInteractable);
            AwaitPress(LosePopup!.Node, "payButton");
        }
        Await(() => LosePopup == null && Quest.tableConfigs != null && Bg.M.player.gemBalance == 0);
        Assert.Equal(LavaQuestStatus.InProgress, Quest.questStatus);
    }

    /// <summary>The connection breaks for a moment while the player is asked.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_is_cut_off_at_the_question_reads_the_result_once_and_pays_once(bool hasPaid)
    {
        Give(new Good(Good.Coins, 100_000), new Good(Good.Gems, 5));
        Await(() => Bg.M.player.gemBalance == 5);
        Join();
        Cheat(LavaQuestDebugCommand.SetCurrentStage(1));
        Lose();
        // The popup's buttons ignore clicks at first.
        Live(1);
        if (hasPaid)
            AwaitPress(LosePopup!.Node, "payButton");
        var seen = new List<BgPopupBase>();
        Bg.C.popups.onPopupAdded += popup => popup.onSeen += () => seen.Add(popup);
        Room.Server.Mischief.Play("drop");
        Await(Bg.C.game.IsSummaryDisplayed);
        Live(5);
        Bg.C.game.GetSummary()!.CloseSummary();
        Await(() => Bg.V.lobby is { isDisplayed: true });
        Live(5);
        Assert.Single(seen.Distinct().OfType<SummaryLosePopup>());
        Assert.Equal(hasPaid, LosePopup == null);
    }

    /// <summary>The player has lost a game, but the connection broke before the player was asked to pay.</summary>
    [Theory]
    [InlineData("payButton")]
    [InlineData("giveUpButton")]
    public void Who_missed_that_he_lost_is_asked_in_the_lobby(string answer)
    {
        Give(new Good(Good.Coins, 100_000), new Good(Good.Gems, 5));
        Await(() => Bg.M.player.gemBalance == 5);
        Join();
        Cheat(LavaQuestDebugCommand.SetCurrentStage(1));
        SitDown();
        Bg.C.game.QuitGame(0, Bg.M.gameCollection.tableType);
        Live(0.5);
        Room.StopServer();
        Live(2);
        Room.StartServer();
        Await(() =>
        {
            // The connection may have lasted until the game's result, and not until the question.
            Bg.C.game.GetSummary()?.CloseSummary();
            return LosePopup != null && Quest.isInteractable;
        });
        AwaitPress(LosePopup!.Node, answer);
        Await(() =>
        {
            // A game that the server had to end by itself shows its result only now.
            Bg.C.game.GetSummary()?.CloseSummary();
            return LosePopup == null
                && Bg.C.popups.queueCount == 0
                && Quest.questStatusFailed == (answer == "giveUpButton");
        });
        // The game's result may still come later, but the question must not be asked again.
        for (var i = 0; i < 20; i++)
        {
            Live(0.1);
            Assert.Null(LosePopup);
            Bg.C.game.GetSummary()?.CloseSummary();
        }
        Await(() => Bg.C.popups.queueCount == 0);
        Assert.Equal(answer == "payButton" ? 0 : 5, Bg.M.player.gemBalance);
    }

    /// <summary>No way leads past the question: the offer of gems over it has no button to the tables.</summary>
    [Fact]
    public void A_question_in_the_lobby_goes_with_its_quest()
    {
        Join();
        Quest.InterruptRevive();
        Quest.AskInLobby();
        Await(() => LosePopup is { isDisplayed: true });
        AwaitPress(LosePopup!.Node, "payButton");
        Await(() => LosePopup.Node.Find<OutOfPopup>() is { isAddedToHierarchy: true });
        Assert.False(LosePopup.Node.Find<OutOfPopup>()!.Node.Descendant("play")!.Active);
        Quest.onPlanTimerEnd.Raise();
        Await(() => Bg.C.popups.activePopup == null, most: 5);
    }

    private void Join()
    {
        Bg.C.commander.Create(new LavaQuestDebugCommand());
        Await(() => Quest.isPlanActive);
        Press(OpenLounge("lava"), "joinButton");
        Await(() => Quest.questStatus == LavaQuestStatus.InProgress && Quest.tableConfigs != null);
        Quest.ExitFeature();
        Await(() => Bg.V.lobby is { isDisplayed: true } && !Quest.isLoungeOpen);
    }

    private void Lose()
    {
        SitDown();
        Bg.C.game.QuitGame(0, Bg.M.gameCollection.tableType);
        Await(() => LosePopup != null);
    }

    private void SitDown()
    {
        Room.First.SitDown(Table);
        Await(Bg.V.HasGame);
        Live(1);
    }

    private void Cheat(MMessage cheat)
    {
        Assert.True(Bg.C.comms.Send(cheat));
        Live(1);
    }
}
