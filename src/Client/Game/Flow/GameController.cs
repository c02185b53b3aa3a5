namespace Kestrune.Client.Game;

/// <summary>
/// The flow of a game, turn by turn: answers the server's messages, drives the screen and sends what the player does. Each game
/// that the player plays has its own controller; variants and lessons override what differs.
/// </summary>
public partial class GameController
{
    public const int IN_GAME_EVENT_NONE = 0;
    public const int IN_GAME_EVENT_HIT_OPPONENT = 1;
    public const int IN_GAME_EVENT_ROLL_DOUBLE = 2;
    public const int IN_GAME_EVENT_ROLL_DICE_LUCKY = 3;
    public const int IN_GAME_EVENT_SUM_DICE = 4;
    public const int IN_GAME_EVENT_LAND_ON_SPOT = 5;
    public const int IN_GAME_EVENT_EARN_COINS = 6;
    public const int IN_GAME_EVENT_WIN_GAMES = 7;
    public const int IN_GAME_EVENT_LAND_ON_SPOT_SNL = 8;
    public const int IN_GAME_EVENT_MOVE_CHECKER = 16;
    public const string SAVE_KEY_TRIANGLE_DEBUG_TEXT = "triangle debug text";

    /// <summary>Seconds before the dice are thrown for a player who has nothing to decide.</summary>
    public const float AUTO_ROLL_DELAY = 0.2f;

    /// <summary>The token of the login in which the game has begun, or in which the player has last come back into it.</summary>
    private readonly string _login = Bg.M.player.token;

    private GameViewLoader? _viewLoader;
    private bool _gameEnded;

    /// <summary>
    /// Raised when a new controller has taken over, for a new game or for one that the player has come back into.
    /// </summary>
    public static event Action OnGameControllerChange
    {
        add => News.ControllerChange.Add(value);
        remove => News.ControllerChange.Remove(value);
    }

    /// <summary>Raised when a new game is about to start.</summary>
    public static event Action OnGameFound
    {
        add => News.Found.Add(value);
        remove => News.Found.Remove(value);
    }

    /// <summary>Raised when the player has told the server that their turn is over.</summary>
    public event Action? onTurnEnd;

    public event Action? onTurnStart;

    public event Action<DiceView>? onPlayerDouble;

    public event Action<DiceView>? onOpponentDouble;

    /// <summary>Raised when the dice have come to rest.</summary>
    public event Action? onRollAnimationEnd;

    public event Action? onFirstRollAnimationEnd;

    /// <summary>
    /// Raised when the player has moved a checker, with the point that it left (0 for the bar) and the one that it reached (0
    /// when borne off).
    /// </summary>
    public event Action<int, int>? onStep;

    /// <summary>Raised when a checker has been put on a point, also when the player puts it back where it was lifted.</summary>
    public event Action<BoardTriangle>? onTriangleReached;

    /// <summary>
    /// Raised when checkers have left a point: also when the player lifts one, or the board returns to an earlier
    /// position.
    /// </summary>
    public event Action<BoardTriangle>? onTriangleLeft;

    /// <summary>
    /// Raised when the server has taken back the last move of the side whose turn it is, just before the board shows it.
    /// </summary>
    public event Action? onUndoStart;

    public event Action? onUndoEnd;

    public GameModel gameModel => Bg.M.game;

    public GameView? gameView => Bg.V.game;

    public RulesValidator rules => Bg.C.rules;

    /// <summary>Whether this game has ended on the player's screen.</summary>
    public bool gameEnded => _gameEnded;

    /// <summary>
    /// Whether the player has logged in again since the game began or was taken up, or was away at its end. There can't be a
    /// rematch then.
    /// </summary>
    public bool wasLeft
    {
        get => field || _login != Bg.M.player.token;
        set;
    }

    public GameViewLoader loader => _viewLoader ??= new GameViewLoader();

    /// <summary>The position of this turn on which client and server agree.</summary>
    public ConfirmedTurn confirmedTurn { get; } = new();

    /// <summary>Whether a throw with a sum of seven brings another turn in this game, if it can be played.</summary>
    public virtual bool IsLuckySeven => false;

    private static GameNews News => Scene.Current.Single(() => new GameNews());

    /// <summary>Creates the controller for the rules of a game.</summary>
    public static GameController GetController(string? variantStr, GameTutorialModel? tutorialModel) =>
        GameVariantHelper.GetVariant(variantStr, tutorialModel) switch
        {
            GameVariantHelper.variant.wild or GameVariantHelper.variant.wilder => new GameControllerWild(),
            GameVariantHelper.variant.luckySeven => new GameControllerLuckySeven(),
            GameVariantHelper.variant.tutorialOnboarding => new GameControllerSchoolingBase(),
            GameVariantHelper.variant.tutorialAlternative => new GameControllerTutorialAlternative(),
            GameVariantHelper.variant.tutorialNewAlternative => new GameControllerTutorialNewAlternative(),
            _ => new GameController(),
        };

    /// <summary>Raises <see cref="OnGameControllerChange"/>, since there is another controller now.</summary>
    public static void TellControllerChange() => News.ControllerChange.Raise();

    /// <summary>
    /// Wraps an action that runs later, so that it does nothing if another controller has taken over meanwhile.
    /// </summary>
    public static Action InThisGame(Action then)
    {
        var present = Bg.C.game;
        return () =>
        {
            if (Bg.C.game == present)
                then();
        };
    }

    /// <summary>Called before another controller takes over, for a new game or when the player comes back into one.</summary>
    public virtual void DestroyController() { }

    public virtual bool CanSendAutoDoneAfterAutoMoves() => true;

    public virtual bool CanShowStartTurnPopup() => true;

    public virtual bool CanShowGameBetView() => true;

    public virtual bool CanShowDoubleCubeToolTip() => true;

    public virtual bool CanReplaceDiceSkin() => true;

    public virtual bool CanOpenPlayerProfile() => true;

    public virtual bool CanUseChat() => true;

    public virtual bool CanShowPlayerGameView() => true;

    public virtual bool CanShowBalanceContainerInFindGamePopup() => true;

    public virtual bool CanShowHint() => !gameModel.isOpponentsTurn;

    public virtual bool IsTutorial() => false;

    public virtual void OnPlayerDouble() { }

    public virtual void OnOpponentDouble() { }

    public virtual void OnDoubleTapComplete() { }

    /// <summary>Called when the dice of the game's first turn lie on the board and can be played.</summary>
    public virtual void OnFirstRollComplete() { }

    public virtual void OnRollDiceCompleteWithValidDices() { }

    public virtual void OnPlayCommandDone() { }

    public virtual void OnPlayCommandPlayerEnterChecker() { }

    public virtual void OnPlayCommandPlayerMoveChecker() { }

    public virtual void OnPlayCommandPlayerBearOffChecker() { }

    /// <summary>Shows the points' numbers if a developer has switched them on.</summary>
    public virtual void TryInitializeTriangleText()
    {
        if (Bg.M.localData.LoadBool(SAVE_KEY_TRIANGLE_DEBUG_TEXT, false))
            SetTriangleDebugText(true);
    }

    public virtual void SetTriangleDebugText(bool isActive)
    {
        Bg.M.localData.SaveBool(SAVE_KEY_TRIANGLE_DEBUG_TEXT, isActive);
        foreach (var triangle in gameView?.board.GetTriangles() ?? [])
            triangle.SetTriangleDebugText(isActive);
    }

    public void InvokeOnReachedTriangleEvent(BoardTriangle triangle) => onTriangleReached?.Invoke(triangle);

    public void InvokeOnLeftTriangleEvent(BoardTriangle triangle) => onTriangleLeft?.Invoke(triangle);

    public void InvokeOnUndoStart() => onUndoStart?.Invoke();

    /// <summary>The popup with the result of the game; null if it isn't shown.</summary>
    public SummaryPopupBase? GetSummary() => IsSummaryDisplayed() ? gameView!.summary : null;

    public bool IsSummaryDisplayed() => gameView?.summary is { isDisplayed: true };

    /// <summary>Opens the search for an opponent at a table.</summary>
    public void ShowFindGamePopup(int tableId, bool showCloseBtn, OpenTableRequestOrigin origin)
    {
        Bg.Report($"ShowFindGamePopup ,origin:{origin}");
        var popup = FindGamePopup.Create(tableId, showCloseBtn, null, origin == OpenTableRequestOrigin.Schooling);
        Bg.C.popups.ShowPopup(popup, true, false);
    }

    /// <param name="quitType">0 gives up this game, 1 the whole match.</param>
    /// <param name="gameType">The kind of the table, which the server doesn't need.</param>
    /// <param name="height">
    /// The kind of loss for which the player was told the cost: "R" single, "G" gammon or "B" backgammon. If only this game is
    /// given up and the kind has changed, the server sends the new cost and the game goes on. Empty when the player wasn't told.
    /// </param>
    public void QuitGame(int quitType, TableGameType? gameType, string height = "")
    {
        if (CheckUserIsLoggedIn(nameof(QuitGame)))
            Bg.C.comms.Send(BgMessages.Create<QuitGameCommand>(quitType, gameType?.name ?? "", height));
    }

    protected bool CheckUserIsLoggedIn(string command) =>
        Bg.M.player.CheckUserIsLoggedIn($"{GetType().Name} {command}");

    /// <summary>The static events, which outlast the controllers of single games.</summary>
    private sealed class GameNews
    {
        public Signal ControllerChange { get; } = new();

        public Signal Found { get; } = new();
    }
}
