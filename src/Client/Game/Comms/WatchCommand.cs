/*
 * Starts or ends the watching of a game, reusing the reading of a running game with positions of
 * its own. Execute fills the models in order, ProcessGameStart first because Process needs the
 * colour it sets, and then loads the screen. The lock lasts until OnGameLoaded has taken up the
 * game in a frame callback; the early exits release it themselves.
 */
namespace Kestrune.Client.Game;

/// <summary>Received when the player begins or stops watching a game of two others.</summary>
public class WatchCommand : RunningGameCommandBase
{
    public const int ACTION_IDX = 1;
    public const int STATUS_IDX = 2;
    public const int DOUBLE_ACTION_IDX = 12;

    private const int WatchingEnds = 0;

    /// <summary>
    /// The players must move to 5 and 6, since their default positions 1 and 2 hold the action and
    /// the status here. The game id stays at 0.
    /// </summary>
    public WatchCommand()
    {
        (REMATCH_IDX, SIDE_IDX, WHITE_PLAYER_IDX, BLACK_PLAYER_IDX, BOARD_IDX) = (3, 4, 5, 6, 7);
        (CURRENT_TURN_SIDE, POINTS_TO_WIN, DICES, DOUBLE_VALUE_IDX) = (8, 9, 10, 11);
        (DOUBLING_CUBE_SIDE_IDX, TURN_TIME_IDX, GLOBAL_TIME_IDX, DOUBLE_TIME_IDX) = (13, 14, 15, 16);
        (BET_IDX, MAX_DOUBLE_IDX, DICES_AVAILIABLE, TABLE_ID_IDX) = (17, 18, 19, 20);
        (ROLL_DICE_IDX, ACTUAL_MAX_LOSE, BEFORE_FIRST_TURN_IDX) = (21, 22, 23);
    }

    public override string Code => "G9";

    public override void Execute(MMessage message)
    {
        // The player's own game has begun before the answer came, and stays.
        if (Bg.V.HasGame() && !game.isWatchGame)
            return;
        commander.Lock();
        game.Reset();
        // The game has been reset by now, so a failed request leaves no earlier watched game in
        // the model.
        if (message.GetInt(STATUS_IDX) != STATUS_OK)
        {
            commander.Unlock();
            return;
        }
        if (message.GetInt(ACTION_IDX) == WatchingEnds)
        {
            // The popup that tells who has won leads to the pyramid by itself.
            if (
                Bg.V.tourneytPyramid is not { isDisplayed: true }
                && !Bg.C.popups.IsPopupInQueue<TournamentWatchEndGamePopup>()
            )
                Bg.V.ShowTournamentPyramid(true).Done();
            commander.Unlock();
            return;
        }
        game.isWatchGame = game.reconnectToGameIgnoreCommandCount = true;
        // The player's own game may have ended before its first turn, whose dice would have been thrown already.
        game.firstTurn = false;
        var canRoll = ProcessGameStart(message);
        Process(message);
        ReadDices(message);
        LoadGame(showPreloaderPopup: true, () => OnGameLoaded(message, canRoll));
    }

    private void Process(MMessage message)
    {
        // Both players are strangers, so each gets a fresh model. The one whose side is
        // game.playerColor becomes leftWatch, in the place of the player, and the other becomes
        // the opponent.
        var (white, black) = (message.GetComp(WHITE_PLAYER_IDX), message.GetComp(BLACK_PLAYER_IDX));
        var (whitePlayerModel, blackPlayerModel) = (new OpponentModel(), new OpponentModel());
        ProcessOpponent(white, whitePlayerModel);
        ProcessOpponent(black, blackPlayerModel);
        (Bg.M.leftWatch, Bg.M.opponent) = game.playerColor.OrderWhite(whitePlayerModel, blackPlayerModel);
        (game.playerPointsToWin, game.opponentPointsToWin) = game.playerColor.OrderWhite(
            message.GetInt(POINTS_TO_WIN, 0),
            message.GetInt(POINTS_TO_WIN, 1)
        );
        // Ordered the same way as the models, so that the clocks read in ProcessTurn belong to the
        // same sides.
        var (own, their) = game.playerColor.OrderWhite(white, black);
        ProcessTurn(own, their);
        DownloadImage(whitePlayerModel);
        DownloadImage(blackPlayerModel);
        Bg.Report(
            $"playerColor:{game.playerColor} turnColor:{game.turnColor} _whitePlaye:{whitePlayerModel.nickname}_blackPlayer:{blackPlayerModel.nickname}"
        );
    }

    /// <summary>
    /// The dice are sorted into playable and used ones before the callback runs, from those that
    /// ReadDices stored. Unlocking comes last, so that waiting messages meet a game already taken
    /// up.
    /// </summary>
    private void OnGameLoaded(MMessage message, bool canRoll)
    {
        Bg.V.ShowGame();
        SetAvailiableDices(message);
        FrameHooks.OnEnterFrame(() =>
        {
            TakeUp(canRoll, message.GetBool(BEFORE_FIRST_TURN_IDX));
            commander.Unlock();
        });
    }
}
