namespace Kestrune.Client.Game;

/// <summary>Shows the dice of a turn, and plays the moves to which they force the player.</summary>
public partial class PlayCommand
{
    private const float AutoMoveDelay = 0.3f;
    private const float NoMovesDelay = 1;

    private List<List<int>>? autoMoveArray;

    /// <summary>
    /// Whether the player can play now. False after a lost connection, until the server has sent the game anew.
    /// </summary>
    private static bool IsOwnTurnOpen => game.isOwnTurn && Bg.C.game.confirmedTurn.isOpen;

    /// <summary>Whether the player has no choice, so that the moves play themselves.</summary>
    private bool PlaysItself => Group(RESPONSE_SINGLE_MOVE_IDX).Count > 0 && Bg.C.game.CanSendAutoDoneAfterAutoMoves();

    private static bool HasDiceLeft => game.undoDices.Count < (game.dices[0] == game.dices[1] ? 4 : 2);

    private void Roll(CompositeParam response)
    {
        // They are still there when a cheat has thrown the dice.
        if (game.isPlayersTurn)
            view.buttons.HideStartTurnButtonsContainer();
        game.dices = response.ToIntList();
        game.validDices = Group(RESPONSE_DICE_MOVES_IDX).ToIntList();
        game.undoDices = [];
        if (!msg.IsEmpty(RESPONSE_ROLL_DICE_SKIN_IDX))
            view.dice.SetDiceSkinId(msg.GetInt(RESPONSE_ROLL_DICE_SKIN_IDX));
        game.moveHints = PlaysItself ? null : ReadHints();
        Bg.C.game.confirmedTurn.Keep();
        if (game.HasValidMoves() && game.firstTurn)
            ShowFirstRoll();
        else if (game.HasValidMoves())
            view.ShowDices(true);
        else
            ShowUselessRoll();
    }

    private List<List<int>>? ReadHints()
    {
        try
        {
            var hints = Group(RESPONSE_HINT_MOVE_IDX);
            return hints.Count > 0 ? hints.ToIntMatrix() : null;
        }
        catch (Exception error)
        {
            Bg.Report($"Hint Move process Error:{error}");
            return null;
        }
    }

    /// <summary>Shows the first turn's dice without a throw, since they have been thrown already to find out who starts.</summary>
    private static void ShowFirstRoll()
    {
        game.firstTurn = false;
        if (game.isPlayersTurn)
            game.dices = [.. game.dices.Skip(1), game.dices[0]];
        view.ShowDices(false);
        view.moveHintsButton?.OnTurnStart();
        view.firstTurn.Node.Active = false;
        Bg.C.game.OnFirstRollComplete();
        commander.Unlock();
    }

    private static void ShowUselessRoll()
    {
        game.firstTurn = false;
        view.ShowDices(true);
        var popup = NoMovesPossiblePopup.Create();
        popup.SetShowDelay(NoMovesDelay);
        if (game.isPlayersTurn)
            popup.LeadsTo(TellDone);
        popup.Show();
        view.buttons.HideUndoButton();
        view.buttons.HideDoneButton();
        view.buttons.HideDoubleButton();
        view.buttons.HideRollDiceButton();
    }

    private void RollDiceComplete()
    {
        if (IsOwnTurnOpen)
        {
            if (PlaysItself)
            {
                autoMoveArray = Group(RESPONSE_SINGLE_MOVE_IDX).ToIntMatrix();
                PlayAutoMoves();
                return;
            }
            view.board.SetInteractable(game.HasValidMoves());
            if (game.HasValidMoves())
                Bg.C.game.OnRollDiceCompleteWithValidDices();
        }
        commander.Unlock();
    }

    private void PlayAutoMoves() => Timer.Delay(AutoMoveDelay, GameController.InThisGame(PlayNext));

    private void PlayNext()
    {
        if (!IsOwnTurnOpen)
            autoMoveArray = null;
        if (autoMoveArray is not [var move, ..])
        {
            autoMoveArray = null;
            EndForcedTurn();
            return;
        }
        autoMoveArray.RemoveAt(0);
        switch ((PlayType)move[0])
        {
            case PlayType.MOVE_CHECKER:
                Bg.C.game.AutoMove(move[1], move[2], GameController.InThisGame(PlayAutoMoves));
                break;
            case PlayType.ENTER_CHECKER:
                Bg.C.game.AutoExitMove(move[1], GameController.InThisGame(PlayAutoMoves));
                break;
            case PlayType.BEAR_OFF_CHECKER:
                Bg.C.game.AutoBearoffMove(move[1], GameController.InThisGame(PlayAutoMoves));
                break;
            default:
                Bg.ReportError($"There is no forced move of the kind {move[0]}");
                autoMoveArray = null;
                commander.Unlock();
                break;
        }
    }

    /// <summary>Ends a turn that has played itself. If only some of its dice could be played, a notice says so first.</summary>
    private static void EndForcedTurn()
    {
        if (IsOwnTurnOpen && HasDiceLeft && !Bg.C.rules.IsBoardEmpty())
        {
            var popup = NoMovesPossiblePopup.Create(isForRest: true);
            popup.LeadsTo(TellDone);
            popup.Show();
        }
        else
            TellDone();
        commander.Unlock();
    }

    private static void TellDone()
    {
        if (IsOwnTurnOpen)
            Bg.C.game.SendDone();
    }
}
