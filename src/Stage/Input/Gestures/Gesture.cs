namespace Kestrune.Stage;

public enum GestureState
{
    Possible,

    /// <summary>The press that may become the gesture has begun.</summary>
    Began,

    /// <summary>It is the gesture.</summary>
    Recognised,

    /// <summary>A recognised gesture goes on.</summary>
    Changed,

    /// <summary>A gesture that went on is over.</summary>
    Ended,

    /// <summary>It became something else.</summary>
    Failed,
}

/// <summary>Watches the presses that begin on its node for a certain movement.</summary>
public abstract class Gesture : Component
{
    private int? _id;

    /// <summary>Told every state that it passes through.</summary>
    public Signal<GestureState> OnState { get; } = new();

    public GestureState State { get; private set; }

    /// <summary>It is recognised and still goes on.</summary>
    public bool IsRecognised => State is GestureState.Recognised or GestureState.Changed;

    /// <summary>Only presses in its rectangle count; null for all on the gesture's node.</summary>
    public Node? Bounds { get; set; }

    /// <summary>What the pointer did last.</summary>
    public PointerEvent Last { get; private set; } = new();

    /// <summary>Gives up a gesture that is going on.</summary>
    public void Fail() => Finish(GestureState.Failed);

    /// <summary>Takes the press for the gesture, whatever is missing to it.</summary>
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

    /// <summary>The pointer was lifted; the gesture must be over after this.</summary>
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
