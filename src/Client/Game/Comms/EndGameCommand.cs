using static Kestrune.Wire.EndGameField;

namespace Kestrune.Client.Game;

/// <summary>Received when a game is over. Outside of tournaments, its result is stored in the models and shown.</summary>
public partial class EndGameCommand : CommandBase
{
    public const string WIN_TYPE_REGULAR = "R";
    public const string LOSS_TYPE_TIMER = "T";
    public const string LOSS_TYPE_QUIT = "Q";
    public const string LOSS_TYPE_DECLINE = "D";
    public const string LOSS_TYPE_CONNECTION = "L";

    public const int MISSION_ID_IDX = 0;
    public const int CHALLENGE_ID_IDX = 1;
    public const int CHALLENGE_CURRENT_COUNT_IDX = 2;
    public const int MISSION_STATE_IDX = 3;

    public override string Code => "G5";

    private static GameModel game => Bg.M.game;

    private static PlayerModel player => Bg.M.player;

    public override void Execute(MMessage message)
    {
        if (Bg.M.gameCollection.tableType.IsTournament())
        {
            Bg.C.commander.Unlock();
            return;
        }
        // The lock is released when the end of the game is shown, or when there is no game on the screen to end.
        Bg.C.commander.Lock();
        Bg.C.ims.HandleEndGameEvent()
            .Then(() => Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_PRE_END_GAME, true))
            .Catch(error => Bg.ReportError($"No messages for the end of a game: {error.Message}"));
        if (player.numGames is 1 or 2 or 3 or 5)
            Bg.C.tracker.TrackFbEvent("NEW_USER_EVENTS", $"FUNNEL_END_GAME_{player.numGames}");
        Bg.C.playWithFriends.OnGameOver();
        game.winner = BgColors.FromServerValue(message.GetInt(WINNER_DATA_IDX, PLAYER_COLOR_IDX));
        game.gameId = message.GetLong(GAME_ID_IDX);
        game.showEndGame = true;
        // A later loss of the connection would otherwise close the result, as if a rematch had begun.
        Bg.M.lobby.inReconnectMode = false;
        var isWinner = game.winner == game.playerColor;
        try
        {
            Process(message, isWinner);
        }
        catch (Exception error)
        {
            Bg.ReportError($"EndGameCommand error:{error}");
            Bg.error.CreateFailureLog($"EndGameCommand error:{error}");
        }
        ReadMission(message);
        Bg.Report("EndGameCommand Process DATA Done");
        LeadToResult(game.gameId, Bg.M.opponent.lossType, isWinner, Bg.C.game.EndGame);
        Bg.M.lobby.eligibleForMissionsTooltip = true;
        Bg.Report("EndGameCommand Done");
        Bg.C.logger.eventInfo.TrackEndGame();
    }

    /// <summary>
    /// Closes the popups that the end of a game interrupts, such as the offer of a double, and shows the result. A winner is told
    /// first if the opponent has resigned or run out of time.
    /// </summary>
    /// <param name="id">The id of the game.</param>
    /// <param name="lossType">The server's letter for the way in which the game was lost.</param>
    public static void LeadToResult(long id, string? lossType, bool isWinner, Action showResult)
    {
        var popups = Bg.C.popups;
        // The news of a lost connection may still wait behind another popup, and would come before the result.
        popups.ClosePopUp<OpponentDisconnectPopup>();
        popups.ClosePopUp<ExitGamePopup>();
        popups.ClosePopUp<SeriesExitGamePopup>();
        popups.ClosePopUp<SettingsPopupNew>();
        popups.ClosePopUp<UserProfilePopup>();
        popups.ClosePopUp<WaitForDoubleRequestPopup>();
        popups.ClosePopUp<DoubleRequestPopupBase>();
        GameNotice? notice = lossType switch
        {
            LOSS_TYPE_QUIT when isWinner => OpponentResignPopup.Create(),
            LOSS_TYPE_TIMER when isWinner => OutOfTimePopup.Create(),
            _ => null,
        };
        if (notice == null)
        {
            showResult();
            return;
        }
        Bg.Report(notice is OutOfTimePopup ? nameof(LOSS_TYPE_TIMER) : nameof(LOSS_TYPE_QUIT));
        Bg.V.game?.PauseTimers();
        // A login that comes under the open notice closes it, which leads to the result, and needn't lead there itself. A notice that
        // still waits behind another popup is destroyed without that.
        notice.onAdded += () => game.lastSeenResult = id;
        notice.LeadsTo(() =>
        {
            game.lastSeenResult = 0;
            showResult();
        });
        popups.AddPopUp(notice, true);
    }

    /// <summary>
    /// Tells the server that the player sees a game's result. Until it has heard that, each login leads to the result, since the
    /// connection may have been lost, or the program closed, before it was shown.
    /// </summary>
    public static void Confirm(long id)
    {
        game.lastSeenResult = id;
        // Without a connection, the next login confirms it.
        if (player.userLogedIn)
            Bg.C.comms.Send(BgMessages.Create<EndGameCommand>(id));
    }

    private static void ReadMission(MMessage message)
    {
        if (!message.ContainsComp(MISSIONS_DATA_IDX) || message.IsEmptyComp(MISSIONS_DATA_IDX))
            return;
        var (data, lobby) = (message.GetComp(MISSIONS_DATA_IDX), Bg.M.lobby);
        if (lobby.GetMissionById(data.GetInt(MISSION_ID_IDX)) is not { } mission)
            return;
        mission.status = (MissionModel.MissionStatus)data.GetInt(MISSION_STATE_IDX);
        mission.showChallengesView = true;
        if (lobby.GetChallengeById(mission.id, data.GetInt(CHALLENGE_ID_IDX)) is { } challenge)
            challenge.currentCount = data.GetInt(CHALLENGE_CURRENT_COUNT_IDX);
    }
}
