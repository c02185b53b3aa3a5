namespace Kestrune.Client.Game;

/// <summary>Starts the turns of both sides, and tells listeners when the dice have come to rest.</summary>
public partial class GameController
{
    /// <summary>Whether the player's dice of this turn were thrown without a click, since no double was possible.</summary>
    private bool _hasRolledByItself;

    /// <summary>Called when the server has begun a turn of either side.</summary>
    public void OnStartTurnCommand(StartTurnModel startTurnModel)
    {
        onTurnStart?.Invoke();
        var view = gameView!;
        ReadTurn(startTurnModel);
        view.board.SetInteractable(false);
        view.StartTurn(true, false);
        view.Bearoff();
        if (startTurnModel.hasPossibleMoves && gameModel.isPlayersTurn)
            gameModel.showNoMovesDialogueMe = true;
        else if (startTurnModel.hasPossibleMoves)
            gameModel.showNoMovesDialogueOp = true;
        OnPlayerTurnStartRegardlessOfPossibleMoves();
        if (gameModel.isOpponentsTurn)
            view.SyncView();
        if (!startTurnModel.hasPossibleMoves)
            PassTurn();
        else if (gameModel.isPlayersTurn)
            StartOwnTurn(view);
    }

    public virtual void OnPlayerTurnStartRegardlessOfPossibleMoves()
    {
        gameModel.globalTurnsCount++;
        Bg.Report($"Global turn count{gameModel.globalTurnsCount}");
        if (gameModel.isPlayersTurn)
            gameModel.playerTurnsCount++;
    }

    public virtual void HandlePlayerTurnStartInCashGame()
    {
        if (gameModel.CanDouble())
            ShowButtonsOnStartTurn();
        else
            AutoRollDice();
    }

    public virtual void HandlePlayerTurnStartInTournamentGame()
    {
        if (gameModel.CanDouble())
            ShowButtonsOnStartTurn();
        else if (!gameModel.isWatchGame)
            AutoRollDice();
    }

    /// <summary>Lets the player throw the dice, or double before if that is allowed.</summary>
    public virtual void ShowButtonsOnStartTurn()
    {
        gameView!.buttons.ShowStartTurnButtonsContainer();
        gameView.buttons.ShowRollDiceButton();
    }

    public virtual void AutoRollDice()
    {
        var (view, turn) = (gameView, gameModel.globalTurnsCount);
        Timer.Delay(
            AUTO_ROLL_DELAY,
            () =>
            {
                _hasRolledByItself = true;
                RollDice();
            },
            () => !IsPlayedOn(view) || gameModel.globalTurnsCount != turn || IsDoubleOffered
        );
    }

    /// <summary>Shows the undo button once a die has been played, and the done button once no other die can be.</summary>
    public void ShowTurnButtons(GameView view)
    {
        if (gameModel.undoDices.Count > 0)
            view.buttons.ShowUndoButton();
        if (!gameModel.HasValidMoves())
            view.buttons.ShowDoneButton();
    }

    public virtual void OnDiceShowEnd(bool isPlayerTurn) =>
        RunListeners(
            nameof(OnDiceShowEnd),
            () =>
            {
                if (IsDouble && isPlayerTurn)
                {
                    OnPlayerDouble();
                    onPlayerDouble?.Invoke(gameView!.dice);
                }
                else if (IsDouble)
                {
                    OnOpponentDouble();
                    onOpponentDouble?.Invoke(gameView!.dice);
                }
                onRollAnimationEnd?.Invoke();
                if (isPlayerTurn && _hasRolledByItself)
                    Bg.C.tooltip.ShowTooltip(TooltipId.AUTO_ROLL_TOOLTIP);
                _hasRolledByItself = false;
            }
        );

    public virtual void OnDiceShowEndRollVsRoll(bool isPlayerTurn, int dice1, int dice2) =>
        RunListeners(
            nameof(OnDiceShowEndRollVsRoll),
            () =>
            {
                onRollAnimationEnd?.Invoke();
                onFirstRollAnimationEnd?.Invoke();
            }
        );

    /// <summary>Whether a double of either side waits for its answer, before which nobody can throw.</summary>
    private static bool IsDoubleOffered =>
        Bg.C.popups.IsPopupInQueue<DoubleRequestPopupBase>() || Bg.C.popups.IsPopupInQueue<WaitForDoubleRequestPopup>();

    private bool IsDouble => gameModel.dices.Count > 1 && gameModel.dices[0] == gameModel.dices[1];

    /// <summary>Runs the listeners of the dice and reports their errors, which must not stop the game.</summary>
    private void RunListeners(string handler, Action run)
    {
        try
        {
            run();
        }
        catch (Exception error)
        {
            Bg.ReportError($"{GetType().Name} {handler} excpetion:{error}");
        }
    }

    private void ReadTurn(StartTurnModel turn)
    {
        gameModel.gameId = turn.gameId;
        gameModel.turnColor = turn.currentTurnColor;
        gameModel.SetCheckers(turn.checkers);
        (gameModel.dices, gameModel.validDices, gameModel.undoDices) = ([], [], []);
        gameModel.earlierSteps = [];
        gameModel.SetReserve(turn.remainingGlobalTime);
        gameModel.doubleCubeOwner = turn.doubleSideColor;
        gameModel.mayDouble = true;
        gameModel.turnTimeLeft = -1;
        confirmedTurn.Keep();
    }

    /// <summary>
    /// Handles a turn in which nothing can be moved, and ends it if it is the player's. A notice says so, but only once
    /// for several such turns in a row.
    /// </summary>
    private void PassTurn()
    {
        if (gameModel.isPlayersTurn)
        {
            var isNews = gameModel.showNoMovesDialogueMe;
            gameModel.showNoMovesDialogueMe = false;
            if (isNews)
                ShowNoMoves().LeadsTo(SendEndTurnCommand);
            else
                SendEndTurnCommand();
        }
        else if (gameModel.showNoMovesDialogueOp)
        {
            Bg.Report($"movesPossible: {false} showNoMovesDialogue: {true}");
            gameModel.showNoMovesDialogueOp = false;
            ShowNoMoves();
        }
    }

    private static NoMovesPossiblePopup ShowNoMoves()
    {
        var popup = NoMovesPossiblePopup.Create();
        popup.Show();
        return popup;
    }

    private static void StartTurn(GameView view)
    {
        view.board.StartTurn();
        view.SyncView();
    }

    private void StartOwnTurn(GameView view)
    {
        StartTurn(view);
        if (gameModel.firstTurn)
            RollDice();
        else if (Bg.M.gameCollection.tableType.IsCash())
            HandlePlayerTurnStartInCashGame();
        else
            HandlePlayerTurnStartInTournamentGame();
    }
}
