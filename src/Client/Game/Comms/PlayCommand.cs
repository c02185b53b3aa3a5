/*
 * Takes a numbered message about a game action from its arrival to the handler for its type.
 * Execute keeps it in msg, locks the commander and runs ExecuteCommand at once, or starts a timer
 * if the number is not the expected one. ExecuteCommand checks the status, advances
 * game.playCommandProcessed and branches on the type. The handlers change the shared game model
 * and view, and the lock must be released once they finish, which for a throw or an opponent's
 * move can be as late as an animation callback.
 */
namespace Kestrune.Client.Game;

/// <summary>
/// Received for each action in a running game: a throw, a move, the end of a turn, an undo or a double. Most other messages wait
/// until it has been shown.
/// </summary>
public partial class PlayCommand : CommandBase
{
    public const int GAME_ID_IDX = 0;
    public const int TYPE_IDX = 1;
    public const int POINTS_TO_WIN_IDX = 2;
    public const int STATUS_IDX = 3;
    public const int RESPONSE_IDX = 4;
    public const int RESPONSE_DICE_MOVES_IDX = 5;
    public const int RESPONSE_SINGLE_MOVE_IDX = 6;
    public const int PLAY_COMMAND_COUNT_IDX = 7;
    public const int RESPONSE_ROLL_DICE_SKIN_IDX = 8;
    public const int RESPONSE_HINT_MOVE_IDX = 9;
    /// <summary>
    /// These two positions count inside the group at POINTS_TO_WIN_IDX, not in the message itself.
    /// </summary>
    public const int POINTS_TO_WIN_WHITE_IDX = 0;
    public const int POINTS_TO_WIN_BLACK_IDX = 1;

    private const int DoubleRefused = 3;

    /// <summary>
    /// Kept in a field because the work goes on after Execute returns: the dice callback reads its
    /// forced moves from here, and LookForMissing may swap in a queued message before
    /// ExecuteCommand runs.
    /// </summary>
    private MMessage msg = new("G4");

    public override string Code => "G4";

    private static GameModel game => Bg.M.game;

    /// <summary>
    /// Execute and GoOn check Bg.V.HasGame() before they let ExecuteCommand use this.
    /// </summary>
    private static GameView view => Bg.V.game!;

    private static BgCommander commander => Bg.C.commander;

    public override void Execute(MMessage message)
    {
        // If the previous message still waits for a missing one, it is dropped, since it has lost the lock.
        StopCommandProblemTimer();
        msg = message;
        commander.Lock();
        if (!Bg.V.HasGame())
        {
            commander.Unlock();
            Bg.ReportError("PlayCommand !Bg.V.game.IsDisplayed()");
            return;
        }
        if (IsInSequence(message))
            ExecuteCommand();
        else
            StartCommandProblemTimer();
    }

    private void ExecuteCommand()
    {
        Bg.Report($"PROC PLAY COMMAND: playCommandProcessed:{game.playCommandProcessed} msg:{msg}");
        var status = msg.GetInt(STATUS_IDX);
        var type = (PlayType)msg.GetInt(TYPE_IDX);
        var response = Group(RESPONSE_IDX);
        Bg.Report($"Play command Processed. status:{status} type:{type} response:{string.Join(',', response.Params)}");
        // A refused action leaves the counter alone, so the expected number stays the same.
        if (status != 0)
        {
            Refuse(type, status);
            commander.Unlock();
            return;
        }
        // Answers to a double don't advance the counter, but a request does. If 5 have been
        // processed, number 6 is still expected after an ACCEPT, but 7 after a REQUEST.
        if (type != PlayType.DOUBLE || response.Count == 0 || response.GetInt(0) == (int)DoubleType.REQUEST)
            game.playCommandProcessed++;
        // Must be set before Roll shows the dice, since after an ordinary throw this callback
        // releases the lock or starts the forced moves.
        view.dice.SetOnRollAnimationCompleteCallback(GameController.InThisGame(RollDiceComplete));
        switch (type)
        {
            case PlayType.ROLL_DICE:
                Roll(response);
                break;
            case PlayType.MOVE_CHECKER:
            case PlayType.ENTER_CHECKER:
            case PlayType.BEAR_OFF_CHECKER:
                UpdatePointsToWin();
                if (game.isOwnTurn)
                    ConfirmOwnStep(type, response);
                else
                    PlayOpponentsStep(type, response);
                break;
            case PlayType.DONE:
                Bg.C.game.confirmedTurn.End();
                view.EndTurn();
                commander.Unlock();
                Bg.C.game.OnPlayCommandDone();
                break;
            case PlayType.UNDO:
                Undo(response);
                break;
            case PlayType.DOUBLE:
                Double(response);
                break;
        }
    }

    /// <summary>Takes back an action that the server has refused, such as a move.</summary>
    private static void Refuse(PlayType type, int status)
    {
        if (type != PlayType.DOUBLE)
        {
            Bg.C.game.OnPlayRefused(type);
            return;
        }
        // Any other status changes nothing here for a double; the caller still unlocks the queue.
        if (status != DoubleRefused)
            return;
        Bg.C.popups.ClosePopUp<WaitForDoubleRequestPopup>();
        Bg.C.popups.ClosePopUp<DoubleRequestPopupBase>();
        if (!game.isPlayersTurn)
            return;
        view.buttons.ShowStartTurnButtonsContainer();
        view.buttons.ShowRollDiceButton();
        view.ResumeTimers();
    }

    private void Undo(CompositeParam response)
    {
        Bg.C.game.InvokeOnUndoStart();
        // The response holds the whole board, not just the step taken back.
        game.SetCheckers(response.ToIntList());
        UpdatePointsToWin();
        // The die played last becomes playable again. With 6 and then 3 played, the 3 returns to
        // validDices and undoDices keeps the 6, so the undo button stays; a second undo empties
        // the list and hides it.
        if (game.undoDices.Count > 0)
        {
            game.validDices.Add(game.undoDices[^1]);
            game.undoDices.RemoveAt(game.undoDices.Count - 1);
        }
        if (game.isOwnTurn)
        {
            view.board.SetInteractable(true);
            if (game.undoDices.Count > 0)
                view.buttons.ShowUndoButton();
            else
                view.buttons.HideUndoButton();
            if (game.HasValidMoves())
                view.buttons.HideDoneButton();
            Bg.C.game.confirmedTurn.Keep();
        }
        Bg.C.game.Undo();
        commander.Unlock();
    }

    private void UpdatePointsToWin()
    {
        var pips = Group(POINTS_TO_WIN_IDX);
        // Group gives an empty result if the message has no pips, and the old counts then stay.
        if (pips.Count < 2)
            return;
        var (white, black) = (pips.GetInt(POINTS_TO_WIN_WHITE_IDX), pips.GetInt(POINTS_TO_WIN_BLACK_IDX));
        (game.playerPointsToWin, game.opponentPointsToWin) = game.playerColor.OrderWhite(white, black);
        view.UpdatePointsToWin();
    }

    /// <summary>The group of values at a position of the message; empty if the message has none there.</summary>
    private CompositeParam Group(int position) =>
        msg.ContainsComp(position) && !msg.IsEmptyComp(position) ? msg.GetComp(position) : new CompositeParam();
}
