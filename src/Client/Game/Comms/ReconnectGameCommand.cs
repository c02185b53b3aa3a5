using static Kestrune.Wire.StartGameField;

namespace Kestrune.Client.Game;

/// <summary>The answer to the request to return to a running game.</summary>
public class ReconnectGameCommand : RunningGameCommandBase
{
    public const int STATUS_IDX = 1;
    public const int DOUBLE_ACTION_IDX = 11;
    public const int PLAY_WITH_FRIEND_DATA_IDX = 23;
    public const int LAST_TURN_ROLL_DICE_ID_IDX = 24;
    public const int DICE_THEME_IDX = 27;
    public const int TURN_COUNT_INDX = 29;
    public const int MOVE_HINTS_IDX = 31;
    public const int MAY_DOUBLE_IDX = 32;
    public const int STEPS_IDX = 33;
    public const int IS_FOR_STAKE_ALONE_IDX = 34;

    /// <summary>The status of a game that has ended while the player was away. Its result follows.</summary>
    private const int STATUS_OVER = 2;

    private const int SpecialRoom = 100;

    /// <summary>The most seconds for which the game waits for the opponent's picture.</summary>
    private const float MostWaitForFace = 3;
    private const float MostWaitForTable = 10;

    public ReconnectGameCommand()
    {
        (REMATCH_IDX, SIDE_IDX, WHITE_PLAYER_IDX, BLACK_PLAYER_IDX, BOARD_IDX) = (2, 3, 4, 5, 6);
        (CURRENT_TURN_SIDE, POINTS_TO_WIN, DICES, DOUBLE_VALUE_IDX) = (7, 8, 9, 10);
        (DOUBLING_CUBE_SIDE_IDX, TURN_TIME_IDX, GLOBAL_TIME_IDX, DOUBLE_TIME_IDX) = (12, 13, 14, 15);
        (BET_IDX, MAX_DOUBLE_IDX, DICES_AVAILIABLE, TABLE_ID_IDX) = (16, 17, 18, 19);
        (ROLL_DICE_IDX, ACTUAL_MAX_LOSE, BEFORE_FIRST_TURN_IDX) = (20, 21, 22);
        (C4P_RATE_IDX, INITIAL_DOUBLE_IDX, GAME_VARIANT_IDX, TUTORIAL_DATA_IDX) = (25, 26, 28, 30);
    }

    public override string Code => "G1";

    public override void Execute(MMessage message)
    {
        commander.Lock();
        var isOver = IsOver(message);
        if (!isOver && message.GetInt(STATUS_IDX) != STATUS_OK)
        {
            Leave();
            commander.Unlock();
            return;
        }
        Bg.C.playWithFriends.OnGameFound();
        HandleGameControllerSwapping(message);
        Bg.C.game.wasLeft = isOver;
        game.Reset();
        if (player.isNewUser)
            Bg.M.lobby.showedNewUserFtue = true;
        game.reconnectToTournament = false;
        var canRoll = ProcessGameStart(message);
        ProcessC4P(message);
        game.initialDouble = message.GetInt(INITIAL_DOUBLE_IDX);
        game.reconnectLastTurnDiceSkinId = message.IsEmpty(LAST_TURN_ROLL_DICE_ID_IDX)
            ? 0
            : message.GetInt(LAST_TURN_ROLL_DICE_ID_IDX);
        game.isPlayWithFriendGame =
            !message.IsEmptyComp(PLAY_WITH_FRIEND_DATA_IDX) && message.GetBool(PLAY_WITH_FRIEND_DATA_IDX, 0);
        game.isForStakeAlone = message.TryGetInt(IS_FOR_STAKE_ALONE_IDX) != 0;
        game.playerPointsToWin = message.GetInt(POINTS_TO_WIN, 0);
        game.opponentPointsToWin = message.GetInt(POINTS_TO_WIN, 1);
        Process(message);
        ReadDices(message);
        game.firstTurn = message.GetBool(BEFORE_FIRST_TURN_IDX);
        game.showFirstRoll = false;
        game.globalTurnsCount = message.TryGetInt(TURN_COUNT_INDX);
        game.playerTurnsCount = (game.globalTurnsCount + (game.isPlayersTurn ? 1 : 0)) / 2;
        // Older servers don't send the hints.
        game.moveHints = message.IsEmpty(MOVE_HINTS_IDX) ? null : message.GetComp(MOVE_HINTS_IDX).ToIntMatrix();
        game.mayDouble = message.IsEmpty(MAY_DOUBLE_IDX) || message.GetBool(MAY_DOUBLE_IDX);
        game.earlierSteps = message.IsEmpty(STEPS_IDX) ? [] : message.GetComp(STEPS_IDX).ToIntMatrix();
        Bg.M.lobby.gameInProcces = true;
        FetchFace(GameController.InThisGame(() => Load(message, canRoll)));
    }

    /// <summary>Asks for a running game. If the server doesn't send it, the player leaves the board.</summary>
    public static void Ask(long game)
    {
        var (player, login, leave) = (Bg.M.player, Bg.M.player.token, GameController.InThisGame(Leave));
        Bg.C.comms.SendAsync(BgMessages.Create<ReconnectGameCommand>(game))
            .Done(
                _ => { },
                error =>
                {
                    Bg.ReportError($"The game {game} can't be rejoined. error:{error.Message}");
                    // If the connection was lost meanwhile, the next login asks again.
                    if (Bg.C.comms.isConnected && player.userLogedIn && player.token == login)
                        leave();
                }
            );
    }

    /// <summary>Brings the player back to the lobby or the tournament, since their game is over or can't be resumed.</summary>
    public static void Leave()
    {
        // A finished game shows its result first, and the player leaves from there.
        if (Bg.C.game.gameEnded || game.showEndGame)
            return;
        game.Reset();
        if (game.reconnectToTournament && !Bg.M.tournament.isEliminated)
        {
            game.reconnectToTournament = false;
            Bg.V.ShowTournamentPyramid(true).Done();
            return;
        }
        if (Bg.V.lobby is not { isDisplayed: true })
            Bg.V.ShowLobby();
        game.gameId = 0;
        Bg.M.lobby.gameInProcces = false;
    }

    private static bool IsOver(MMessage message) => message.GetInt(STATUS_IDX) == STATUS_OVER;

    private void Process(MMessage message)
    {
        var (own, their) = game.playerColor.OrderWhite(
            message.GetComp(WHITE_PLAYER_IDX),
            message.GetComp(BLACK_PLAYER_IDX)
        );
        ProcessPlayer(own);
        ProcessOpponent(their, Bg.M.opponent);
        Bg.M.opponent.cupId = their.TryGetInt(At(PLAYER_CUP_ID_IDX), 0);
        // The login has brought a level already that the player has reached in the game.
        if (IsOver(message))
            game.lastLevel = own.GetInt(At(LEVEL_IDX));
        ProcessMission(own);
        ProcessTurn(own, their);
        ProcessDiceQuest(own);
    }

    /// <summary>Loads the opponent's picture before the game is shown again, so that the opponent looks as before.</summary>
    private static void FetchFace(Action then) =>
        Bg
            .M.opponent.DownloadImage()
            .SetTimeout(MostWaitForFace)
            .Done(
                _ => then(),
                error =>
                {
                    Bg.Report($"no picture of the opponent:{error.Message}");
                    then();
                }
            );

    private void Load(MMessage message, bool canRoll)
    {
        var (lobby, collection) = (Bg.M.lobby, Bg.M.gameCollection);
        var show = () => LoadGame(showPreloaderPopup: true, () => OnGameLoaded(message, canRoll));
        if (lobby.GetTableById(collection.tableId) is { } table)
        {
            Bg.Report(
                $"Reconnect to existing table: inReconnectMode:{lobby.inReconnectMode} tabelId:{table.id}"
                    + $" specialBoardId:{table.specialBoardId} roomId:{lobby.GetRoomIdByTableId(table.id)}"
            );
            show();
            return;
        }
        Bg.Report(
            $"Reconnect to special table with no model yet: inReconnectMode:{lobby.inReconnectMode} tabelId:{collection.tableId}"
        );
        (collection.tableType, collection.roomId) = (TableGameType.Cash, SpecialRoom);
        if (IsOver(message))
        {
            // The result doesn't need the table, but another game there does.
            Bg.C.tables.RequestTableAsync(collection.tableId).DoneQuietly();
            show();
            return;
        }
        var goOn = GameController.InThisGame(() =>
        {
            commander.Lock();
            show();
        });
        var askAgain = GameController.InThisGame(() => Ask(game.gameId));
        // The table comes with a message of its own, which must not wait for this one.
        commander.Unlock();
        Bg.C.tables.RequestTableAsync(collection.tableId)
            .SetTimeout(MostWaitForTable)
            .Done(
                // What the server has told of the game meanwhile was lost without a board, such as an offered double.
                table => Complete(table, askAgain),
                error =>
                {
                    Bg.HandleError(
                        "Trying to reconnect on special table failed as no table model was recevied from "
                            + $"GetTablesDataCommand. tableId:{collection.tableId} msg:{error.Message}",
                        error
                    );
                    Complete(null, goOn);
                }
            );

        void Complete(TableModel? found, Action then)
        {
            Bg.Report(
                $"Reconnect to special table COMEPLTE: inReconnectMode:{lobby.inReconnectMode} tableModel:{found}"
            );
            then();
        }
    }

    private void OnGameLoaded(MMessage message, bool canRoll)
    {
        if (Bg.M.gameCollection.IsRegularTournament)
            ReadTournamentLimit();
        Bg.V.ShowGame();
        if (IsOver(message))
        {
            FrameHooks.OnEnterFrame(() =>
            {
                Bg.V.game?.SyncView();
                commander.Unlock();
            });
            return;
        }
        var isBefore = message.GetBool(BEFORE_FIRST_TURN_IDX);
        if (!isBefore)
        {
            SetAvailiableDices(message);
            // Dice that can't be played would otherwise count as played. Older servers don't send the steps.
            if (game.isPlayersTurn && message.ContainsIndex(STEPS_IDX))
                game.undoDices = [.. game.undoDices.TakeLast(game.earlierSteps.Count)];
        }
        FrameHooks.OnEnterFrame(() =>
        {
            TakeUp(canRoll, isBefore);
            Bg.V.game?.moveHintsButton?.OnTurnStart();
            if (!canRoll && game.isPlayersTurn)
                PassTurn();
            game.firstTurn = false;
            commander.Unlock();
        });
    }

    /// <summary>Ends a turn of the player in which no move is possible.</summary>
    private void PassTurn()
    {
        var reason =
            $"{GetType().Name} send PlayCommand end the player turn if no available moves and no need to roll dices";
        if (!player.CheckUserIsLoggedIn(reason))
            return;
        Bg.V.game?.buttons.HideUndoButton();
        Bg.V.game?.buttons.HideDoneButton();
        Bg.C.game.SendPlayCommand(PlayType.DONE);
    }

    private static void ReadTournamentLimit()
    {
        var (tournament, round) = (Bg.M.tournament, Bg.M.tournament.activeRound);
        if (round != null)
            game.maxDoubleValue = round.maxDouble;
        else
            Bg.ReportError($"no round to return to Tournament:{tournament != null} activeRound:{false}");
    }
}
