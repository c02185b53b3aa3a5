using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>How the client handles the lava quest's messages.</summary>
public sealed class LavaQuestControllerTests : IDisposable
{
    private const string Plan = "QA{0,12,1000,#,3,{{C,900,0}},{{lava,lava},{lava-icon,lava-button}}}";

    private readonly ClientStage _client = new();

    private static BgLavaQuestController Quest => Bg.C.lavaQuest;

    public void Dispose() => _client.Dispose();

    [Theory]
    // The quest's state with the last and the current stage, the rivals who are left, and those who have fallen; how many players
    // are left, and whether the board has something to show.
    [InlineData("I,2,2", "{,a},{,b}", "", 3, false)]
    [InlineData("I,1,2", "{,a},{,b}", "{,c}", 3, true)]
    [InlineData("F,2,2", "{,a},{,b}", "{,c}", 2, true)]
    [InlineData("C,5,5", "", "", 1, false)]
    // There can't be more players than have started.
    [InlineData("I,0,0", "{,a},{,b},{,c},{,d}", "", 4, false)]
    public void The_progress_says_who_is_left(string state, string left, string fallen, int players, bool hasMove)
    {
        Answers.Receive(Plan.Replace('#', 'I'));
        Assert.Equal((0, false), (Quest.remainingCompetitorsCount, Quest.hasMoveToMake));
        Answers.Receive($"QE{{0,{state},{{}},4,5,{{}},{{{left}}},{{{fallen}}}}}");
        Assert.Equal((players, hasMove), (Quest.remainingCompetitorsCount, Quest.hasMoveToMake));
    }

    [Theory]
    [InlineData("P", true)]
    [InlineData("I", true)]
    [InlineData("A", false)]
    [InlineData("", false)]
    public void The_lobby_shows_a_quest_in_which_there_is_something_to_do(string state, bool isShown)
    {
        Answers.Receive(Plan.Replace("#", state));
        Assert.Equal(isShown, Quest.isPlanActive);
        Answers.Receive(Plan.Replace("#", state).Replace("1000", "0"));
        Assert.False(Quest.isPlanActive);
    }

    [Theory]
    // The last game that counted, whether the player has won game 7, and whether the player is asked for gems.
    [InlineData(7, false, true)]
    [InlineData(7, true, false)]
    [InlineData(6, false, false)]
    public void Only_a_lost_game_that_counted_asks_for_gems(long counted, bool hasWon, bool isAsked)
    {
        Answers.Receive(Plan.Replace('#', 'I'));
        Answers.Receive($"QJ{{0,{counted},3,1,5}}");
        var game = Bg.M.game;
        (game.gameId, game.winner) = (7, hasWon ? game.playerColor : game.opponentColor);
        Assert.Equal(isAsked, Quest.ShouldShowLavaLosePopup());
    }

    /// <summary>The server doesn't count a win for the quest if opponents have left too early too often.</summary>
    [Theory]
    // How the opponent has lost, the player's experience for the win, and whether the player has reached the last stage.
    [InlineData("", 12, true)]
    [InlineData("Q", 12, true)]
    [InlineData("Q", 0, false)]
    public void A_win_without_a_game_is_no_jump(string loss, double experience, bool isThere)
    {
        Answers.Receive(Plan.Replace('#', 'I'));
        Answers.Receive("QJ{0,7,3,2,3}");
        Quest.OnLobbyConfigDataReceived(new() { planId = 12 });
        var game = Bg.M.game;
        (game.gameId, game.winner, game.gameXP) = (7, game.playerColor, experience);
        Bg.M.opponent.lossType = loss;
        game.onGameEnd!();
        Assert.Equal((isThere, isThere), (Quest.wonStage == (3, 3), Quest.tableConfigs == null));
    }

    /// <summary>The player has joined, but the answer was lost.</summary>
    [Fact]
    public void A_group_that_only_the_plan_tells_of_has_its_board()
    {
        LavaQuests.LavaJoin(_client.Stage.Root);
        Assert.True(_client.Stage.RunUntil(() => Quest.popup is { isDisplayed: true } && Quest.isInteractable, 20));
        Answers.Receive(Plan.Replace('#', 'I'));
        Answers.Receive("QE{0,I,0,0,{},4,5,{},{{,a},{,b}},{}}");
        Assert.False(Quest.popup!.Node.Find<LavaQuestJoinView>()!.Node.Child("container")!.Active);
        Assert.True(Quest.popup.Node.Find<LavaQuestBoardView>()!.Node.Child("container")!.Active);
    }

    [Fact]
    public void A_prize_that_is_told_twice_is_counted_once()
    {
        Answers.Receive(Plan.Replace('#', 'C'));
        var before = Bg.M.player.balance;
        for (var i = 0; i < 2; i++)
            Answers.Receive("QG{0,900,{{C,900,0}}}");
        Assert.Equal(before + 900, Bg.M.player.balance);
    }

    [Fact]
    public void The_signs_of_the_way_make_room_for_that_of_the_prize()
    {
        LavaQuests.LavaWon(_client.Stage.Root);
        Assert.True(
            _client.Stage.RunUntil(
                () => Quest.popup?.Node.Find<LavaQuestWinView>()?.Node.Child("container")!.Active == true,
                20
            )
        );
        // The quest is won, so the sign that leads to its tables goes.
        Quest.onTableConfigsChanged.Raise();
        Assert.False(Quest.popup!.Node.Find<LavaQuestMainBannerView>()!.Node.Child("container")!.Active);
    }

    /// <summary>A lost game can change which tables count, and the server doesn't tell that until the player has paid for it.</summary>
    [Theory]
    [InlineData("QH{0,7}")]
    [InlineData(Plan)]
    public void Whoever_stays_in_the_quest_hears_which_tables_count(string news)
    {
        Answers.Receive(Plan.Replace('#', 'I'));
        Quest.OnLobbyConfigDataReceived(new());
        var server = new TableServer();
        Bg.C.comms.mocks.Add(server);
        Answers.Receive(news.Replace('#', 'I'));
        _client.Run(0.1);
        Assert.Equal(1, server.Asked);
    }

    /// <summary>The message about the game may come before the plan.</summary>
    [Fact]
    public void A_counted_game_needs_no_plan()
    {
        Answers.Receive("QJ{0,7,3,1,5}");
        Assert.Equal(7, Quest.inGameModel?.gameId);
    }

    [Fact]
    public void Without_a_server_the_quest_tells_always_the_same()
    {
        LavaQuestTester.instance.ToggleMockData();
        Assert.Equal((LavaQuestStatus.Pending, 100), (Quest.questStatus, Quest.gemsReviveCost));
        Quest.AssignToLavaQuest();
        Assert.Equal(
            (LavaQuestStatus.InProgress, 5, 2),
            (Quest.questStatus, Quest.remainingCompetitorsCount, Quest.currentStage)
        );
        Quest.OpenPopup();
        Assert.True(_client.Stage.RunUntil(() => Quest.popup is { isDisplayed: true } && Quest.isInteractable, 20));
        LavaQuestTester.instance.ToggleMockData();
    }

    private sealed class TableServer : MockComms
    {
        public int Asked { get; private set; }

        [Answer("QD")]
        private object?[]? Hear()
        {
            Asked++;
            return null;
        }
    }
}
