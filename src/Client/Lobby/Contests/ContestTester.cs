using System.Collections;

namespace Kestrune.Client.Lobby;

/// <summary>
/// The cheat panel's rows for contests, and for the races in which they count. The server has neither, so their players and
/// prizes are made up.
/// </summary>
[CheatClass("Contests")]
public sealed class ContestTester : FeatureTester<ContestTester>
{
    private const int Day = 86_400;

    /// <summary>The seconds for which the tooltip beside a contest's panel stays open.</summary>
    private const float TipTime = 6;

    private readonly ContestController _controller = new();
    private ContestMockComms? _server;

    private ContestMockComms Server
    {
        get
        {
            if (_server == null)
                Bg.C.comms.mocks.Add(_server = new());
            return _server;
        }
    }

    [CheatMethod(ClosesPanel = true)]
    public void ShowContests() => Open(ContestPopup.State.LiveContest);

    /// <summary>Shows a contest in the lobby, on a table or in the whole room.</summary>
    [CheatMethod(ClosesPanel = true)]
    public void ShowInLobby(bool isInRoom)
    {
        Server.isInRoom = isInRoom;
        Bg.M.leaderboard.liveContests = [];
        Server.SendLive();
        _controller.StartContestTimer();
    }

    [CheatMethod(ClosesPanel = true)]
    public void ShowPlayers() => Open(ContestPopup.State.LiveLeaderboard);

    [CheatMethod(ClosesPanel = true)]
    public void ShowPlayersOfLastContest() => Open(ContestPopup.State.PastLeaderboard);

    /// <param name="begins">Whether the notices announce the beginning of contests; otherwise their coming end.</param>
    [CheatMethod]
    public void WantNotices(bool begins)
    {
        Server.SendLive();
        _controller.GetNotificationObject();
        foreach (var contest in Bg.M.leaderboard.liveContests)
            _controller.SetNotificationObject(
                contest.id,
                begins ? ContestController.Upcoming : ContestController.InTheMoney,
                true
            );
    }

    /// <param name="state">Whether a race is announced, running or over, or there is none.</param>
    /// <param name="type">The kind of the race, from 0 to 2, by which its picture is chosen.</param>
    [CheatMethod(ClosesPanel = true)]
    public void ShowRace(ContestRaceView.State state, int type = 0)
    {
        SetRace(state, type);
        Open(ContestPopup.State.Race);
    }

    [CheatMethod(ClosesPanel = true)]
    public static void ShowContestInfo() => Show(InfoContestPopup.Create());

    [CheatMethod(ClosesPanel = true)]
    public void ShowRaceInfo(bool isActive)
    {
        SetRace(isActive ? ContestRaceView.State.Running : ContestRaceView.State.NoRaces);
        Show(RaceInfoPopup.Create());
    }

    /// <param name="rank">The player's rank in the contest.</param>
    /// <param name="isInRoom">Whether the contest was played on all tables of a room.</param>
    /// <param name="hasRace">Whether the contest counted for a race.</param>
    [CheatMethod(ClosesPanel = true)]
    public static void ShowContestRewards(int rank, bool isInRoom, bool hasRace) =>
        Show(EndContestCommand.CreatePopup(ContestMockComms.CreateEnd(Math.Max(1, rank), isInRoom, hasRace)));

    /// <param name="cup">The player's cup, from 1 for gold to 3 for bronze; 0 for none.</param>
    [CheatMethod(ClosesPanel = true)]
    public static void ShowRaceReward(int cup) =>
        Show(EndRaceRewardCommand.CreatePopup(ContestMockComms.CreateRaceEnd(Math.Clamp(cup, 0, 3))));

    /// <summary>Shows the panel of a contest beside the running game.</summary>
    /// <param name="isIn">Whether the player takes part in the contest already.</param>
    [CheatMethod(ClosesPanel = true)]
    public void ShowGamePanel(bool isIn)
    {
        if (Bg.V.game is not { } game)
            return;
        Server.SendLive();
        Bg.M.player.playerContestId = 1;
        GetLiveContestCommand.UpdateGameContest();
        Server.SendGame();
        Bg.M.game.contestGameModel!.playerRank = isIn ? Server.rank : 0;
        game.Node.Find<ContestGameView>(includeInactive: true)?.Node.Destroy();
        var panel = new SceneObjectRef("contests/game").Instantiate<ContestGameView>(game.Node);
        var tips = panel.Node.Find<ContestGameTooltipView>()!;
        tips.texts = ["contest game tip 1", "contest game tip 2"];
        FrameHooks.OnEnterFrame(2, () => tips.Open().DoneQuietly());
        Timer.Delay(TipTime, () => tips.Close().DoneQuietly(), () => tips.IsDestroyed);
        _controller.StartGameContestTimer();
    }

    /// <summary>
    /// Shows in the contest's panel what a won game changes: the first win brings the player into the contest, later
    /// ones can improve the player's rank.
    /// </summary>
    [CheatMethod(ClosesPanel = true)]
    public void WinInGamePanel()
    {
        if (Bg.M.game.contestGameModel is not { } contest || Bg.V.game?.Node.Find<ContestGameView>() is not { } panel)
            return;
        contest.userEnteredToContest = contest.playerRank == 0;
        Server.rank = Math.Max(1, Server.rank - 3);
        contest.playerRank = Server.rank;
        Server.SendGame();
        panel.OnWin();
    }

    /// <summary>Holds back most messages from the server, until something unlocks their queue.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void HoldMessages() => new PiggyEndGameCommand().Execute(QuillmarMessages.Create("PEG"));

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _controller.StopContestTimer();
        _controller.StopGameContestTimer();
    }

    private void Open(ContestPopup.State state)
    {
        Server.isInRoom = null;
        Server.SendLive();
        _controller.GetNotificationObject();
        _controller.SendGetPastContestData();
        // An open popup is kept, and only turns to another page.
        if (Bg.V.lobby?.GetContests() is not { } popup)
            Show(popup = ContestPopup.Create());
        Run(Turn(popup, state));
    }

    /// <summary>
    /// Turns the popup to another page once it is open, since it always opens with the running contests. It may first have to
    /// wait until another popup has left.
    /// </summary>
    private IEnumerator Turn(ContestPopup popup, ContestPopup.State state)
    {
        yield return Wait.Until(() => popup.isDisplayed || popup.IsDestroyed);
        yield return null;
        if (popup.IsDestroyed)
            yield break;
        var contests = Bg.M.leaderboard;
        var shown = state == ContestPopup.State.PastLeaderboard ? contests.pastContests : contests.liveContests;
        contests.currentLiveContestModel = shown.FirstOrDefault();
        contests.contestTableIdsList = shown.FirstOrDefault()?.tableIdsList;
        popup.SetState(state);
        yield return Wait.Seconds(0.05);
        if (state == ContestPopup.State.Race)
            Server.SendRacers();
    }

    private static void SetRace(ContestRaceView.State state, int type = 0)
    {
        var now = Now.Seconds;
        var start = state switch
        {
            ContestRaceView.State.Preview => now + Day,
            ContestRaceView.State.Running => now - Day,
            _ => now - 3 * Day,
        };
        Bg.M.races.races.Clear();
        if (state != ContestRaceView.State.NoRaces)
            ContestMockComms.SendRace(start, start + 2 * Day, Math.Clamp(type, 0, RaceModel.LastType));
    }

    private static void Show(BgPopupBase popup) => Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
}
