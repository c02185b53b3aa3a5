namespace Kestrune.Client.Tournaments;

/// <summary>
/// The answer to a player who comes back to a tournament: its whole state, or nothing when the player is out of it. Leads the
/// player to where the tournament stands now, or else to the lobby.
/// </summary>
public class TournamentReconnectCommand : TournamentCommandBase
{
    public const int TOURNAMENT_ROUND_IDX = 6;
    public const int ROOM_ID_IDX = 7;
    public const int COUNT_DOWN_INTERVAL_IDX = 8;
    public const int GAME_SET_INTERVAL_IDX = 9;
    public const int ROUND_STATE_IDX = 10;
    public const int PYRAMID_POSITION_IDX = 11;
    public const int ROUND_NUMBER_IDX = 12;
    public const int WAITING_USERS_IDX = 13;
    public const int IS_ELIMINTATED_IDX = 14;

    /// <summary>The index of the match's score in the message. The player's own points come first.</summary>
    public const int SCORE_IDX = 16;

    /// <summary>The states of a round before its pairs are drawn: players are still missing, or all have come.</summary>
    private const string Waiting = "W",
        Full = "C";

    public TournamentReconnectCommand() => TOURNAMENT_TYPE_IDX = 15;

    public override string Code => "T9";

    private static GameModel game => Bg.M.game;

    private static TournamentModel tournament => Bg.M.tournament;

    public override void Execute(MMessage message)
    {
        if (!message.ContainsComp(ROUNDS_IDX) || message.IsEmptyComp(ROUNDS_IDX))
        {
            LeaveUnlessPlaying();
            return;
        }
        commander.Lock();
        ProcessTournamentData(message, tournament);
        tournament.SetActiveRound(message.GetInt(TOURNAMENT_ROUND_IDX));
        var round = tournament.activeRound ?? throw new KeyNotFoundException("the tournament lacks its active round");
        Read(message, round);
        var collection = Bg.M.gameCollection;
        (collection.tableType, collection.tableId) = (TableGameType.Tournament, tournament.id);
        collection.roomId = message.GetInt(ROOM_ID_IDX);
        tournament.room = Bg.M.lobby.GetRoomById(LobbyModel.TOURNAMENTS_ROOM_ID);
        if (message.GetString(IS_ELIMINTATED_IDX) == "true")
        {
            Leave();
            commander.Unlock();
            return;
        }
        Bg.M.lobby.gameInProcces = true;
        if (!game.tournamentGameIsRunning && round.FindOwnGame() is not 0 and var begun)
            ReturnTo(begun);
        round.SetWaitingPlayers(message.GetComp(WAITING_USERS_IDX));
        var inWaiting =
            round.roundState is Waiting or Full && round.waitingPlayers?.Exists(player => player.isUser) == true;
        Bg.V.LoadTournamentLobbyAssets()
            .Done(
                () => OnTournamentLoaded(inWaiting),
                error =>
                {
                    Bg.HandleError("The tournament's screens can't be loaded", error);
                    commander.Unlock();
                }
            );
    }

    /// <summary>
    /// Opens the screen for the tournament's present state. A running game is opened by a message of its own, and
    /// between two games of a match the player waits for the next.
    /// </summary>
    public void OnTournamentLoaded(bool inWaiting)
    {
        game.reconnectToTournament = true;
        // The result of a match's game stays on the board. A game without one has ended while the connection was lost.
        if (game.tournamentGameIsRunning || Bg.V.HasGame() && Bg.C.game.gameEnded && !tournament.IsRegular)
            game.tournamentGameIsRunning = false;
        else if (!tournament.IsRegular)
            Bg.V.ShowSeriesFindPlayerView().Done();
        else if (inWaiting)
            Bg.V.ShowTournamentWaitingRoom().Done();
        else
            Bg.V.ShowTournamentPyramid(true).Done();
        commander.Unlock();
    }

    private static void Read(MMessage message, TournamentRoundModel round)
    {
        round.countdownInterval = message.GetInt(COUNT_DOWN_INTERVAL_IDX);
        round.gameSetInterval = message.GetInt(GAME_SET_INTERVAL_IDX);
        round.roundNum = message.GetInt(ROUND_NUMBER_IDX);
        round.roundState = message.GetString(ROUND_STATE_IDX);
        round.SetPyramidPos(message.GetComp(PYRAMID_POSITION_IDX));
        if (message.ContainsComp(SCORE_IDX) && message.GetComp(SCORE_IDX) is { Count: 2 } score)
            (round.playerWinsCount, round.opponentWinsCount) = (score.GetInt(0), score.GetInt(1));
    }

    /// <summary>Takes the player to a running game that began after the login.</summary>
    private static void ReturnTo(long begun)
    {
        game.tournamentGameIsRunning = true;
        game.gameId = begun;
        ReconnectGameCommand.Ask(begun);
    }

    /// <summary>Leads a player who is out of the tournament to the lobby, unless a game is still running.</summary>
    private static void LeaveUnlessPlaying()
    {
        if (!game.tournamentGameIsRunning && !Bg.V.HasGame())
            Leave();
    }

    private static void Leave()
    {
        tournament.isEliminated = Bg.M.lobby.inReconnectMode = game.tournamentGameIsRunning = false;
        game.gameId = Bg.M.gameCollection.firstGameId = 0;
        // A result that is open leads on when the player closes it.
        if (!Bg.C.popups.IsPopupInQueue<TournamentSummaryPopupBase>())
            Bg.V.ShowLobby();
    }
}
