namespace Kestrune.Client.Features.Tutorial;

/// <summary>
/// The script of a lesson. It is told what happens in the game, decides what there is to say, and lets the tooltip view show it.
/// </summary>
public abstract class SchoolingTooltipGameControllerBase
{
    private const int OffTheBoard = 0;

    protected bool _isInReconnect { get; private set; }

    private SchoolingTooltipGameView? _tooltipView;
    private InGameStartingSequenceView? _startingSequenceViewInstance;

    /// <summary>What the last two lessons have in common.</summary>
    public enum eTooltipsShared
    {
        PLAYER_BEING_EATEN = 0,
        BRENNIC_FEEDBACK = 1,
    }

    /// <summary>Turns of both sides; the player has the odd ones.</summary>
    public int turnCount => game.globalTurnsCount;

    /// <summary>Made when it is first needed; none without a game's screen.</summary>
    public SchoolingTooltipGameView? tooltipView =>
        _tooltipView is { IsDestroyed: false }
            ? _tooltipView
            : _tooltipView = Bg.V.game is { } view ? SchoolingTooltipGameView.Create(view.tutorialLayer) : null;

    /// <summary>The same, without making it.</summary>
    public SchoolingTooltipGameView? tooltipsView => _tooltipView is { IsDestroyed: false } ? _tooltipView : null;

    protected int validDiceCount => game.validDices.Count;

    protected bool isPlayerTurn => game.isPlayersTurn;

    protected static bool isSingleTap => Bg.M.tapMethod.isSingleTap;

    protected static RulesValidator rules => Bg.C.rules;

    protected static GameModel game => Bg.M.game;

    protected static SchoolingController schooling => Bg.C.schooling;

    /// <summary>What is explained before the first throw; none for nothing.</summary>
    protected virtual SceneObjectRef? startingSequence => null;

    private static ButtonsView? Buttons => Bg.V.game?.buttons;

    public void Start(bool reconnect)
    {
        Bg.Report($"{GetType().Name} {nameof(Start)} ,reconnect:{reconnect}");
        _isInReconnect = reconnect;
        if (!reconnect)
            ResetGameSaveBools();
        Initialize();
        if (reconnect)
            OnReconnect();
        OnStarted();
    }

    public virtual void DestroyController() => Bg.Report($"{GetType().Name} {nameof(DestroyController)}");

    public virtual void ClearAllTooltips() => tooltipsView?.Cleanup();

    public virtual void OnUndo() { }

    public virtual void OnStartTurn() { }

    public virtual void OnDone() { }

    public virtual void OnRollDiceCompleteWithValidDices() { }

    public virtual void OnMoveChceker() { }

    public virtual void OnEnterChecker() { }

    public virtual void OnDoubleTapComplete() { }

    public abstract bool CanShowHint();

    /// <summary>Shows whatever fits the game as it stands.</summary>
    public virtual void TryDisplayTooltip() =>
        Bg.Report($"{GetType().Name} {nameof(TryDisplayTooltip)} turn count {turnCount}");

    /// <summary>What is told once in this game hasn't been told yet.</summary>
    protected virtual void ResetGameSaveBools() { }

    protected virtual void OnStarted() { }

    protected virtual void Initialize()
    {
        Bg.Report($"{GetType().Name} {nameof(Initialize)}");
        if (!_isInReconnect && startingSequence != null)
            CreateStartSequenceView(startingSequence);
    }

    protected virtual void OnReconnect() => TryDisplayTooltip();

    protected static bool GetBool(string key) => Bg.M.localData.LoadBool(key + Bg.M.player.user_id);

    protected void SetBool(string key, bool value)
    {
        Bg.Report($"{GetType().Name} set:{key} to:{value}");
        Bg.M.localData.SaveBool(key + Bg.M.player.user_id, value);
    }

    protected bool IsTurn(int turn) => turnCount == turn;

    protected bool IsWaitingForUserToPressDone() => isPlayerTurn && validDiceCount == 0 && game.dices.Count > 0;

    protected bool AreAllCheckersInHomeBase() => isPlayerTurn && rules.playerCanBearoff;

    protected void HideUndo()
    {
        Buttons?.HideUndoButton();
        game.hideUndoButtonInFtue = true;
    }

    protected static void RestoreUndo() => game.hideUndoButtonInFtue = false;

    /// <summary>While the player is led, there is nothing to take back.</summary>
    protected void HandleUndoButtonState(int turn)
    {
        if (turnCount < turn)
            HideUndo();
        else
            RestoreUndo();
    }

    /// <summary>
    /// Leads one move: with one tap, or with two. Then the script looks again what there is to say.
    /// </summary>
    /// <param name="tooltip">What is said to the first tap.</param>
    /// <param name="from">The point that the checker leaves.</param>
    /// <param name="to">Where it goes; 0 for off the board.</param>
    /// <param name="second">What is said to the second tap.</param>
    /// <param name="then">What follows instead of another look.</param>
    protected void LeadMove(Node? tooltip, int from, int to, Node? second = null, Action? then = null)
    {
        HideUndo();
        tooltipView?.ShowForcedCheckerClickTooltip(
            tooltip,
            from,
            from - to,
            () =>
            {
                HideUndo();
                if (isSingleTap)
                    (then ?? TryDisplayTooltip)();
                else
                    CompleteDoubleClick(second, from, to, then);
            }
        );
    }

    /// <summary>The checker is chosen; now it has to be put down.</summary>
    protected void CompleteDoubleClick(Node? tooltip, int from, int to, Action? then = null)
    {
        if (tooltip == null)
            tooltipView?.Cleanup();
        tooltipView?.ShowForcedDoubleTapCheckerSecondClickTooltip(
            tooltip,
            from,
            to,
            () =>
            {
                (then ?? TryDisplayTooltip)();
                HideUndo();
            }
        );
    }

    /// <summary>Where a hit checker can come in, with the highest die first.</summary>
    protected List<(int From, int To)> GetOutOfEatenMove()
    {
        var moves = new List<(int, int)>();
        if (game.playerColor.IsWhite())
            foreach (var die in game.validDices.OrderDescending())
                if (game.checkers[24 - die] >= -1)
                    moves.Add((GameModel.BAR_IDX, 25 - die));
        return moves;
    }

    /// <summary>Checkers that can be borne off now, as the rules have it.</summary>
    protected List<(int From, int To)> TryGetValidBearOffMove()
    {
        var moves = new List<(int, int)>();
        if (!game.playerColor.IsWhite() || !rules.playerCanBearoff)
            return moves;
        for (var point = 6; point > 0; point--)
        {
            if (game.checkers[point - 1] <= 0)
                continue;
            rules.PrepareValidBearoffMoves(point);
            if (rules.bearoffMovesAvailible)
                moves.Add((point, OffTheBoard));
        }
        rules.ClearValidBearoffMoves();
        return moves;
    }

    /// <summary>A checker that can leave the board, or else the one that has the longest way home, of those that can go.</summary>
    protected int? FindNextMove()
    {
        if (!game.isPlayersTurn || game.PlayerHasCheckersOnBar())
            return null;
        if (TryGetValidBearOffMove() is [var (leaving, _), ..])
            return leaving;
        for (var point = 24; point > 0; point--)
            if (game.checkers[point - 1] * (int)game.playerColor > 0)
            {
                rules.PrepareValidMoves(point);
                var canGo = rules.movesAvailible;
                rules.ClearValidMoves();
                if (canGo)
                    return point;
            }
        return null;
    }

    /// <summary>For testers: writes down which checkers can leave the board.</summary>
    public void TestValidBearOffMoves() =>
        Bg.Report("bear off from:" + string.Join(',', TryGetValidBearOffMove().Select(move => move.From)));

    private void CreateStartSequenceView(SceneObjectRef template)
    {
        Bg.Report(nameof(CreateStartSequenceView));
        if (_startingSequenceViewInstance is { IsDestroyed: false })
        {
            Bg.ReportError($"{GetType().Name} tried to create the starting sequence when one already exists");
            return;
        }
        _startingSequenceViewInstance = InGameStartingSequenceView.Create(template, OnStartingSequenceEnd);
        // Without explanations the dice must fall all the same.
        if (_startingSequenceViewInstance == null)
            InGameStartingSequenceView.StartRoll(OnStartingSequenceEnd);
    }

    private void OnStartingSequenceEnd()
    {
        _startingSequenceViewInstance?.Node.Destroy();
        _startingSequenceViewInstance = null;
        TryDisplayTooltip();
    }
}
