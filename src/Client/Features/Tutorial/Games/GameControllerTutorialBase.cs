namespace Kestrune.Client.Features.Tutorial;

/// <summary>
/// Base of the tutorial's games. A script is told of every step, explains what there is to learn, and locks the rest of the
/// board.
/// </summary>
public abstract class GameControllerTutorialBase : GameController
{
    /// <summary>
    /// The number of turns at the beginning, counted for both players, in which there are no hints and no notice that the player
    /// begins. Some lessons have their own rule for hints.
    /// </summary>
    private const int FirstTurns = 2;

    /// <summary>
    /// The script that explains the game; null if the server has named an unknown lesson, so that nothing is explained.
    /// </summary>
    public SchoolingTooltipGameControllerBase? tooltipsController { get; protected init; }

    /// <summary>Whether there are explanations before the dice decide who begins.</summary>
    protected bool _stopFirstRoll { get; init; }

    protected bool _isFirstGame { get; init; }

    protected static SchoolingController Schooling => Bg.C.schooling;

    public override bool IsTutorial() => true;

    public override void DestroyController()
    {
        base.DestroyController();
        tooltipsController?.DestroyController();
    }

    public override void StartGame(bool isReconnect, bool canPlayerRollDice, bool beforeFirstTurn)
    {
        Bg.Report(
            $"{GetType().Name} {nameof(StartGame)} ,isReconnect:{isReconnect},canPlayerRollDice:{canPlayerRollDice},beforeFirstTurn{beforeFirstTurn}"
        );
        base.StartGame(isReconnect, canPlayerRollDice, beforeFirstTurn);
        ShowTable();
        if (isReconnect || !_stopFirstRoll)
            tooltipsController?.Start(isReconnect);
    }

    public override void OnBeginFirstRoll()
    {
        if (!_stopFirstRoll || tooltipsController == null)
        {
            base.OnBeginFirstRoll();
            return;
        }
        gameView!.firstTurn.SetStartTurnCompleteCallback(() => gameView?.footer.SetResignInteractable(true));
        tooltipsController.Start(false);
        // Nothing is thrown while the player reads, who may well want to leave.
        gameView.footer.SetResignInteractable(true);
        // The messages of the first turn have to be handled while the player reads.
        Bg.C.commander.Unlock();
    }

    /// <summary>Shows the button that rolls the dice, also when no double can be offered.</summary>
    public override void HandlePlayerTurnStartInCashGame()
    {
        Bg.Report($"{GetType().Name} {nameof(HandlePlayerTurnStartInCashGame)} ");
        ShowButtonsOnStartTurn();
    }

    public override void ShowButtonsOnStartTurn()
    {
        base.ShowButtonsOnStartTurn();
        tooltipsController?.OnStartTurn();
    }

    public override bool CanShowStartTurnPopup() => !gameModel.isPlayersTurn || gameModel.globalTurnsCount > FirstTurns;

    public override bool CanShowHint() => gameModel.isPlayersTurn && gameModel.globalTurnsCount > FirstTurns;

    public override void SendPlayCommand(PlayType type, int from = 0, int to = 0)
    {
        base.SendPlayCommand(type, from, to);
        if (_isFirstGame && type is PlayType.MOVE_CHECKER or PlayType.ENTER_CHECKER or PlayType.BEAR_OFF_CHECKER)
            Schooling.ReportEventMoveChecker();
    }

    public override void SendDone()
    {
        base.SendDone();
        if (_isFirstGame && Bg.M.player.userLogedIn)
            Schooling.ReportEventDoneClick();
    }

    public override void Undo()
    {
        base.Undo();
        tooltipsController?.OnUndo();
    }

    public override void OnFirstRollComplete() => OnRollDiceCompleteWithValidDices();

    public override void OnRollDiceCompleteWithValidDices() =>
        Notify(nameof(OnRollDiceCompleteWithValidDices), script => script.OnRollDiceCompleteWithValidDices());

    public override void OnPlayCommandPlayerMoveChecker() =>
        Notify(nameof(OnPlayCommandPlayerMoveChecker), script => script.OnMoveChceker());

    public override void OnPlayCommandPlayerEnterChecker() =>
        Notify(nameof(OnPlayCommandPlayerEnterChecker), script => script.OnEnterChecker());

    public override void OnPlayCommandPlayerBearOffChecker() =>
        Notify(nameof(OnPlayCommandPlayerBearOffChecker), script => script.OnBearOffChecker());

    public override void OnDoubleTapComplete() =>
        Notify(nameof(OnDoubleTapComplete), script => script.OnDoubleTapComplete());

    public override void OnPlayCommandDone() => Notify(nameof(OnPlayCommandDone), script => script.OnDone());

    /// <summary>Shows a popup of the tutorial in place of the usual end of a game.</summary>
    /// <param name="create">Creates the popup, for a win (true) or a loss (false).</param>
    protected void EndWith(Func<bool, BgPopupBase> create)
    {
        AppTools.KeepScreenOn(false);
        Bg.C.commander.Unlock();
        if (gameView is not { } view || !gameModel.showEndGame)
        {
            gameModel.showEndGame = false;
            return;
        }
        tooltipsController?.ClearAllTooltips();
        Bg.C.popups.AddPopUp(create(gameModel.winner == gameModel.playerColor), true);
        gameModel.showEndGame = false;
        Bg.M.lobby.gameInProcces = false;
        view.ResetViewsAtEndGame();
        OnTournamentGameOver();
    }

    protected void ClearTooltipsAtEnd()
    {
        if (gameView != null && gameModel.showEndGame)
            tooltipsController?.ClearAllTooltips();
    }

    /// <summary>
    /// Shows the checkers that have been borne off already, and the stake if there is one, and hides the cube.
    /// </summary>
    private void ShowTable()
    {
        if (gameView is not { } view)
            return;
        view.Bearoff();
        view.betAmount.Node.Active = CanShowGameBetView() && gameModel.gameBet > 0;
        view.board.Node.Find<DoubleCube>(includeInactive: true)!.Node.Active = false;
    }

    private void Notify(string news, Action<SchoolingTooltipGameControllerBase> notify)
    {
        Bg.Report($"{GetType().Name} {news} ");
        if (tooltipsController != null)
            notify(tooltipsController);
    }
}
