/*
 * Plays the daily challenges on a whole client against the local server. A mission is a list of
 * challenges whose state goes to "C" when complete and to "A" when its prize is collected; the
 * last prize leads to the safe. Change edits the mission on the server to skip the games that
 * would be needed, and CompleteAll uses it to finish every challenge. Because missions can be told
 * anew at many points, Popup and Today look up the current objects each time instead of keeping
 * them.
 */
using Kestrune.Client.Tests.Game;
using Kestrune.LocalServer.Features;
using Mission = Kestrune.Client.Features.Missions.MissionModel;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server: games meet the challenges of a day, and the safe opens.</summary>
public sealed class MissionJourneyTests : FeatureJourney
{
    private static ChallengesPopup? Popup => Bg.C.popups.GetActivePopup<ChallengesPopup>();

    /// <summary>
    /// Last throws when there are no missions, so the tests wait for a mission before they ask for
    /// today's.
    /// </summary>
    private static Mission Today => Bg.M.lobby.missions.Values.Last();

    [Theory]
    [InlineData(false)]
    // After midnight, the client hears of the day's mission only when a game counts for it.
    [InlineData(true)]
    public void A_game_brings_a_challenge_on_and_its_end_says_so(bool isNews)
    {
        Await(() => Bg.M.lobby.missions.Count == 1);
        if (isNews)
            Bg.M.lobby.missions = [];
        PlayGame();
        // The ids come from the controller and not from Today, since in the second case the list
        // was emptied before the game.
        var challenge = Bg.M.lobby.GetChallengeById(Bg.C.missions.gameMissionId, Bg.C.missions.gameChallengeId)!;
        var header = Bg.C.game.GetSummary()!.Node.Find<SummaryChallengeHeaderView>(includeInactive: true)!;
        Await(() => header.isDisplayed);
        Assert.Equal(1, challenge.id);
        Assert.Contains("/", header.Node.Descendant("runningLeftBottomTxt")!.Get<Label>()!.Text);
    }

    /// <summary>The result may lead to a rematch first, or the missions may be told anew while it is open.</summary>
    [Fact]
    public void The_last_challenge_leads_from_the_lobby_to_the_safe()
    {
        Await(() => Bg.M.lobby.missions.Count == 1);
        var table = Bg.M.lobby.rooms[0].tables[0].id;
        // All challenges are filled first and the last is then replaced by one that needs a single
        // game at this table. The other way round it would be complete before the game.
        Change(challenges =>
        {
            challenges.ForEach(challenge => challenge.Count = challenge.Total);
            challenges[^1] = challenges[^1] with { Task = ChallengeTask.Play, Total = 1, Tables = [table], Count = 0 };
        });
        PlayGame();
        Assert.Same(Today, Bg.M.lobby.GetNewlyCompletedMission());
        // Closing the summary must still open the popup when the completed mission has meanwhile
        // been replaced by a newly told one.
        var mission = Today;
        Bg.C.missions.SendGetMissionDataCommand();
        Await(() => Today != mission);
        Bg.C.game.GetSummary()!.CloseSummary();
        Await(() => Popup is { isDisplayed: true });
    }

    [Fact]
    public void A_challenge_leads_to_its_room_and_says_there_what_to_do()
    {
        Await(() => Bg.M.lobby.missions.Count == 1);
        Press(Bg.V.lobby!.Node.Descendant("challenges")!, "btn");
        Await(() => Popup?.FindRow(Today.id, 1) != null);
        Live(1);
        Press(Popup!.FindRow(Today.id, 1)!.Node, "playButton");
        Await(() => Popup == null && Bg.V.lobby!.isExplained);
        // The first use of the back key ends only the explanation in the lobby.
        Bg.C.backButton.BackButtonClicked!();
        Assert.False(Bg.V.lobby!.isExplained);
    }

    [Fact]
    public void Every_prize_is_collected_once_and_the_last_one_opens_the_safe()
    {
        Await(() => Bg.M.lobby.missions.Count == 1);
        CompleteAll();
        Press(Bg.V.lobby!.Node.Descendant("challenges")!, "btn");
        Await(() => Popup is { isDisplayed: true });
        // The ids are copied up front, because collecting changes the challenges while the loop
        // runs.
        foreach (var id in Today.challenges.Select(challenge => challenge.id).ToList())
        {
            // The row is looked up at each try, as a mission told anew may bring other rows.
            Await(() => Popup!.FindRow(Today.id, id)?.Node.Descendant("collectButton") is { IsActiveInTree: true });
            Live(0.5);
            Press(Popup!.FindRow(Today.id, id)!.Node, "collectButton");
            Await(() => Today.challenges.Find(challenge => challenge.id == id)!.state == "A");
        }
        var safe = Popup!.Node.Descendant("completed")!;
        Await(() => safe.Active);
        // The challenges may be told anew while the safe bursts.
        Bg.C.missions.SendGetMissionDataCommand();
        Live(2);
        Room.First.Tap(safe.Descendant("collectButton")!.WorldCenter);
        Await(() => Today.status == Mission.MissionStatus.AWARDED);
        Live(6);
        Assert.True(Popup!.Node.Descendant("noChallengesContainer")!.Active);
        var (coins, gems) = (Bg.M.player.balance, Bg.M.player.gemBalance);
        // Compares what the client shows with what the server owns, so a prize that is counted
        // twice or left out on either side is noticed.
        Assert.Equal((coins, gems), Own(goods => (goods.Count(Good.Coins), (int)goods.Count(Good.Gems))));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_lost_connection_keeps_the_prize(bool isPaid)
    {
        Await(() => Bg.M.lobby.missions.Count == 1);
        CompleteAll();
        Bg.C.missions.OpenChallenges();
        Await(() => Popup?.FindRow(Today.id, 1) != null);
        Live(1);
        // With isPaid, the request goes out while "B4" is unheard, and the prize must later appear
        // as collected without another press. Otherwise the server is down when the button is
        // pressed, so the press has to be repeated after the login.
        if (isPaid)
        {
            Room.Server.Mischief.Instead["B4"] = "unheard";
            Insist(Collect, until: WatchConnection());
            Room.Server.Mischief.Stop();
        }
        else
        {
            Room.StopServer();
            Press(Popup!.FindRow(Today.id, 1)!.Node, "collectButton");
            Room.StartServer();
        }
        // All three are needed: the popup of the old session is gone, the player is logged in and
        // the link is up.
        Await(() => Popup == null && Bg.M.player.userLogedIn && Bg.C.comms.isConnected);
        Bg.C.missions.OpenChallenges();
        Await(() => Popup?.FindRow(Today.id, 1) != null);
        Live(1);
        if (!isPaid)
            Press(Popup!.FindRow(Today.id, 1)!.Node, "collectButton");
        Await(() => Today.challenges[0].state == "A");
        Await(() => Bg.M.player.balance == Own(goods => goods.Count(Good.Coins)));

        // The popup may have been closed by a late login.
        static bool Collect()
        {
            // A missing row means that the popup is closed, so this try only opens it again and a
            // later one presses.
            if (Popup?.FindRow(Today.id, 1) is { } row)
                return Seat.Press(row.Node, "collectButton");
            Bg.C.missions.OpenChallenges();
            return true;
        }
    }

    [Fact]
    public void At_midnight_new_challenges_take_the_place_of_the_old()
    {
        Await(() => Bg.M.lobby.missions.Count == 1);
        var last = Today.id;
        // Skips to 15 before the end: with 3600 left, 3585 are skipped. That leaves time to open
        // the popup on the old mission and see it replaced.
        Skip(Today.timeLeft - 15);
        Await(() => Bg.M.lobby.missions.Count > 0 && IsLobbyClear());
        Bg.C.missions.OpenChallenges();
        Await(() => Popup?.FindRow(last, 1) != null);
        Await(() => Today.id != last && Popup!.FindRow(Today.id, 1) != null);
    }

    /// <summary>
    /// The edit happens on the server, so this returns only when the client has been told that
    /// every challenge is complete.
    /// </summary>
    private void CompleteAll()
    {
        Change(challenges => challenges.ForEach(challenge => challenge.Count = challenge.Total));
        Await(() => Today.challenges.TrueForAll(challenge => challenge.state == "C"));
    }

    /// <summary>Changes the challenges of today's mission on the server. The connection is lost meanwhile, and comes back.</summary>
    private void Change(Action<List<Challenge>> change)
    {
        var player = Bg.M.player.user_id;
        Room.Keep(work =>
        {
            // Reads the stored list, edits its last mission, which is the one Today shows, and
            // writes the list back; without the write the edit would be lost. The type is spelled
            // out because Mission alone means the client's model here.
            var missions = work.Read<List<LocalServer.Features.Mission>>("missions", player)!;
            change(missions[^1].Challenges);
            work.Write("missions", player, missions);
            return true;
        });
    }
}
