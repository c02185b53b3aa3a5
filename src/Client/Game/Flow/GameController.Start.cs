namespace Kestrune.Client.Game;

/// <summary>Starts a game when an opponent is found or the player comes back into one, and ends it.</summary>
public partial class GameController
{
    private const float DelayOfFirstRoll = 1;
    private const double ShortAbsence = 5;

    /// <summary>The seconds for which the player and a new opponent are shown before the dice decide who starts.</summary>
    public virtual float DelayOfNewPair => Bg.C.schooling.goesStraightToGame ? 3 : 5;

    /// <summary>
    /// Begins a new game once its screen is shown. After a pause, which is shorter in rematches and tournaments, the dice decide
    /// who starts.
    /// </summary>
    public void GameDelay()
    {
        StartGame(false, true, false);
        Bg.Report("start game");
        Bg.C.popups.Find<FindGamePopup>()?.OnGameFound();
        News.Found.Raise();
        var collection = Bg.M.gameCollection;
        if (collection.firstGameId != 0 || !collection.tableType.IsCash())
        {
            OnGameDelayFinish();
            return;
        }
        var view = gameView;
        Timer.Delay(DelayOfNewPair, OnGameDelayFinish, () => !IsPlayedOn(view));
    }

    public void OnGameDelayFinish()
    {
        Bg.Report("onGameDelayFinish");
        var findGame = Bg.C.popups.Find<FindGamePopup>();
        if (gameModel.showFirstRoll && gameView is { firstTurn.isDisplayed: true } view)
            ThrowForStart(view, findGame);
        else if (gameModel.showFirstRoll)
            Bg.C.commander.Unlock();
        if (findGame != null)
            Bg.C.popups.ClosePopUp(findGame);
    }

    public virtual void OnBeginFirstRoll() => gameView?.firstTurn.StartRoll();

    /// <param name="isReconnect">Whether a running game is taken up again, or watched.</param>
    /// <param name="canPlayerRollDice">False when nothing can be played, so that the turn only has to be ended.</param>
    /// <param name="beforeFirstTurn">
    /// Whether a running game still waits for the throw that decides who starts; false for a new game.
    /// </param>
    public virtual void StartGame(bool isReconnect, bool canPlayerRollDice, bool beforeFirstTurn)
    {
        if (gameView is not { } view)
        {
            Bg.ReportError("No game view but start game was called.. is this possible?");
            return;
        }
        AppTools.KeepScreenOn(true);
        // Music that has played on isn't interrupted.
        Bg.C.sound.curentBackgroundMusic = "INGAME_BG_MUSIC";
        Bg.C.sound.PlayBackgroundSound();
        view.board.SetInteractable(false);
        view.betAmount.SetBetValue(GameBetAmountView.CurrentStake);
        view.buttons.HideRollDiceButton();
        view.buttons.HideDoubleButton();
        view.UpdatePointsToWin();
        if (isReconnect)
            TakeUp(view, canPlayerRollDice, beforeFirstTurn);
        TryInitializeTriangleText();
    }

    public virtual void EndGame()
    {
        AppTools.KeepScreenOn(false);
        if (Bg.M.lobby.inMaintenance)
        {
            Bg.C.comms.ShutDown(CommsController.TerminationReason.Maintenance);
            return;
        }
        if (gameView is not { } view)
        {
            // The player is back in the lobby already, where no summary will unlock the waiting messages.
            gameModel.showEndGame = false;
            Bg.C.commander.Unlock();
            return;
        }
        if (!gameModel.showEndGame)
            return;
        gameModel.showEndGame = false;
        // Whoever was away reads the result first, and is asked in the lobby, unless the question was answered already.
        if (!wasLeft && Bg.C.lavaQuest.TryShowLavaLosePopup(ShowEnd))
            view.ResetViewsAtEndGame();
        else
            view.ShowEndGame();
        _gameEnded = true;
        gameModel.onGameEnd.SafeInvoke();

        // The player may have left the game meanwhile. A login that has closed the question leads to the result itself.
        void ShowEnd()
        {
            if (IsPlayedOn(view) && !Bg.M.lobby.inReconnectMode)
                view.ShowEndGame();
        }
    }

    /// <summary>Ends a game of a tournament or a lesson, whose result the caller shows.</summary>
    public void OnTournamentGameOver()
    {
        AppTools.KeepScreenOn(false);
        _gameEnded = true;
        gameModel.onGameEnd.SafeInvoke();
    }

    /// <summary>
    /// Throws the dice that decide who starts, as soon as the search popup has closed. Meanwhile, the player can't resign.
    /// </summary>
    private void ThrowForStart(GameView view, FindGamePopup? findGame)
    {
        view.footer.SetResignInteractable(false);
        view.firstTurn.SetStartTurnCompleteCallback(() =>
        {
            if (IsPlayedOn(view))
                OnStartSettled(view);
        });
        if (findGame != null)
            findGame.OnClosed(Begin);
        else
            Timer.Delay(DelayOfFirstRoll, Begin);

        void Begin()
        {
            if (IsPlayedOn(view))
                OnBeginFirstRoll();
        }
    }

    private void OnStartSettled(GameView view)
    {
        view.footer.SetResignInteractable(true);
        if (gameModel.IsForFun() || gameModel.isForStakeAlone)
            Bg.C.popups.AddPopUp(PlayForFunPopup.Create(hasStake: !gameModel.IsForFun()), fifo: true);
        Bg.C.commander.Unlock();
    }

    /// <summary>
    /// Whether this controller and the given screen are still in use. They aren't once the player has come back into
    /// the game or plays another one.
    /// </summary>
    private bool IsPlayedOn(GameView? view) => Bg.C.game == this && gameView == view;

    /// <summary>
    /// Asks the server for the whole running game after the player was away from the program for some seconds, since the game
    /// went on meanwhile.
    /// </summary>
    public void OnBackFromBackground(TimeSpan away)
    {
        if (away.TotalSeconds < ShortAbsence || gameEnded || gameModel.isWatchGame || !Bg.V.HasGame())
            return;
        // The notice after which the result is shown may still wait in the queue.
        if (gameModel.showEndGame)
            return;
        if (!Bg.M.player.userLogedIn || !Bg.C.comms.isConnected)
            return;
        gameView!.LeaveToServer();
        // The answer would otherwise wait for what was being shown, such as the opening throws.
        Bg.C.popups.ClearFromQueuePopupsOfGroup(BgPopupGroup.Game);
        Bg.C.commander.Unlock();
        ReconnectGameCommand.Ask(gameModel.gameId);
    }

    private void TakeUp(GameView view, bool canPlayerRollDice, bool beforeFirstTurn)
    {
        view.ResetTurnTimers();
        view.StartTurn(canPlayerRollDice, beforeFirstTurn);
        view.Bearoff();
        view.bar.SyncView();
        view.dice.SetDiceSkinId(gameModel.reconnectLastTurnDiceSkinId);
        if (gameModel.isPlayersTurn)
            TakeUpOwnTurn(view, canPlayerRollDice, beforeFirstTurn);
        else if (gameModel.dices.Count > 0)
            view.ShowDices(false);
    }

    private void TakeUpOwnTurn(GameView view, bool canPlayerRollDice, bool beforeFirstTurn)
    {
        StartTurn(view);
        confirmedTurn.Keep();
        if (beforeFirstTurn)
            return;
        if (gameModel.dices.Count == 0)
        {
            if (canPlayerRollDice)
                RollOrDecide();
            return;
        }
        ShowTurnButtons(view);
        view.ShowDices(false);
    }

    private void RollOrDecide()
    {
        // The first turn is played with the dice that decided who starts, so nobody can double before it.
        var isOpening = gameModel.globalTurnsCount == 1;
        var isBeginner = Bg.M.player.numGames < 2;
        var isCubeFree = gameModel.doubleCubeOwner != gameModel.opponentColor;
        if (!isOpening && (isBeginner || isCubeFree))
            ShowButtonsOnStartTurn();
        else
            AutoRollDice();
    }
}
