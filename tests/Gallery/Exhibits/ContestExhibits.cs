/*
 * Shows contests and races in the lobby, at a game table and in popups, mostly by calling
 * ContestTester, which supplies the data. Most popups go through Show, which fills and shows the
 * lobby before the tester acts. The exhibits in a room or at a table start from Lobbies.Lobby
 * instead, and the panel during a game from Games.Open. Two exhibits continue another one after a
 * delay, so their timing depends on the one they call.
 */
namespace Kestrune.Gallery;

/// <summary>Contests and their races, with players and prizes that their tester makes up.</summary>
public static class ContestExhibits
{
    /// <summary>
    /// Read anew at each access, so the lambdas given to Show look up the tester only after the
    /// lobby has been filled.
    /// </summary>
    private static ContestTester Tester => ContestTester.instance;

    /// <summary>The contest popup while no contest is running, for a player whose level is too low for races.</summary>
    [Exhibit]
    public static void Contests(Node screen)
    {
        // Level 9 replaces the usual 30 of Fill, which keeps the player below the races.
        Fill(level: 9);
        Bg.C.popups.ShowPopup(ContestPopup.Create(), removeCurrent: true, fifo: true);
    }

    [Exhibit]
    public static void ContestInRoom(Node screen)
    {
        Lobbies.Lobby(screen);
        Tester.ShowInLobby(isInRoom: true);
    }

    [Exhibit]
    public static void ContestAtTable(Node screen)
    {
        Lobbies.Lobby(screen);
        Tester.ShowInLobby(isInRoom: false);
    }

    [Exhibit(After = 1.5)]
    public static void ContestPlayers(Node screen) => Show(() => Tester.ShowPlayers());

    [Exhibit(After = 1.5)]
    public static void ContestPlayersOver(Node screen) => Show(() => Tester.ShowPlayersOfLastContest());

    [Exhibit(After = 1.5)]
    public static void ContestRace(Node screen) => Show(() => Tester.ShowRace(ContestRaceView.State.Running));

    [Exhibit(After = 1.5)]
    public static void ContestRaceSoon(Node screen) => Show(() => Tester.ShowRace(ContestRaceView.State.Preview));

    [Exhibit(After = 1.5)]
    public static void ContestRaceOver(Node screen) => Show(() => Tester.ShowRace(ContestRaceView.State.PostView));

    [Exhibit]
    public static void InfoContest(Node screen) => Show(ContestTester.ShowContestInfo);

    [Exhibit]
    public static void ContestRaceInfo(Node screen) => Show(() => Tester.ShowRaceInfo(isActive: true));

    [Exhibit(After = 2)]
    public static void ContestRaceInfoPrizes(Node screen)
    {
        ContestRaceInfo(screen);
        // The popup needs a moment before its "next" button can be clicked. The delay of 1 also
        // has to stay below the exhibit's After of 2, or the next page would come too late.
        Timer.Delay(1, () => Bg.C.popups.activePopup!.Node.Descendant("next")!.Get<Button>()!.Click());
    }

    [Exhibit]
    public static void ContestRaceInfoNone(Node screen) => Show(() => Tester.ShowRaceInfo(isActive: false));

    [Exhibit]
    public static void ContestRewards(Node screen) =>
        Show(() => ContestTester.ShowContestRewards(rank: 2, isInRoom: false, hasRace: false));

    [Exhibit]
    public static void ContestRewardsRace(Node screen) =>
        Show(() => ContestTester.ShowContestRewards(rank: 14, isInRoom: true, hasRace: true));

    [Exhibit]
    public static void ContestRaceReward(Node screen) => Show(() => ContestTester.ShowRaceReward(cup: 0));

    [Exhibit]
    public static void ContestRaceRewardCup(Node screen) => Show(() => ContestTester.ShowRaceReward(cup: 2));

    /// <summary>
    /// Draws the view straight into the screen: the models are filled, but the lobby isn't shown
    /// and no popup is opened.
    /// </summary>
    [Exhibit]
    public static void ContestsWithin(Node screen)
    {
        SampleLobby.Fill(level: 30);
        Views.Show("contests/view", screen);
    }

    /// <summary>The panel of a contest that the player enters by winning this game.</summary>
    [Exhibit(After = 2.5)]
    public static void GameContest(Node screen) => Games.Open(_ => Tester.ShowGamePanel(isIn: false));

    [Exhibit(After = 9)]
    public static void GameContestJoined(Node screen)
    {
        GameContest(screen);
        // The delay lets the game open and its panel appear, since the win is played in the panel
        // that GameContest has shown.
        Timer.Delay(1.5f, Tester.WinInGamePanel);
    }

    private static void Show(Action show)
    {
        Fill();
        show();
    }

    private static void Fill(int level = 30)
    {
        SampleLobby.Fill(level);
        SampleLobby.Show();
        // In the game, a server sends the profile pictures.
        Bg.M.leaderboard.onCurrentContestLeaderboardUpdate += () =>
        {
            // Runs at each update of the leaderboard and sets the picture in every row, for
            // example avatars/7 for avatarId 7. Fill attaches it before Show calls the tester, so
            // that rows which the tester brings get their pictures, too.
            foreach (var row in Bg.M.leaderboard.currentContestLeaderBoardData)
                row.profilePicture = Bg.assets.content.Sprite($"avatars/{row.avatarId}");
        };
    }
}
