using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>
/// Lets the player move the top elements of areas: by dragging, by two taps, or by one. It asks the areas what may go
/// where, and tells them what happened.
/// </summary>
public partial class DragAndDropController : Component, IDragAndDropInputHandler
{
    private const int MAX_UNDO = 4;

    private readonly List<DragAndDropArea> _areas = [];
    private readonly List<(DragAndDropArea From, DragAndDropArea To)> _undo = [];
    private readonly List<Tween> _underway = [];

    [FromView("dragLayer")]
    private readonly Node _dragLayer = null!;

    [FromView("bounds")]
    private readonly Node _bounds = null!;

    private DragAndDropInputBehaviour? _input;
    private State _state;
    private Node? _currentTarget;
    private DragAndDropArea? _currentArea;
    private DragAndDropArea? _currentHoverArea;
    private DragAndDropArea? _currentTwoTapSelectionArea;
    private DragAndDropArea? _aimedArea;

    /// <summary>The states of a move from one area to another.</summary>
    public enum State
    {
        Disabled,
        Possible,
        Dragging,
        DropRejected,
        DropAccepted,
        TwoTapSelection,
    }

    /// <summary>Raised when the state has changed, with the new one and the old one.</summary>
    public event Action<State, State>? onStateChange;

    /// <summary>
    /// Raised when the chosen element would go to another area than before. The arguments are the area that it would leave and
    /// the one that it would reach; null stands for none.
    /// </summary>
    public event Action<DragAndDropArea?, DragAndDropArea?>? onAim;

    /// <summary>Raised when the player has tapped an area whose top element can't leave it, or can only be dragged.</summary>
    public event Action<DragAndDropArea>? onRefused;

    /// <summary>
    /// How quickly a carried element follows the pointer. At 20 it covers a third of the distance in a sixtieth of a
    /// second.
    /// </summary>
    public float dragSpeed { get; set; } = 20;

    /// <summary>Whether an element drops on the area that it covers most, instead of the one below its middle.</summary>
    public bool determineDropByInteresction { get; set; }

    /// <summary>How many square units of an area an element must cover to drop there.</summary>
    public float minIntersection { get; set; }

    /// <summary>
    /// The seconds that a dropped element needs to reach its place; with <see cref="relativeDuration"/>, the most that it needs.
    /// </summary>
    public double duration { get; set; } = 0.2;

    public double minDuration { get; set; } = 0.08;

    /// <summary>The shortest distance for which a moving element needs the whole duration.</summary>
    public float maxDistance { get; set; } = 10;

    /// <summary>Whether an element that the player has dropped takes less time for a short distance.</summary>
    public bool relativeDuration { get; set; }

    public Ease ease { get; set; } = Ease.InOutSine;

    /// <summary>Whether a tap or a drag elsewhere ends the selection that a first tap has made.</summary>
    public bool allowResetingOfDoubleTapSelection { get; set; } = true;

    public bool stopDragging { get; set; }

    public bool onlyAllowDragging { get; set; }

    /// <summary>Whether elements glide to their places when the layout changes.</summary>
    public bool animateLayout { get; set; } = true;

    /// <summary>The seconds for which elements glide when the layout changes.</summary>
    public double layoutDuration { get; set; } = 0.2;

    public Ease layoutEase { get; set; } = Ease.InOutSine;

    public bool debugMode { get; set; }

    /// <summary>Whether the player carries the elements with a finger instead of the mouse.</summary>
    public bool byTouch { get; set; }

    public bool isDragging => _state == State.Dragging;

    public bool isInteractable => _state != State.Disabled;

    public State currentState => _state;

    public Node dragLayer => _dragLayer;

    public bool isSingleTap => Bg.M.tapMethod.isSingleTap;

    /// <summary>Lets an element glide to a place, which is given in its parent's coordinates.</summary>
    internal static Tween Glide(
        Node element,
        SKPoint to,
        double seconds,
        Ease ease,
        bool isReplaced = false,
        double delay = 0
    )
    {
        element.Get<IHandled>()?.Travel(SKPoint.Distance(element.LocalPosition, to), seconds, isReplaced, delay);
        return element.Tween().MoveLocal(to, seconds, ease).After(delay);
    }

    public void AddArea(DragAndDropArea area)
    {
        _areas.Add(area);
        area.controller = this;
    }

    public void RemoveArea(DragAndDropArea area)
    {
        if (_areas.Remove(area))
            area.controller = null;
    }

    public void SetAreas(IEnumerable<DragAndDropArea> areas)
    {
        _areas.Clear();
        foreach (var area in areas)
            AddArea(area);
    }

    public IEnumerable<DragAndDropArea> GetAreas() => _areas.Select(area => area);

    public void Enable()
    {
        SetState(State.Possible);
        allowResetingOfDoubleTapSelection = true;
        _input?.Enable();
    }

    public void Disable()
    {
        SetState(State.Disabled);
        _input?.Disable();
        _currentArea = _currentHoverArea = _currentTwoTapSelectionArea = null;
    }

    /// <summary>
    /// Switches the player's input on or off. Before it goes off, a carried element returns to its area, and moving
    /// ones arrive at once.
    /// </summary>
    public void ToggleState(bool isOn)
    {
        if (isOn == isInteractable)
            return;
        if (isOn)
        {
            Enable();
            return;
        }
        if (_state is State.Dragging or State.DropRejected)
            _currentArea!.PutElement(_currentTarget!, null);
        foreach (var tween in _underway.ToArray())
            tween.Complete();
        Disable();
    }

    /// <summary>Lets the top element of one area fly to another by itself.</summary>
    /// <param name="from">The area that the element leaves.</param>
    /// <param name="to">The area in which the element comes to rest.</param>
    /// <param name="slowness">The factor by which the move takes longer than usual.</param>
    /// <param name="callback">Called when the element has arrived.</param>
    public void DragAndDrop(DragAndDropArea from, DragAndDropArea to, double slowness, Action? callback)
    {
        if (_state is not (State.Disabled or State.Possible))
            Bg.ReportError("Auto Drag And Drop cant be performed from state:" + _state);
        var before = _state;
        SetState(State.DropAccepted);
        var element = _currentTarget = from.Take(_dragLayer);
        SnapTo(
            element,
            from,
            to,
            isRelative: true,
            slowness,
            () =>
            {
                to.Put(from, element);
                // Another tap may have changed the state meanwhile, or the input was switched off.
                if (_state == State.DropAccepted)
                    SetState(before);
                callback?.Invoke();
            }
        );
    }

    /// <summary>Takes the last drop back without an animation.</summary>
    public void Undo()
    {
        if (_state is not (State.Disabled or State.Possible))
            Bg.ReportError(_state + " is not for undoing");
        if (_undo.Count == 0)
            return;
        var (from, to) = _undo[0];
        _undo.RemoveAt(0);
        from.SetCount(from.elementCount + 1);
        to.SetCount(to.elementCount - 1);
    }

    public override string ToString() =>
        $"state:{_state} target:{_currentTarget?.Name} area:{_currentArea?.Node.Name} hover:{_currentHoverArea?.Node.Name}";

    protected override void OnCreate()
    {
        SetState(State.Possible);
        var backends = Node.FindAll<DragAndDropInputBehaviour>();
        _input = backends.Find(input => input is DragAndDropInputGestures == byTouch) ?? backends.FirstOrDefault();
        _input?.Init(this, _bounds);
        _input?.Enable();
        foreach (var input in backends)
            input.Enabled = input == _input;
    }

    private void SetState(State state)
    {
        if (state == _state)
            return;
        var before = _state;
        _state = state;
        onStateChange?.Invoke(state, before);
    }

    private void SnapTo(
        Node element,
        DragAndDropArea from,
        DragAndDropArea area,
        bool isRelative,
        double slowness,
        Action arrived
    )
    {
        var to = element.Parent!.FromWorld(area.GetNextPosition());
        var seconds = duration;
        if (isRelative)
        {
            var way = SKPoint.Distance(element.LocalPosition, to);
            seconds = Math.Clamp(duration * way / maxDistance, minDuration, duration);
        }
        var tween = Glide(element, to, seconds * slowness, ease, from.elementTemplate != area.elementTemplate);
        _underway.Add(tween);
        tween.OnDone(() =>
        {
            _underway.Remove(tween);
            arrived();
        });
    }

    private void Drop(DragAndDropArea to, Node? element)
    {
        var from = _currentArea!;
        to.Put(from, element);
        _undo.Insert(0, (from, to));
        if (_undo.Count > MAX_UNDO)
            _undo.RemoveAt(MAX_UNDO);
        from.Deselect();
        from.DoubleTapDeselect();
        to.AcceptDrop(from, element);
    }

    private void Trace(string text)
    {
        if (debugMode)
            QuillmarLogger.Debug($"{Scene.Clock.Frame} {GetType().Name} {text}");
    }
}
