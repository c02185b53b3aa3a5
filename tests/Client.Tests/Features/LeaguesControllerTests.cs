/*
 * Checks the client's side of the leagues without a server. A case brings the client into a state
 * by a gallery scene, by raw messages given to Answers.Receive, or by the mock data of
 * LeaguesTester. It then lets the stage's time run where views have to react, and compares the
 * controller's values or the lobby's nodes with what is expected. Messages and views meet in the
 * controller behind Bg.C, so the order in which a case sends, runs and looks is part of what it
 * tests.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>How the client handles the leagues' messages, and what the lobby says of them.</summary>
public sealed class LeaguesControllerTests : IDisposable
{
    /// <summary>
    /// The plan that most message cases start from. A_season_counts_down shows what the controller
    /// reads from it: 1000 seconds of season, 500 of cycle and no pause.
    /// </summary>
    private const string Running = "IA{0,12,1000,3,{},{},0,500,0,0,{5,15},8}";

    /// <summary>
    /// xUnit creates the class anew for each case, so every row of a theory gets its own stage and
    /// disposes of it.
    /// </summary>
    private readonly ClientStage _client = new();

    /// <summary>
    /// Looked up at each use instead of being kept, so a case sees the controller that Bg.C holds
    /// at that moment.
    /// </summary>
    private static BgLeaguesController Leagues => Bg.C.leagues;

    public void Dispose() => _client.Dispose();

    /// <summary>The player has never closed the notice, and the next cycle has begun.</summary>
    [Fact]
    public void The_end_of_a_cycle_is_told_once()
    {
        Gallery.Leagues.LeagueNoticeFall(_client.Stage.Root);
        Assert.True(_client.Stage.RunUntil(() => Bubble() is { Active: true }, 5));
        // Nobody clicks here: the notice has to go by itself within this time.
        Assert.True(_client.Stage.RunUntil(() => Bubble() is { Active: false }, 12));
        // The next cycle is made by moving the index by hand. Raising the event then gives the
        // lobby a reason to show the notice again; without it, a hidden bubble would prove
        // nothing.
        Leagues.progress!.currentCycleIndex++;
        Leagues.onTooltipStateChanged.Raise();
        _client.Run(1);
        Assert.False(Bubble()!.Active);
    }

    /// <summary>
    /// The program is closed before the lobby can tell how the cycle has ended. At the end of a season, this comes before the plan.
    /// </summary>
    [Theory]
    [InlineData(Running, "ID{0,2,19,2,0,3,0}")]
    [InlineData("ID{0,2,19,2,0,3,0}", Running)]
    public void The_end_of_a_cycle_is_told_after_the_next_start_unless_the_player_has_seen_it(params string[] messages)
    {
        // The player has to be set before the messages arrive, because the result must be found
        // again under this id after Start has switched to another player and back.
        Bg.M.player.SetUserId(1001);
        Array.ForEach(messages, Answers.Receive);
        Start();
        // Start sends only the plan, not the result, so the demotion can only come from what was
        // kept for player 1001.
        Assert.Equal(LeaguesTooltipState.endOfCycleDemote, Leagues.ResolveTooltipState());
        SampleLobby.Fill(level: 9);
        Bg.V.ShowLobby();
        Assert.True(_client.Stage.RunUntil(() => Bubble() is { Active: true }, 5));
        // A popup covers the news before the player can read it.
        Bg.C.popups.AddPopUp(MessagePopup.Create("lobby quit msg"), fifo: true);
        // The notice is covered for 7 seconds and then visible for 6. That makes 13, more than the
        // 12 within which an undisturbed notice goes in the test above, yet it must still be
        // there: covered time doesn't count. After 3 more visible seconds it counts as seen, and
        // the next start brings nothing.
        _client.Run(7);
        Bg.C.popups.ClosePopUp<MessagePopup>();
        _client.Run(6);
        Assert.True(Bubble()!.Active);
        _client.Run(3);
        Start();
        Assert.Null(Leagues.endCyclePopupModel);

        // Imitates a new start of the program by changing to another player and back. Player 1002
        // must have no result, which shows that it is kept for each player and doesn't leak.
        static void Start()
        {
            Bg.M.player.SetUserId(1002);
            Answers.Receive(Running);
            Assert.Null(Leagues.endCyclePopupModel);
            Bg.M.player.SetUserId(1001);
            Answers.Receive(Running);
        }
    }

    /// <summary>The prize that the season's notice has told of is announced once more, as that of a cycle.</summary>
    [Theory]
    [InlineData(LeaguesTooltipState.endOfCycleChest, false)]
    [InlineData(LeaguesTooltipState.endOfSeasonChest, true)]
    public void A_closed_notice_of_a_prize_stays_closed_until_there_is_another(
        LeaguesTooltipState state,
        bool isAnother
    )
    {
        if (state == LeaguesTooltipState.endOfCycleChest)
            Gallery.Leagues.LeagueNoticePrize(_client.Stage.Root);
        else
            Gallery.Leagues.LeagueNoticeSeason(_client.Stage.Root);
        Assert.True(_client.Stage.RunUntil(() => Bubble() is { Active: true }, 5));
        Assert.Equal(state, Leagues.ResolveTooltipState());
        // Closed by the player's click and not by waiting, so the notice counts as dealt with at
        // once.
        Bubble()!.Descendant("closeButton")!.Get<Button>()!.Click();
        Leagues.onTooltipStateChanged.Raise();
        _client.Run(1);
        Assert.Equal(isAnother, Bubble()!.Active);
    }

    /// <summary>
    /// The rows form a ranking. With all three notices due, promotionZone wins; taking away the
    /// first gives lastDayOfCycle, taking away the second lastCycleOfSeason, and with none left
    /// seasonStarted remains. An uncollected cycle prize beats all three.
    /// </summary>
    [Theory]
    // The cycle's state and outcome, the result that was told, and which other notices are due; then what the lobby says.
    [InlineData("", "", "", LeaguesTooltipState.seasonStarted)]
    [InlineData("", "", "1,1,1", LeaguesTooltipState.promotionZone)]
    [InlineData("", "", "0,1,1", LeaguesTooltipState.lastDayOfCycle)]
    [InlineData("", "", "0,0,1", LeaguesTooltipState.lastCycleOfSeason)]
    [InlineData("C,1", "", "1,1,1", LeaguesTooltipState.endOfCycleChest)]
    [InlineData("C,1", "4,1,1,0,3,1", "", LeaguesTooltipState.endOfCycleChest)]
    [InlineData("C,1", "4,1,1,1,3,1", "", LeaguesTooltipState.endOfSeasonChest)]
    [InlineData("P,1", "4,1,1,1,3,0", "", LeaguesTooltipState.endOfSeason)]
    [InlineData("P,2", "2,19,2,0,3,0", "", LeaguesTooltipState.endOfCycleDemote)]
    [InlineData("P,3", "3,9,3,0,3,0", "1,0,0", LeaguesTooltipState.endOfCycleStay)]
    // A result that contradicts the season's history isn't told.
    [InlineData("P,3", "4,1,1,0,3,0", "", LeaguesTooltipState.seasonStarted)]
    public void The_lobby_says_what_matters_most(
        string cycle,
        string result,
        string notices,
        LeaguesTooltipState expected
    )
    {
        Answers.Receive(Running);
        if (result != "")
            Answers.Receive($"ID{{0,{result}}}");
        if (notices != "")
            Answers.Receive($"IH{{0,12,{notices}}}");
        // The player wasn't there in the cycle after this one.
        var ended = cycle == "" ? "" : $"{{0,0,{{{{C,100,0}}}},3,1,{cycle}}},{{1,0,{{}},0,0,M,3}},";
        // Doubled braces are literal ones. For "P,2" the list starts with
        // {0,0,{{C,100,0}},3,1,P,2},{1,0,{},0,0,M,3}, and goes on with cycles 2 and 3. The
        // variable part brings its own trailing comma, so when it is empty the list simply starts
        // with cycle 2.
        Answers.Receive($"IC{{0,I,2,3,{{{ended}{{2,0,{{}},3,0,I,3}},{{3,0,{{}},0,0,L,3}}}},{{}},1,{{}},0}}");
        Assert.Equal(expected, Leagues.ResolveTooltipState());
    }

    /// <summary>After the season's end the leagues are closed, so only the notice in the lobby can tell the result.</summary>
    [Fact]
    public void The_lobby_says_how_a_season_has_ended_though_it_has_brought_nothing()
    {
        Gallery.Leagues.LeagueNoticeSeasonLost(_client.Stage.Root);
        _client.Run(1);
        var button = Bg.V.backLayer.Find<LobbyView>()!.footerView.leaguesButton;
        // Both halves matter: the button is closed, and its bubble is visible all the same.
        Assert.Equal((false, true), (button.isOpen, button.Node.Descendant("bubble")!.IsActiveInTree));
        _client.Save("season-lost");
    }

    /// <summary>
    /// The notice's button asks for the season's page, but without a server the lounge doesn't open. When a message opens the
    /// lounge later, that wish must be forgotten.
    /// </summary>
    [Fact]
    public void A_lounge_that_didnt_open_says_nothing_of_the_next()
    {
        Gallery.Leagues.LeagueNoticePrize(_client.Stage.Root);
        _client.Run(1);
        var button = Bg.V.backLayer.Find<LobbyView>()!.footerView.leaguesButton.Node;
        button.Descendant("ctaButton")!.Get<Button>()!.Click();
        // Leaves the click's request enough time to come to nothing, so that the flags are read
        // after the attempt and not during it.
        _client.Run(20);
        Assert.Equal((false, false), (Leagues.isLoungeOpen, Leagues.openOnSeasonTab));
    }

    /// <summary>In the middle of a season, the last cycle with the season's dice stands at the edge or beyond it.</summary>
    [Fact]
    public void The_whole_hint_on_the_dice_of_a_season_can_be_read()
    {
        Gallery.Leagues.LeagueSeason(_client.Stage.Root);
        _client.Run(1.5);
        var last = Leagues.popup!.Node.FindAll<LeaguesCycleView>()[^1].Node;
        last.Descendant("jackpotInfoButton")!.Get<Button>()!.Click();
        _client.Run(1);
        _client.Save("dice-hint");
        var hint = last.Descendant("tooltip")!;
        Assert.True(hint.Active);
        // Being active isn't enough: the hint must lie wholly within the bounds of the scroll view
        // around the cycles, or part of it couldn't be read.
        var season = Leagues.popup.Node.Find<LeaguesCycleCarouselView>()!.Node.Find<ScrollView>()!.Node;
        Assert.True(season.WorldBounds.Contains(hint.WorldBounds));
    }

    [Fact]
    public void A_season_without_a_server_can_be_won()
    {
        var tester = LeaguesTester.instance;
        tester.ToggleMockData();
        // Checked before the change as well, so the second check can't pass merely because 7 was
        // eligible from the start.
        Assert.False(Leagues.IsEligibleForJackpotDice(7));
        tester.SetEligibleForJackpotDice();
        Assert.True(Leagues.IsEligibleForJackpotDice(7));
        tester.SetBetweenCycles(60);
        // No stage time runs after the pause is set, so the full 60 seconds are still left.
        Assert.Equal((true, 60), (Leagues.isBetweenCycles, Leagues.betweenCyclesRemainingSeconds));
    }

    [Fact]
    public void A_season_without_a_server_gives_the_player_points()
    {
        LeaguesTester.instance.ToggleMockData();
        // The mock data may bring a balance of its own, so only the difference is compared.
        var before = Leagues.lpBalance;
        LeaguesTester.AddLpByPosition(0, 50);
        _client.Stage.Run(1);
        Assert.Equal(before + 50, Leagues.lpBalance);
    }

    [Fact]
    public void A_cycle_without_a_server_ends_with_its_own_result()
    {
        LeaguesTester.instance.ToggleMockData();
        LeaguesTester.instance.SimulateServerEndCyclePush();
        Assert.Equal(LeaguesTooltipState.endOfCycleStay, Leagues.ResolveTooltipState());
    }

    /// <summary>
    /// A plan stays active in every row, even with 0 seconds of season left, but games count only
    /// while there are some. Only the row with a pause has a value after the 8, and it expects 9 as
    /// the highest rank where the others expect 7.
    /// </summary>
    [Theory]
    [InlineData("IA{0,12,0,3,{},{},0,0,0,3600,{5,15},8}", 0, 0, 0, false)]
    [InlineData("IA{0,12,100,3,{},{},0,0,0,0,{},8}", 100, 0, 0, false)]
    [InlineData("IA{0,12,100,3,{},{},0,0,40,0,{5,15},8,9}", 100, 0, 40, true)]
    [InlineData(Running, 1000, 500, 0, false)]
    public void A_season_counts_down(string plan, int season, int cycle, int pause, bool isPause)
    {
        Answers.Receive(plan);
        Assert.Equal(
            (season, cycle, pause),
            (Leagues.remainingSeconds, Leagues.cycleRemainingSeconds, Leagues.betweenCyclesRemainingSeconds)
        );
        Assert.Equal((isPause, true), (Leagues.isBetweenCycles, Leagues.isPlanActive));
        Assert.Equal(season > 0, Leagues.doGamesCount);
        Assert.Equal(isPause ? 9 : 7, Leagues.maxLeagueRank);
    }

    [Fact]
    public void What_is_lost_or_put_off_leaves_no_season_behind()
    {
        Answers.Receive(Running);
        // The checks between the messages show which one ends the plan: IA{3} and IB{1} must leave
        // it active, and only IA{1} takes it away.
        Answers.Receive("IA{3}");
        Assert.True(Leagues.isPlanActive);
        Answers.Receive("IB{1}");
        Assert.True(Leagues.isPlanActive);
        Answers.Receive("IA{1}");
        Assert.False(Leagues.isPlanActive);
        // A prize that comes after the end still counts.
        var before = Bg.M.player.balance;
        // The 700 stands in this message twice, but the balance must rise by it once.
        Answers.Receive("IE{0,700,{{C,700,0}},0,2}");
        _client.Stage.Run(0.5);
        Assert.Equal(before + 700, Bg.M.player.balance);
    }

    [Fact]
    public void The_dice_of_a_season_are_counted_once()
    {
        Answers.Receive("IA{0,12,0,7,{{C,50000,0},{D,1,3}},{},1,0,0,3600,{0,15},1}");
        Answers.Receive("IC{0,C,0,7,{{0,0,{{C,100,0}},7,1,C,3}},{},1,{},0}");
        Assert.True(Leagues.IsEligibleForJackpotDice(0));
        // Read after the plan and the progress but before the prize, so the sum below includes the
        // 50,000 coins of the plan and the 100 of the cycle. {D,1,3} stands both in the plan and
        // in the prize, yet the player must end up with 1 and not 2.
        var coins = Bg.M.player.balance;
        Answers.Receive("IE{0,0,{{C,100,0},{D,1,3}},0,0}");
        _client.Stage.Run(0.5);
        Assert.Equal((coins + 50_100, 1), (Bg.M.player.balance, Bg.M.goods[GoodDice.CODE]));
        Assert.False(Leagues.hasUnclaimedRewards);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_long_notice_leaves_the_hourly_bonus_free(bool isFromRightToLeft)
    {
        Gallery.Leagues.LeagueNoticePrize(_client.Stage.Root);
        _client.Run(1);
        var lobby = Bg.V.backLayer.Find<LobbyView>()!;
        lobby.Node.Mirrors = isFromRightToLeft;
        // The notice is laid out before the lobby is mirrored, so it is translated again and given
        // time to settle before anything is measured.
        lobby.Node.Find<LeaguesTooltipView>()!.Translate();
        _client.Run(1);
        var (notice, bag) = (Bubble()!.WorldBounds, lobby.hourlyBonus.Node.Descendant("bag")!.WorldBounds);
        // Makes sure that the sides have really been swapped. Otherwise the check for overlap
        // could pass twice on the same layout.
        Assert.Equal(isFromRightToLeft, bag.MidX < notice.MidX);
        Assert.False(notice.IntersectsWith(bag), $"{notice} covers {bag}");
    }

    [Fact]
    public void The_introduction_follows_what_it_explains_when_the_window_changes()
    {
        Gallery.Leagues.LeagueLobbyFtue(_client.Stage.Root);
        _client.Run(1);
        // The introduction is already on screen when the size changes, so a position worked out
        // only once on opening would now be wrong. The last check allows a difference of 1.
        _client.Stage.Scene.Resize(new(1280, 800));
        _client.Run(1);
        var lobby = Bg.V.backLayer.Find<LobbyView>()!;
        var shelf = lobby.footerView.leaguesButton.FtueHighlightTarget.WorldBounds;
        Assert.Equal(shelf.Top, lobby.Node.Descendant("step1Container")!.WorldPosition.Y, 1f);
    }

    /// <summary>
    /// Also finds a view that is hidden, and gives null when there is none. Both patterns in the
    /// tests, Active: true and Active: false, fail on null, so a missing bubble never passes for a
    /// closed one.
    /// </summary>
    private Node? Bubble() =>
        _client.Stage.Root.Find<LeaguesTooltipView>(includeInactive: true)?.Node.Descendant("bubble");
}
