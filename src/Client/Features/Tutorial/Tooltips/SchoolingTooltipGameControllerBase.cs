using static Kestrune.Client.Features.Tutorial.SchoolingTooltipGameControllerGameOne;

namespace Kestrune.Client.Features.Tutorial;

/// <summary>
/// Base of the scripts of lessons. A script hears what happens in the game, decides what to explain, and lets the tooltip view
/// show it.
/// </summary>
public abstract class SchoolingTooltipGameControllerBase
{
    protected const int FIRST_TURN_COUNT = 1;
    private const int OffTheBoard = 0;

    protected bool _isInReconnect { get; private set; }

    private SchoolingTooltipGameView? _tooltipView;
    private InGameStartingSequenceView? _startingSequenceViewInstance;

    /// <summary>The explanations that the last two lessons share.</summary>
    public enum eTooltipsShared
    {
        PLAYER_BEING_EATEN = 0,
        BRENNIC_FEEDBACK = 1,
    }

    /// <summary>
    /// The number of the present turn, from 1, counted for both players. In lessons the odd turns are the player's.
    /// </summary>
    public int turnCount => game.globalTurnsCount;

    /// <summary>The view that shows explanations, created when it is first needed; null if it can't be shown.</summary>
    public SchoolingTooltipGameView? tooltipView =>
        _tooltipView is { IsDestroyed: false }
            ? _tooltipView
            : _tooltipView = Bg.V.game is { } view ? SchoolingTooltipGameView.Create(view.tutorialLayer) : null;

    /// <summary>The view that shows explanations; null while there is none.</summary>
    public SchoolingTooltipGameView? tooltipsView => _tooltipView is { IsDestroyed: false } ? _tooltipView : null;

    protected int validDiceCount => game.validDices.Count;

    protected bool isPlayerTurn => game.isPlayersTurn;

    protected static bool isSingleTap => Bg.M.tapMethod.isSingleTap;

    protected static RulesValidator rules => Bg.C.rules;

    protected static GameModel game => Bg.M.game;

    protected static SchoolingController schooling => Bg.C.schooling;

    /// <summary>The view that explains the game before the first roll; null if nothing is explained then.</summary>
    protected virtual SceneObjectRef? startingSequence => null;

    private static ButtonsView? Buttons => Bg.V.game?.buttons;

    private static bool HasMoved => game.globalTurnsCount > 1 || game.undoDices.Count > 0;

    public void Start(bool reconnect)
    {
        // Whoever comes back before the first move sees again what is explained before the first roll.
        reconnect &= startingSequence == null || HasMoved;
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

    public virtual void ClearAllTooltips()
    {
        tooltipsView?.Cleanup();
        _startingSequenceViewInstance?.Node.Destroy();
    }

    public virtual void OnUndo() { }

    public virtual void OnStartTurn() { }

    public virtual void OnDone() { }

    public virtual void OnRollDiceCompleteWithValidDices() { }

    public virtual void OnMoveChceker() { }

    public virtual void OnEnterChecker() { }

    public virtual void OnBearOffChecker() { }

    public virtual void OnDoubleTapComplete() { }

    public abstract bool CanShowHint();

    /// <summary>Shows the explanation that fits the present state of the game, if there is one.</summary>
    public virtual void TryDisplayTooltip() =>
        Bg.Report($"{GetType().Name} {nameof(TryDisplayTooltip)} turn count {turnCount}");

    /// <summary>Forgets which of the explanations that come once in a game have been shown.</summary>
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

    /// <summary>
    /// Keeps the undo button hidden until the given turn, since the player is led through the moves before it.
    /// </summary>
    protected void HandleUndoButtonState(int turn)
    {
        if (turnCount < turn)
            HideUndo();
        else
            RestoreUndo();
    }

    protected Node? Find(eTooltipsGame1 id) => tooltipView?.GetTooltip(id);

    /// <summary>Leads the player through the two moves of their first turn, and then to the button that ends it.</summary>
    protected void LeadFirstTurn((int From, int To) first, (int From, int To) second)
    {
        if (validDiceCount == 2)
            LeadMove(
                Find(
                    isSingleTap
                        ? eTooltipsGame1.TURN_1_MOVE_1_SINGLE_CLICK_CHECKER
                        : eTooltipsGame1.TURN_1_MOVE_1_DOUBLE_CLICK_CHECKER_PART_1
                ),
                first.From,
                first.To,
                Find(eTooltipsGame1.TURN_1_MOVE_1_DOUBLE_CLICK_CHECKER_PART_2)
            );
        else if (validDiceCount == 1)
            LeadMove(Find(eTooltipsGame1.TURN_1_MOVE_2), second.From, second.To);
        else if (IsWaitingForUserToPressDone())
            tooltipView?.FtueDone(Find(eTooltipsGame1.CLICK_DONE));
    }

    /// <summary>Leads the player through a move, with one tap or with two, and then looks for the next explanation.</summary>
    /// <param name="tooltip">The explanation for the first tap.</param>
    /// <param name="from">The point that the checker leaves.</param>
    /// <param name="to">The point to which the checker goes; 0 for off the board.</param>
    /// <param name="second">The explanation for the second tap.</param>
    /// <param name="then">Called in place of looking for the next explanation.</param>
    protected void LeadMove(Node? tooltip, int from, int to, Node? second = null, Action? then = null)
    {
        HideUndo();
        tooltipView?.ShowForcedCheckerClickTooltip(
            tooltip,
            from,
            from - to,
            () =>
            {
                if (isSingleTap)
                    GoOn();
                else
                    CompleteDoubleClick(second, from, to, GoOn);
            }
        );

        void GoOn()
        {
            HideUndo();
            (then ?? TryDisplayTooltip)();
        }
    }

    /// <summary>Leads the player through the second tap, which puts the chosen checker down.</summary>
    protected void CompleteDoubleClick(Node? tooltip, int from, int to, Action then)
    {
        if (tooltip == null)
            tooltipView?.Cleanup();
        tooltipView?.ShowForcedDoubleTapCheckerSecondClickTooltip(tooltip, from, to, then);
    }

    /// <summary>The moves with which a hit white checker can enter, with the highest die first.</summary>
    protected List<(int From, int To)> GetOutOfEatenMove()
    {
        var moves = new List<(int, int)>();
        if (game.playerColor.IsWhite())
            foreach (var die in game.validDices.OrderDescending())
                if (game.checkers[24 - die] >= -1)
                    moves.Add((GameModel.BAR_IDX, 25 - die));
        return moves;
    }

    /// <summary>The moves that bear off a white checker now.</summary>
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

    /// <summary>
    /// The point of a checker that can move: one that can be borne off, or else the one farthest from home; null for none.
    /// </summary>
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

    /// <summary>Writes into the log which checkers can be borne off, for testers.</summary>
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
        // Without explanations the dice still have to be rolled.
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
