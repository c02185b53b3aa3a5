namespace Kestrune.Client.Game;

/// <summary>
/// A place for checkers: a point, a tray, or one side of the bar. It asks the rules which checkers may leave or come, and plays
/// the player's moves.
/// </summary>
public abstract class CheckersDragAndDropArea : BgViewBehaviour
{
    /// <summary>
    /// The factor by which checkers that others play fly more slowly than the player's, so that the eye can follow.
    /// </summary>
    private const double Unhurried = 1.6;

    private DragAndDropArea? _area;
    private CheckerView? _highlightedChecker;

    public DragAndDropArea area => _area ??= Node.Get<DragAndDropArea>()!;

    public int checkerCount => area.elementCount;

    public RulesValidator rules => Bg.C.rules;

    public GameModel game => Bg.M.game;

    public BoardView board => field ??= Node.FindAbove<BoardView>()!;

    public bool isSingleTap => Bg.M.tapMethod.isSingleTap;

    /// <summary>Shows this many checkers: white ones for a positive number, black ones for a negative.</summary>
    public virtual void SetCheckers(int value)
    {
        area.SetCount(Math.Abs(value));
        if (value != 0)
            UpdateCheckerColor(value > 0 ? BgColor.White : BgColor.Black);
    }

    /// <summary>
    /// Replaces the stack's checkers by this many: white ones for a positive number, black ones for a negative.
    /// </summary>
    public void Reset(int value)
    {
        area.SetCount(0);
        if (value != 0)
            SetCheckers(value);
    }

    public virtual void UpdateCheckerColor(BgColor color)
    {
        if (color == BgColor.NoOwner)
            return;
        foreach (var checker in GetCheckers())
            checker.SetColor(color);
    }

    /// <summary>Moves a checker of the opponent to this stack, since the player has hit it.</summary>
    public virtual void Hit(CheckersDragAndDropArea source, BgColor color)
    {
        var checkers = source.GetCheckers();
        try
        {
            game.onPlayerHitOpponent?.Invoke(checkers[0]);
        }
        catch (Exception e)
        {
            Bg.Report("onPlayerHitOpponent: " + e);
        }
        // The hitting checker may lie on the point already. If not, the hit one waits for its arrival.
        checkers.Find(checker => checker.color == color)?.Node.MoveToFront();
        var delay = area.arrivalDelay;
        area.arrivalDelay = checkers.Count > 1 ? 0 : delay;
        area.Put(source.area, null);
        area.arrivalDelay = delay;
        UpdateCheckerColor(color);
    }

    /// <param name="source">Where the checker comes from.</param>
    /// <param name="color">The colour of the stack from now on.</param>
    /// <param name="clickAction">Whether the checker still lies at its source; otherwise it has come here already.</param>
    public virtual void Put(CheckersDragAndDropArea source, BgColor color, bool clickAction)
    {
        if (clickAction)
            area.Put(source.area, null);
        UpdateCheckerColor(color);
    }

    /// <summary>
    /// Lets a checker fly to this stack, unless it has come there already. The callback is called when it has arrived.
    /// </summary>
    public virtual void PutAnimated(CheckersDragAndDropArea source, BgColor color, bool clickAction, Action? callback)
    {
        if (clickAction)
            area.controller!.DragAndDrop(source.area, area, game.isOwnTurn ? 1 : Unhurried, Land);
        else
            Land();

        void Land()
        {
            UpdateCheckerColor(color);
            callback?.Invoke();
        }
    }

    /// <summary>The checkers of the stack, from the bottom to the top.</summary>
    public List<CheckerView> GetCheckers() => area.Elements<CheckerView>();

    public BgColor GetCheckerColor() => CheckerViewUtils.GetCheckerColor(GetCheckers());

    /// <summary>Removes the rings around the stack's checkers, and lets a raised one down.</summary>
    public void ClearMarks()
    {
        RestoreHighlightedChecker();
        foreach (var checker in GetCheckers())
            checker.SetHighlight(false);
    }

    /// <summary>Whether the player may select the stack: it is theirs, it is their turn, and no popup is in the way.</summary>
    protected bool CanSelect(CheckersDragAndDropArea stack) =>
        game.isOwnTurn
        && !Bg.C.popups.IsBlockingInteraction
        && stack.area.Get(0)?.Get<CheckerView>()?.color == game.playerColor;

    protected override void Init()
    {
        base.Init();
        area.acceptDragDelegate = CanDrag;
        area.acceptDropDelegate = CanDrop;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        AddListeners();
    }

    protected virtual void AddListeners()
    {
        listeners.Add<DragAndDropArea>(area, nameof(area.onSelected), OnSelected);
        listeners.Add<DragAndDropArea>(area, nameof(area.onDeselected), OnDeselected);
        listeners.Add<DragAndDropArea>(area, nameof(area.onDoubleTapSelected), OnDoubleTapSelected);
        listeners.Add<DragAndDropArea>(area, nameof(area.onDoubleTapDeselected), OnDoubleTapDeselected);
        listeners.Add<DragAndDropArea>(area, nameof(area.onClick), OnClick);
        listeners.Add<DragAndDropArea>(area, nameof(area.onEnterArea), OnEnterArea);
        listeners.Add<DragAndDropArea>(area, nameof(area.onExitArea), OnExitArea);
        listeners.Add(area, nameof(area.onDragStart), new Action<DragAndDropArea, Node>(OnDragStart));
        listeners.Add(area, nameof(area.onDragStop), new Action<DragAndDropArea, Node>(OnDragStop));
        listeners.Add(area, nameof(area.onDropAccepted), new Action<DragAndDropArea, DragAndDropArea, Node?>(OnDrop));
    }

    protected abstract bool CanDrag(DragAndDropArea area);

    protected abstract bool CanDrop(DragAndDropArea area, Node? element);

    protected virtual void OnSelected(DragAndDropArea area) => Bg.C.hintPoints.AddHintPoints();

    protected virtual void OnDeselected(DragAndDropArea area) => Bg.C.hintPoints.RemoveHintPoints();

    protected virtual void OnDoubleTapSelected(DragAndDropArea area)
    {
        Bg.C.hintPoints.AddHintPoints();
        if (isSingleTap)
            return;
        _highlightedChecker = GetCheckers()[^1];
        _highlightedChecker.SetDoubleTapHighlight(true);
    }

    protected virtual void OnDoubleTapDeselected(DragAndDropArea area)
    {
        Bg.C.hintPoints.RemoveHintPoints();
        RestoreHighlightedChecker();
    }

    protected virtual void OnDragStart(DragAndDropArea area, Node element) =>
        element.Get<CheckerView>()?.SetHighlight(true);

    protected virtual void OnDragStop(DragAndDropArea area, Node element) =>
        element.Get<CheckerView>()?.SetHighlight(false);

    protected virtual void OnEnterArea(DragAndDropArea area) { }

    protected virtual void OnExitArea(DragAndDropArea area) { }

    protected virtual void OnClick(DragAndDropArea area) { }

    protected virtual void OnDrop(DragAndDropArea to, DragAndDropArea from, Node? element) { }

    /// <summary>Marks the checkers of the stack while the pointer is over it.</summary>
    protected void ShowHover(bool isOver)
    {
        foreach (var checker in GetCheckers())
            checker.SetHighlight(isOver);
        if (area.controller is { isDragging: true })
            return;
        if (isOver)
            Bg.C.hintPoints.AddHintPoints();
        else
            Bg.C.hintPoints.RemoveHintPoints();
    }

    protected virtual void RestoreHighlightedChecker()
    {
        _highlightedChecker?.SetDoubleTapHighlight(false);
        _highlightedChecker = null;
    }
}
