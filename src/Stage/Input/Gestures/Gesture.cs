namespace Kestrune.Stage;

/// <summary>The stage that a gesture has reached.</summary>
public enum GestureState
{
    Possible,

    /// <summary>A press has begun that may become the gesture.</summary>
    Began,

    /// <summary>The press has become the gesture.</summary>
    Recognised,

    /// <summary>The pointer has moved during the recognised gesture.</summary>
    Changed,

    /// <summary>The recognised gesture is over.</summary>
    Ended,

    /// <summary>The press was not the gesture, or the gesture was given up.</summary>
    Failed,
}

/// <summary>The base of gestures: recognises a certain kind of press on its node, such as a tap or a swipe.</summary>
public abstract class Gesture : Component
{
    private int? _id;

    /// <summary>
    /// Raised with each new state of the gesture, except <see cref="GestureState.Possible"/>; with
    /// <see cref="GestureState.Changed"/> at every movement.
    /// </summary>
    public Signal<GestureState> OnState { get; } = new();

    public GestureState State { get; private set; }

    /// <summary>Whether the gesture is recognised and still continues.</summary>
    public bool IsRecognised => State is GestureState.Recognised or GestureState.Changed;

    /// <summary>The node in whose rectangle a press has to begin; null accepts all presses on the gesture's own node.</summary>
    public Node? Bounds { get; set; }

    /// <summary>The latest event of the pointer that makes the gesture.</summary>
    public PointerEvent Last { get; private set; } = new();

    /// <summary>Gives up the gesture, if one is in progress.</summary>
    public void Fail() => Finish(GestureState.Failed);

    /// <summary>Turns the current press into the gesture, whether or not its usual conditions are met.</summary>
    public void Recognise()
    {
        if (_id is not { } id || State != GestureState.Began)
            return;
        Scene.System<Pointer>().Withdraw(id);
        Go(GestureState.Recognised);
    }

    protected override void OnEnable()
    {
        var pointer = Scene.System<Pointer>();
        pointer.Pressed.Add(Press);
        pointer.Moved.Add(Move);
        pointer.Released.Add(Release);
    }

    protected override void OnDisable()
    {
        var pointer = Scene.System<Pointer>();
        pointer.Pressed.Remove(Press);
        pointer.Moved.Remove(Move);
        pointer.Released.Remove(Release);
        Fail();
    }

    protected virtual void OnPress() { }

    protected virtual void OnMove() { }

    /// <summary>Called when the pointer is lifted. An override ends the gesture with <see cref="Finish"/>.</summary>
    protected abstract void OnRelease();

    protected void Change() => Go(GestureState.Changed);

    protected void Finish(GestureState end)
    {
        if (_id == null)
            return;
        _id = null;
        Go(end);
        State = GestureState.Possible;
    }

    private void Press(PointerEvent e)
    {
        if (_id != null || e.Button != PointerButton.Primary || !IsMine(e))
            return;
        _id = e.Id;
        Last = e;
        Go(GestureState.Began);
        if (_id != null)
            OnPress();
    }

    private void Move(PointerEvent e)
    {
        if (_id != e.Id)
            return;
        Last = e;
        OnMove();
    }

    private void Release(PointerEvent e)
    {
        if (_id != e.Id || e.Button != PointerButton.Primary)
            return;
        Last = e;
        if (e.IsCancelled)
            Fail();
        else
            OnRelease();
    }

    private bool IsMine(PointerEvent e) =>
        (e.Hit == Node || e.Hit?.IsBelow(Node) == true) && (Bounds?.WorldBounds.Contains(e.Position) ?? true);

    private void Go(GestureState state)
    {
        State = state;
        OnState.Raise(state);
    }
}
