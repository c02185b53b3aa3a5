namespace Kestrune.Client.Game;

/// <summary>
/// The screen of a game: the board, both players with their clocks, the buttons, the chat and the panels of features.
/// </summary>
public partial class GameView : BgViewBehaviour, ITimerOwner
{
    [FromView]
    private readonly BoardView _boardView = null!;

    [FromView]
    private readonly ButtonsView _buttonsView = null!;

    [FromView]
    private readonly FooterControlsView _footerControlsView = null!;

    [FromView]
    private readonly DiceSelectionPanelView _diceSelectionPanel = null!;

    [FromView]
    private readonly HeaderBar _headerBar = null!;

    [FromView]
    private readonly GameBetAmountView _gameBetAmountView = null!;

    [FromView]
    private readonly FirstTurnLotteryView _firstTurnLottery = null!;

    [FromView]
    private readonly PlayerGameView _playerSidePanel = null!;

    [FromView]
    private readonly PlayerGameView _opponentSidePanel = null!;

    [FromView]
    private readonly PointsToWinView _pointsToWin = null!;

    [FromView]
    private readonly MiniProfileView _miniProfileView = null!;

    [FromView]
    private readonly ChatView _chatView = null!;

    [FromView(Optional = true)]
    private readonly MoveHintsButtonView? _moveHintsButtonView = null;

    [FromView]
    private readonly Node _inGamePanelParentView = null!;

    [FromView]
    private readonly Node _tutorialLayer = null!;

    [FromView]
    private readonly Node _particlesLayer = null!;

    [FromView]
    private readonly Node _lowConnectivityIcon = null!;

    [FromView]
    private readonly TextField _gameId = null!;

    private GameBackgroundView? _backgroundView;
    private QuestModel? _currentQuest;
    private bool _didLevelUp;

    public event Action? onUndoTurn;

    public event Action? onTurnDone;

    public event Action? onGameEnd;

    public BoardView board => _boardView;

    public BarView bar => _boardView.bar;

    public BearingView bearing => _boardView.bearing;

    public DiceView dice => _boardView.dice;

    public MoveHintsView moveHintsView => _boardView.hints;

    /// <summary>The button that shows a suggested move. It is hidden in tournaments and for players of higher levels.</summary>
    public MoveHintsButtonView? moveHintsButton => _moveHintsButtonView;

    public ButtonsView buttons => _buttonsView;

    public FooterControlsView footer => _footerControlsView;

    public HeaderBar headerBar => _headerBar;

    public GameBetAmountView betAmount => _gameBetAmountView;

    public FirstTurnLotteryView firstTurn => _firstTurnLottery;

    public PlayerGameView playerSidePanel => _playerSidePanel;

    public PlayerGameView opponentSidePanel => _opponentSidePanel;

    public MiniProfileView miniProfile => _miniProfileView;

    public ChatView chat => _chatView;

    /// <summary>The node that holds the panels of features during a game.</summary>
    public Node InGamePanelParentView => _inGamePanelParentView;

    public Node tutorialLayer => _tutorialLayer;

    public Node particlesLayer => _particlesLayer;

    /// <summary>The popup with the result of the game, once it has been created.</summary>
    public SummaryPopupBase? summary { get; private set; }

    public QuestModel? currentQuest => _currentQuest;

    private static GameModel game => Bg.M.game;

    public void StartTurn(bool canPlayerRollDice, bool beforeFirstTurn)
    {
        headerBar.ShowTurnIndicator();
        buttons.ShowGreyedButtons(false);
        buttons.HideUndoButton();
        buttons.HideDoneButton();
        if (!game.CanDouble())
        {
            buttons.HideDoubleButton();
            buttons.HideRollDiceButton();
        }
        else if (canPlayerRollDice && !beforeFirstTurn)
        {
            buttons.ShowDoubleButton();
        }
        board.ShowOffer(false);
        board.UpdateDoubleCube();
        if (!beforeFirstTurn)
            StartClock();
    }

    public void ShowDices(bool animate)
    {
        buttons.ShowGreyedButtons(game.isPlayersTurn && game.HasValidMoves());
        if (animate)
        {
            dice.Roll();
            return;
        }
        dice.ShowImmediately();
        if (game.isPlayersTurn && game.HasValidMoves())
            board.SetInteractable(true);
    }

    public void EndTurn()
    {
        headerBar.HideTurnIndicator();
        buttons.ShowGreyedButtons(false);
        buttons.TurnOffTooltips();
        // What the opponent has thrown can be read until the player throws.
        if (game.isPlayersTurn)
            dice.Hide();
        ResetTurnTimers();
        onTurnDone?.Invoke();
    }

    public void UndoTurn()
    {
        dice.Undo();
        board.UndoTurn();
        bar.UndoTurn();
        bearing.UndoTurn();
        Bg.C.hintPoints.RemoveHintPoints();
        onUndoTurn?.Invoke();
    }

    /// <summary>Puts all checkers where the model has them.</summary>
    public void SyncView()
    {
        board.SyncView();
        bar.SyncView();
        bearing.SyncView();
    }

    public void Bearoff() => bearing.Refresh();

    public void OpponentMove(int from, int to, Action? callback) => board.OpponentCheckerMove(from, to, callback);

    public void OpponentExitMove(int to, Action? callback) => board.OpponentExitMove(to, callback);

    public void AutoMove(int from, int to, Action? callback) => board.PlayerAutoMove(from, to, callback);

    public void AutoExitMove(int to, Action? callback) => board.PlayerAutoExitMove(to, callback);

    public void AutoBearoffMove(int from, Action? callback) => board.PlayerAutoBearoffMove(from, callback);

    public void UpdatePointsToWin()
    {
        board.UpdatePointsToWin();
        _pointsToWin.UpdatePoints();
    }

    public void ResetViewsAtEndGame()
    {
        headerBar.HideTurnIndicator();
        buttons.ShowGreyedButtons(false);
        // Whoever closes the result of a game in a match sees its board until the next game begins.
        buttons.HideUndoButton();
        buttons.HideDoneButton();
        board.SetInteractable(false);
        ResetTurnTimers();
        ClearBoard();
    }

    /// <summary>Shows the result of the game; a new level is celebrated first.</summary>
    public void ShowEndGame()
    {
        ResetViewsAtEndGame();
        CelebrateLevel();
        summary = SummaryPopupBase.Create(game.winner == game.playerColor, currentQuest);
        var id = game.gameId;
        summary.onSeen += () => EndGameCommand.Confirm(id);
        Bg.C.popups.AddPopUp(summary, true);
        onGameEnd?.Invoke();
    }

    /// <summary>Celebrates the level that the player has reached in this game, if there is one.</summary>
    /// <param name="seconds">How long the celebration stays; 0 until the player closes it.</param>
    public void CelebrateLevel(float seconds = 0)
    {
        if (!_didLevelUp)
            return;
        _didLevelUp = false;
        var popup = LevelUpLobbyPopup.Create();
        popup.SetDuration(seconds);
        Bg.C.popups.AddPopUp(popup, true);
    }

    public void TutorialLockAllTriangles() => Lock(board.LockAllTriangles);

    public void TutorialLock(int exceptFrom, int exceptTo, int lockClickId) =>
        Lock(() => board.LockTriangles(exceptFrom, exceptTo, lockClickId));

    public void TutorialLockAllTriangleExcept(int triangle) => Lock(() => board.LockAllTriangleExcept(triangle));

    public void TutorialUnlock()
    {
        board.UnlockTriangles();
        game.hideUndoButtonInFtue = false;
    }

    /// <summary>Finds the quest for which the game counts.</summary>
    public void UpdateDiceQuestView() => Bg.C.quest.HasRunningGameQuest(out _currentQuest);

    /// <summary>
    /// Called when the player presses the back key: leaves the game, after a question if the player is still playing it.
    /// </summary>
    public override void OnBackButtonClick() => footer.LeaveGame();

    protected override void Init()
    {
        base.Init();
        _playerSidePanel.SetModel(game.isWatchGame ? Bg.M.leftWatch : Bg.M.player);
        _opponentSidePanel.SetModel(Bg.M.opponent);
        ListenForQa();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        Bg.ReportEvent(BgTrackedEvent.ShowGame);
        UpdateDiceQuestView();
        SetBackgroundView();
        Bg.V.onViewPortChange += SetBackgroundView;
        ShowConnection();
        listeners.Add(Bg.M.comms, nameof(CommsModel.onConnectionLevelChanged), ShowConnection);
        var hasHints = !Bg.M.gameCollection.tableType.IsTournament() && Bg.M.player.level < Bg.M.lobby.MaxHintsLevel;
        moveHintsView.Node.Active = hasHints;
        if (_moveHintsButtonView != null)
            _moveHintsButtonView.Node.Active = hasHints;
        listeners.Add(Bg.M.levelUp, nameof(LevelUpModel.onLevelUp), () => _didLevelUp = true);
        listeners.Add<bool>(game, nameof(GameModel.onTurnTimeFinished), StartGlobalTimer);
        _gameId.SetTextMapping("game number", game.gameId);
        UpdatePointsToWin();
        listeners.Add<BgPopupBase>(Bg.C.popups, nameof(BgPopupManager.onPopupAdded), _ => ShowBlockedTools());
        listeners.Add<BgPopupBase>(Bg.C.popups, nameof(BgPopupManager.onPopupRemoved), _ => ShowBlockedTools());
        Bg.C.playWithFriends.ShowInvitationOfSearch(this);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Bg.V.onViewPortChange -= SetBackgroundView;
        _backgroundView?.Node.Destroy();
        _backgroundView = null;
        AppTools.KeepScreenOn(false);
    }

    /// <summary>Closes what the player has opened over the board, such as the chat or the row of dice.</summary>
    private void ClearBoard()
    {
        foreach (var view in Node.FindAll<ILaidOver>())
            view.CloseIfOpen();
    }

    private void SetBackgroundView()
    {
        _backgroundView?.Node.Destroy();
        _backgroundView = GameBackgroundView.Create();
    }

    private static void Lock(Action how)
    {
        how();
        game.hideUndoButtonInFtue = true;
    }

    /// <summary>
    /// Shows the buttons beside the board as disabled while a popup blocks them but leaves the board bright, as a double does.
    /// </summary>
    private void ShowBlockedTools()
    {
        var isBlocked = Bg.C.popups.activePopup is { catchesPointer: true, showModalBackground: false };
        foreach (var tools in new[] { footer.Node, _diceSelectionPanel.Node })
            tools.GetOrAdd<ControlGroup>().Interactable = !isBlocked;
    }

    private void ShowConnection() => _lowConnectivityIcon.Active = Bg.M.comms.isSlowConnection;
}
