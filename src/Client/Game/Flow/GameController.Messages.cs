namespace Kestrune.Client.Game;

/// <summary>Sends the server what the player does, each step as a numbered message.</summary>
public partial class GameController
{
    public virtual void RollDice()
    {
        if (gameView is not { } view)
            return;
        view.buttons.HideStartTurnButtonsContainer();
        SendPlayCommand(PlayType.ROLL_DICE);
    }

    public virtual void SendDone()
    {
        if (!CheckUserIsLoggedIn(nameof(SendDone)))
            return;
        SendPlayCommand(PlayType.DONE);
        onTurnEnd?.Invoke();
    }

    public virtual void SendMove(int from, int to) => SendStep(nameof(SendMove), PlayType.MOVE_CHECKER, from, to);

    public virtual void SendExitMove(int to) => SendStep(nameof(SendExitMove), PlayType.ENTER_CHECKER, 0, to);

    public virtual void SendBearoffMove(int from) =>
        SendStep(nameof(SendBearoffMove), PlayType.BEAR_OFF_CHECKER, from, 0);

    /// <summary>Asks the server to take back the last step. The player can't move checkers until the answer comes.</summary>
    public void UndoTurn()
    {
        if (!CheckUserIsLoggedIn(nameof(UndoTurn)))
            return;
        gameView?.board.SetInteractable(false);
        SendPlayCommand(PlayType.UNDO);
    }

    /// <summary>Passes a turn in which nothing can be moved.</summary>
    public void SendEndTurnCommand()
    {
        if (!confirmedTurn.isOpen || gameModel.isOpponentsTurn)
            return;
        if (!Bg.M.player.CheckUserIsLoggedIn(nameof(SendEndTurnCommand)))
            return;
        SendPlayCommand(PlayType.DONE);
        onTurnEnd?.Invoke();
    }

    /// <summary>Shows the board after the last move has been taken back.</summary>
    public virtual void Undo()
    {
        gameView?.UndoTurn();
        onUndoEnd?.Invoke();
    }

    public virtual void AutoMove(int from, int to, Action? callback)
    {
        rules.CommitMove(from, to, true);
        gameView!.AutoMove(from, to, callback);
        if (!gameModel.isWatchGame)
            SendMove(from, to);
    }

    public virtual void AutoExitMove(int to, Action? callback)
    {
        rules.CommitExitMove(to, true);
        gameView!.AutoExitMove(to, callback);
        if (!gameModel.isWatchGame)
            SendExitMove(to);
    }

    public virtual void AutoBearoffMove(int from, Action? callback)
    {
        rules.PrepareValidBearoffMoves(from);
        rules.CommitBearoff(from, true);
        gameView!.AutoBearoffMove(from, callback);
        if (!gameModel.isWatchGame)
            SendBearoffMove(from);
    }

    public virtual void SendPlayCommand(PlayType type, int from = 0, int to = 0)
    {
        if (confirmedTurn.isLeft || gameModel.isWatchGame)
            return;
        object value = type switch
        {
            PlayType.ROLL_DICE => Bg.M.player.diceSkinId,
            PlayType.MOVE_CHECKER => QuillmarMessages.Group(from, to),
            PlayType.ENTER_CHECKER => QuillmarMessages.Group(to),
            PlayType.BEAR_OFF_CHECKER => QuillmarMessages.Group(from),
            _ => "",
        };
        Bg.C.comms.Send(BgMessages.Create<PlayCommand>((int)type, value, ++gameModel.playCommandCount));
    }

    /// <summary>
    /// Called when the server has refused a throw, a move, an undo or the end of a turn. If the player's turn still goes on, the
    /// board returns to the last confirmed position.
    /// </summary>
    public void OnPlayRefused(PlayType type)
    {
        // A player who has just won needn't end the turn any more.
        if (gameEnded || rules.IsBoardEmpty())
            return;
        if (type == PlayType.DOUBLE || gameModel.isWatchGame || !confirmedTurn.Restore() || gameView is not { } view)
            return;
        Bg.ReportError($"The server refused {type}");
        // With an older server, dice that couldn't be played are listed as played after a return into the game, though there is
        // nothing to undo.
        if (type == PlayType.UNDO)
            gameModel.undoDices.Clear();
        view.UndoTurn();
        if (gameModel.dices.Count == 0)
        {
            // Any other refusal is late: it belongs to a turn before this one.
            if (type == PlayType.ROLL_DICE)
                ShowButtonsOnStartTurn();
            return;
        }
        view.board.SetInteractable(gameModel.HasValidMoves());
        view.buttons.HideUndoButton();
        view.buttons.HideDoneButton();
        ShowTurnButtons(view);
    }

    private void SendStep(string name, PlayType type, int from, int to)
    {
        if (!CheckUserIsLoggedIn(name))
            return;
        confirmedTurn.Play();
        SendPlayCommand(type, from, to);
        onStep?.Invoke(from, to);
    }
}
