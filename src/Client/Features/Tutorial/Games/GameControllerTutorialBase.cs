namespace Kestrune.Client.Features.Tutorial;

/// <summary>
/// A lesson: an ordinary game at the teacher's table, of whose every step a script is told. The script shows what there is to
/// learn, and locks the board but for that.
/// </summary>
public abstract class GameControllerTutorialBase : GameController
{
    /// <summary>Until so many turns have been played, nobody needs to be told whose turn it is.</summary>
    private const int FirstTurns = 2;

    /// <summary>None when the server's data fit no lesson; then it is a game like any other.</summary>
    public SchoolingTooltipGameControllerBase? tooltipsController { get; protected init; }

    /// <summary>Explanations come before the dice that decide who starts.</summary>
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
        if (isReconnect)
        {
            tooltipsController?.Start(true);
            Bg.C.sound.curentBackgroundMusic = "INGAME_BG_MUSIC";
            Bg.C.sound.PlayBackgroundSound();
        }
        else if (!_stopFirstRoll)
            tooltipsController?.Start(false);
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
        // The first turn begins behind the explanations.
        Bg.C.commander.Unlock();
    }

    /// <summary>There is no cube, but whoever learns throws his dice himself.</summary>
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
        Tell(nameof(OnRollDiceCompleteWithValidDices), script => script.OnRollDiceCompleteWithValidDices());

    public override void OnPlayCommandPlayerMoveChecker() =>
        Tell(nameof(OnPlayCommandPlayerMoveChecker), script => script.OnMoveChceker());

    public override void OnPlayCommandPlayerEnterChecker() =>
        Tell(nameof(OnPlayCommandPlayerEnterChecker), script => script.OnEnterChecker());

    public override void OnDoubleTapComplete() =>
        Tell(nameof(OnDoubleTapComplete), script => script.OnDoubleTapComplete());

    public override void OnPlayCommandDone() => Tell(nameof(OnPlayCommandDone), script => script.OnDone());

    /// <summary>Shows a popup of the tutorial in place of the usual end of a game.</summary>
    /// <param name="create">Makes it for a win or a loss.</param>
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

    /// <summary>The checkers as they lie, of which some may be off already; and neither a stake nor a cube.</summary>
    private void ShowTable()
    {
        if (gameView is not { } view)
            return;
        view.Bearoff();
        view.betAmount.Node.Active = CanShowGameBetView() && gameModel.gameBet > 0;
        view.board.Node.Find<DoubleCube>(includeInactive: true)!.Node.Active = false;
    }

    private void Tell(string news, Action<SchoolingTooltipGameControllerBase> tell)
    {
        Bg.Report($"{GetType().Name} {news} ");
        if (tooltipsController != null)
            tell(tooltipsController);
    }
}
