/*
 * Tests contests within the client alone, from the steps of a model, the sorting and the stored
 * notices to the popup, the badges in the lobby, the race and the rewards. The data comes from the
 * tests themselves or from ContestTester, and reaches the screen once the stage has run for a
 * while. Views are then read and clicked through Shown, the node of the active popup. Start and
 * end times are set relative to Now.Seconds, so that a contest is upcoming, running or over
 * whenever the tests run.
 */
using Kestrune.Gallery;
using Status = Kestrune.Client.Lobby.ContestModel.Status;

namespace Kestrune.Client.Tests.Lobby;

/// <summary>Contests as developers open them with cheats; the server has none.</summary>
public sealed class ContestTests : IDisposable
{
    private readonly ClientStage _client = new();

    public ContestTests() => SampleLobby.Fill(level: 30);

    private static LeaderBoardModel Model => Bg.M.leaderboard;

    /// <summary>
    /// Looked up anew at each use, so it follows a change of popups; it fails if none is open.
    /// </summary>
    private static Node Shown => Bg.C.popups.activePopup!.Node;

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Neither_server_nor_client_knows_messages_of_contests()
    {
        // The codes must be missing from the command table, and the client's commander must throw
        // when it is given one of them.
        string[] codes = ["C1", "C2", "C3", "C4", "C6", "PEG"];
        Assert.DoesNotContain(CommandTable.All, entry => codes.Contains(entry.Code));
        Assert.All(
            codes,
            code => Assert.Throws<InvalidOperationException>(() => Bg.C.commander.ExecuteCommand(new MMessage(code)))
        );
    }

    [Fact]
    public void A_contest_goes_on_step_by_step_and_never_back()
    {
        // The contest ended 50 seconds ago and its grace of 10 seconds is over as well. Even so,
        // each call moves it one step only: three calls bring it to Completed, and the fourth
        // finds nothing more to do.
        var contest = new ContestModel
        {
            startDate = Now.Seconds - 100,
            endDate = Now.Seconds - 50,
            graceInterval = 10,
        };
        Assert.Equal([true, true, true, false], Enumerable.Range(0, 4).Select(_ => contest.UpdateStatus()));
        Assert.Equal(Status.Completed, contest.status);
        Assert.False(new ContestModel { startDate = Now.Seconds + 1 }.UpdateStatus());
    }

    [Fact]
    public void The_players_own_contests_come_first_then_the_last_steps_and_the_richest()
    {
        List<ContestModel> contests =
        [
            Make(1, Status.Upcoming, pool: 9, start: 200),
            Make(2, Status.Upcoming, pool: 1, start: 100),
            Make(3, Status.Running, pool: 5.9f, start: -9),
            Make(4, Status.Running, pool: 5.1f, start: -20),
            Make(5, Status.Running, pool: 7, start: -9),
            Make(6, Status.Grace, pool: 1, start: -9),
            Make(7, Status.Upcoming, pool: 1, start: 300, rank: 4),
        ];
        // Contest 7 leads because it alone has a rank, although it starts last. Then comes grace,
        // then what runs, then what is upcoming. Among the running ones the pool of 7 wins; 5.9
        // and 5.1 differ by less than 1, so the earlier start puts 4 before 3. Among the upcoming
        // ones 2 precedes 1 despite its smaller pool, because it starts sooner.
        ContestController.SortContests(contests);
        Assert.Equal([7, 6, 5, 4, 3, 2, 1], contests.Select(contest => contest.id));

        // The start is given in seconds from now, negative for the past. A rank of 0 marks a
        // contest that the player isn't in.
        static ContestModel Make(int id, Status status, float pool, int start, int rank = 0) =>
            new()
            {
                id = id,
                status = status,
                prizePool = pool,
                startDate = Now.Seconds + start,
                playerRank = rank,
            };
    }

    [Fact]
    public void Notices_are_kept_until_their_contest_is_gone()
    {
        Model.liveContests = [new() { id = 4 }, new() { id = 5 }];
        var controller = new ContestController();
        controller.SetNotificationObject(4, ContestController.Upcoming, true);
        controller.GetNotificationObject();
        // Setting the same notice again after reading must leave the stored data as it was.
        controller.SetNotificationObject(4, ContestController.Upcoming, true);
        controller.SetNotificationObject(5, ContestController.InTheMoney, true);
        controller.SetNotificationObject(5, ContestController.Upcoming, false);

        Model.liveContests = [new() { id = 5 }];
        // A new controller has to take the notices from local storage. It sets the flags of
        // contest 5, which is still live, and drops what was stored for contest 4.
        new ContestController().GetNotificationObject();
        Assert.True(Model.liveContests[0] is { isContestFinishNotification: true, isUpcomingNotification: false });
        // The stored text is compared as a whole: a notice that was turned off stays as false,
        // while nothing of contest 4 is left under either key.
        Assert.Equal(
            """{"data":{"registerToUpcomingNotification":{"5":false},"ContestInTheMoney":{"5":true}}}""",
            Bg.M.localData.LoadString(Property.ContestNotificationData)
        );
    }

    [Fact]
    public void Who_wants_to_hear_of_a_contest_is_told_until_he_wants_it_no_longer()
    {
        var told = new List<string>();
        // Notices are collected here instead of being posted, so the test can count them and read
        // their texts.
        _client.Stage.Scene.System<Kestrune.Stage.Notices>().Poster = (_, text) => told.Add(text);
        Bg.C.notifications.isWanted = true;
        Bg.M.player.nickname = "Ines";
        Model.liveContests =
        [
            new()
            {
                // The start lies 2 seconds ahead and the end 1800 seconds after it. Both notices
                // must have been posted once the client has run for 3 seconds.
                id = 4,
                startDate = Now.Seconds + 2,
                endDate = Now.Seconds + 1802,
            },
        ];
        var controller = new ContestController();
        controller.GetNotificationObject();
        controller.SetNotificationObject(4, ContestController.Upcoming, true);
        controller.SetNotificationObject(4, ContestController.InTheMoney, true);
        _client.Run(3);
        Assert.Equal(2, told.Count);
        Assert.Contains(told, text => text.StartsWith("Ines", StringComparison.Ordinal));

        // The first start has passed, so it is moved ahead once more. The notice is then wanted
        // and unwanted before it falls due, and the count must stay at 2.
        Model.liveContests[0].startDate = Now.Seconds + 2;
        controller.SetNotificationObject(4, ContestController.Upcoming, true);
        controller.SetNotificationObject(4, ContestController.Upcoming, false);
        _client.Run(3);
        Assert.Equal(2, told.Count);
    }

    [Theory]
    [InlineData(27, false)]
    [InlineData(28, true)]
    public void Races_open_at_a_level_and_the_popup_always_begins_with_what_runs(int level, bool isOpen)
    {
        Bg.M.player.level = level;
        // Asks for the completed contests on purpose: the popup must show the live ones first all
        // the same.
        var popup = ContestPopup.Create(ContestPopup.Tab.Completed);
        Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
        _client.Run(1);
        Assert.Equal(ContestPopup.State.LiveContest, popup.currentState);
        _client.Click(Shown.Descendant("raceTab")!);
        // At level 27 a click on the tab changes nothing and the lock is shown; at 28 the race
        // opens and the lock is gone.
        Assert.Equal(isOpen ? ContestPopup.State.Race : ContestPopup.State.LiveContest, popup.currentState);
        Assert.Equal(!isOpen, Shown.Descendant("raceTab")!.Descendant("lockContainer")!.Active);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_lobby_says_where_a_contest_runs_until_it_is_over(bool isInRoom)
    {
        // Replaces the level of 30 that the constructor has set.
        SampleLobby.Fill(level: 9);
        Bg.V.ShowLobby();
        _client.Run(1);
        Assert.Empty(Badges());
        ContestTester.instance.ShowInLobby(isInRoom);
        _client.Run(0.2);
        // There must be exactly one badge, on the room or on the table, never both.
        Assert.Equal(isInRoom ? nameof(RoomContestBadge) : nameof(TableContestBadge), Assert.Single(Badges()));
        if (isInRoom)
        {
            _client.Click(Bg.V.backLayer.Find<RoomContestBadge>()!.Node.Descendant("badgeBtn")!);
            _client.Run(1);
            Assert.IsType<ContestPopup>(Bg.C.popups.activePopup);
        }
        // Emptying the model comes first, because UpdateContestsBadgesData then works out the
        // badges from it. The views need a short run before they are gone.
        Model.liveContests = [];
        ContestController.UpdateContestsBadgesData();
        _client.Run(0.2);
        Assert.Empty(Badges());
        Assert.Empty(_client.Problems);

        static IEnumerable<string> Badges() =>
            Bg
                .V.backLayer.FindAll<BgViewBehaviour>()
                .Where(view => view is RoomContestBadge or TableContestBadge)
                .Select(view => view.GetType().Name);
    }

    [Fact]
    public void The_players_of_a_contest_stand_in_the_place_of_the_tabs()
    {
        ContestTester.instance.ShowPlayers();
        _client.Run(1);
        var list = Shown.Find<ContestLeaderboardView>()!;
        // The list of 40 players takes the place of the container with the contests, which is
        // switched off meanwhile and comes back with the back button.
        Assert.Equal(
            (40, false),
            (list.Node.Find<RecyclingList>()!.Count, Shown.Descendant("contestsContainer")!.Active)
        );
        Assert.Contains(list.Node.FindAll<TextField>(), text => text.text == "Ines");
        _client.Click(list.Node.Descendant("backButton")!);
        Assert.True(Shown.Descendant("contestsContainer")!.Active);
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void Below_the_last_player_of_a_long_race_is_some_room()
    {
        ContestTester.instance.ShowRace(ContestRaceView.State.Running);
        _client.Run(1);
        var race = Shown.FindAll<ListPaddingBehaviour>().Single();
        var list = race.Node.Get<RecyclingList>()!;
        Assert.False(race.IsBottomPaddingEnabled);
        // The room of 24 appears only when the last row comes into view, and the padding is then a
        // child of that row. Scrolling back to the top must take it away again, since rows are
        // used for other players.
        list.Show(list.Count - 1, place: 1);
        _client.Run(0.2);
        Assert.Equal((true, 24), (race.IsBottomPaddingEnabled, list.EndRoom));
        Assert.Same(list.Shown[list.Count - 1], race.bottomPaddingEnabled!.Parent);
        list.Show(0);
        _client.Run(0.2);
        Assert.False(race.IsBottomPaddingEnabled);
    }

    [Fact]
    public void Equal_players_of_a_race_share_a_rank()
    {
        ContestTester.instance.ShowRace(ContestRaceView.State.PostView);
        _client.Run(1);
        // The data numbers the players 1, 2, 3, but the first two have the same score of 9. The
        // view shows 1, 1, 3: they share the first rank, and the next player doesn't move up to 2.
        Model.currentContestLeaderBoardData =
        [
            new() { rank = 1, score = 9 },
            new() { rank = 2, score = 9 },
            new() { rank = 3, score = 8 },
        ];
        _client.Run(0.1);
        // Sorted by their place on the screen, because the rows of a recycling list needn't stand
        // in the tree in the order of the ranks.
        var ranks = Shown
            .FindAll<ContestLeaderboardItemView>()
            .OrderBy(row => row.Node.WorldCenter.Y)
            .Select(row => row.Node.Descendant("rankTxt")!.Get<TextField>()!.text);
        Assert.Equal(["1", "1", "3"], ranks);
    }

    [Fact]
    public void A_way_leads_back_from_the_race_to_what_runs()
    {
        ContestTester.instance.ShowRace(ContestRaceView.State.Running);
        _client.Run(1);
        var popup = Shown.Get<ContestPopup>()!;
        // The tester opens the popup directly at the race, so the way back can't rely on an
        // earlier state and has to lead to the live contests.
        Assert.Equal(ContestPopup.State.Race, popup.currentState);
        _client.Click(Shown.Find<ContestRaceView>()!.Node.Descendant("backButton")!);
        Assert.Equal(ContestPopup.State.LiveContest, popup.currentState);
    }

    [Fact]
    public void What_was_won_is_collected_once()
    {
        ContestTester.ShowContestRewards(rank: 2, isInRoom: false, hasRace: true);
        _client.Run(1);
        Assert.Contains(Shown.FindAll<TextField>(), text => text.text == "#2");
        _client.Click(Shown.Descendant("collectBtn")!);
        _client.Run(1);
        // After collecting, no popup may be left, neither this one nor another with the same
        // prize.
        Assert.Null(Bg.C.popups.activePopup);
        Assert.Empty(_client.Problems);
    }
}
