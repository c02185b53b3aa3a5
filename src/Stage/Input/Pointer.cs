using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>What a finger has just done on a touch screen.</summary>
public enum TouchPhase
{
    Began,
    Moved,
    Ended,
    Cancelled,
}

/// <summary>
/// The mouse and the fingers. The window, or a test, reports what they do; the next frame finds the nodes under them and tells
/// their components.
/// </summary>
public sealed class Pointer : SceneSystem
{
    /// <summary>The number of the finger that <see cref="ClickByKey"/> makes up.</summary>
    internal const int ByKey = int.MaxValue;

    private const int Mouse = 0;
    private const double QuickSuccession = 0.4;
    private const float SamePlace = 12;

    /// <summary>
    /// The seconds between two checks of what is under a resting mouse while things move; nobody notices so short a delay.
    /// </summary>
    private const double LookInterval = 0.05;

    private readonly List<Change> _waiting = [];
    private readonly List<Press> _presses = [];
    private readonly Dictionary<int, Contact> _contacts = [];
    private PointerEvent? _lastDown;
    private double _lastDownAt;
    private long _seen;
    private double _lookedAt = double.MinValue;

    public override Phase Phase => Phase.Input;

    public override double? NextWake =>
        _waiting.Count > 0 ? 0
        : HasMouse && _seen != Scene.Changes ? _lookedAt + LookInterval
        : null;

    /// <summary>Raised for a press anywhere, before the pressed node is told. <see cref="Withdraw"/> keeps it from the node.</summary>
    public Signal<PointerEvent> Pressed { get; } = new();

    public Signal<PointerEvent> Moved { get; } = new();

    /// <summary>Raised when a press anywhere is over, whether released or cancelled.</summary>
    public Signal<PointerEvent> Released { get; } = new();

    /// <summary>Raised when a press that may be a click is released, before the clicked node is told.</summary>
    public Signal<PointerEvent> Clicked { get; } = new();

    public Signal<CursorShape> CursorChanged { get; } = new();

    public CursorShape Cursor { get; private set; }

    /// <summary>The place of the latest event of the mouse or a finger.</summary>
    public SKPoint Position { get; private set; }

    /// <summary>Whether the primary mouse button or a finger is down.</summary>
    public bool IsDown => _presses.Exists(p => p.Button == PointerButton.Primary);

    /// <summary>Whether the primary mouse button or a finger went down in this frame.</summary>
    public bool WentDown { get; private set; }

    /// <summary>Whether the primary mouse button or a finger was lifted in this frame.</summary>
    public bool WentUp { get; private set; }

    public bool HasMoved { get; private set; }

    public void Move(SKPoint at) => Wait(new Change(What.Move, Mouse, at));

    public void Press(SKPoint at, PointerButton button = PointerButton.Primary) =>
        Wait(new Change(What.Down, Mouse, at, button));

    public void Release(SKPoint at, PointerButton button = PointerButton.Primary) =>
        Wait(new Change(What.Up, Mouse, at, button));

    /// <param name="notches">The notches by which the wheel was turned; positive numbers scroll towards the end.</param>
    public void Wheel(SKPoint at, SKPoint notches) => Wait(new Change(What.Wheel, Mouse, at, Wheel: notches));

    /// <summary>Reports that the mouse has left the window.</summary>
    public void Leave() => Wait(new Change(What.Leave, Mouse, Position));

    /// <param name="finger">The finger's number, from 1, which stays the same until the finger is lifted.</param>
    public void Touch(int finger, TouchPhase phase, SKPoint at)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(finger, 1);
        var what = phase switch
        {
            TouchPhase.Began => What.Down,
            TouchPhase.Moved => What.Move,
            TouchPhase.Ended => What.Up,
            _ => What.Leave,
        };
        Wait(new Change(what, finger, at));
    }

    /// <summary>Clicks a place in the next frame, for a key that does what a click there does.</summary>
    public void ClickByKey(SKPoint at)
    {
        Touch(ByKey, TouchPhase.Began, at);
        Touch(ByKey, TouchPhase.Ended, at);
    }

    /// <summary>Converts a place in the window's pixels to the scene's units.</summary>
    public SKPoint FromPixels(SKPoint pixels) => new(pixels.X / Scene.PixelsPerUnit, pixels.Y / Scene.PixelsPerUnit);

    /// <summary>The topmost node at a place of the scene; null where none takes pointer events.</summary>
    public Node? HitAt(SKPoint at) => Picking.At(Scene.Root, at);

    /// <summary>Whether a node can be clicked: nothing lies over the middle of its visible part.</summary>
    public bool Reaches(Node node)
    {
        var seen = node.Uncut(node.Bounds);
        return !seen.IsEmpty
            && HitAt(node.ToWorld.MapPoint(seen.MidX, seen.MidY)) is { } hit
            && (hit == node || hit.IsBelow(node));
    }

    /// <summary>Tells the pressed node that its press is cancelled, since a gesture has taken the press over.</summary>
    public void Withdraw(int id)
    {
        foreach (var press in Of(id))
            press.Withdraw();
    }

    /// <summary>Cancels all presses and drags; no click follows.</summary>
    public void CancelAll()
    {
        foreach (var id in _contacts.Keys.ToArray())
            Forget(id);
    }

    protected internal override void OnCreate() =>
        Scene.Paused += paused =>
        {
            if (paused)
                CancelAll();
        };

    protected internal override void Step()
    {
        WentDown = WentUp = HasMoved = false;
        foreach (var press in _presses.ToArray())
            press.DropTheDead();
        var changes = _waiting.ToArray();
        _waiting.Clear();
        foreach (var change in changes)
            Handle(change);
        LookAgain();
    }

    private bool HasMouse => _contacts.ContainsKey(Mouse);

    /// <summary>
    /// Queues a change for the next frame. A mouse may report more moves than there are frames, so only the last of several moves
    /// in a row is kept.
    /// </summary>
    private void Wait(Change change)
    {
        if (change.What == What.Move && _waiting.Count > 0 && _waiting[^1] is { What: What.Move } last)
            if (last.Id == change.Id)
                _waiting.RemoveAt(_waiting.Count - 1);
        _waiting.Add(change);
    }

    private void Handle(Change change)
    {
        if (!_contacts.TryGetValue(change.Id, out var contact))
            _contacts[change.Id] = contact = new Contact { Position = change.At };
        var e = new PointerEvent
        {
            Id = change.Id,
            Button = change.Button,
            Position = change.At,
            PressedAt = change.At,
            Delta = change.At - contact.Position,
            Wheel = change.Wheel,
            Hit = HitAt(change.At),
        };
        contact.Position = Position = change.At;
        switch (change.What)
        {
            case What.Down:
                Down(e);
                break;
            case What.Move:
                Move(e);
                break;
            case What.Up:
                Up(e);
                break;
            case What.Wheel:
                Receivers<IPointerWheel>.Above(e.Hit, w => w.OnWheel(e));
                break;
            case What.Leave when e.IsTouch || Of(Mouse).Length == 0:
                Forget(e.Id);
                break;
        }
    }

    private void Down(PointerEvent e)
    {
        Look(e);
        var again =
            _lastDown is { } last
            && last.Id == e.Id
            && last.Button == e.Button
            && Scene.Clock.RealTime - _lastDownAt < QuickSuccession
            && SKPoint.Distance(last.Position, e.Position) < SamePlace;
        e = e with { Clicks = again ? _lastDown!.Clicks + 1 : 1 };
        _lastDown = e;
        _lastDownAt = Scene.Clock.RealTime;
        WentDown |= e.Button == PointerButton.Primary;
        var press = new Press(e);
        _presses.Add(press);
        Pressed.Raise(e);
        press.Begin();
    }

    private void Move(PointerEvent e)
    {
        HasMoved |= e.Delta != SKPoint.Empty;
        Look(e);
        var presses = Of(e.Id);
        Moved.Raise(presses.Length > 0 ? presses[0].Complete(e) : e);
        foreach (var press in presses)
            press.Move(press.Complete(e), _presses);
    }

    private void Up(PointerEvent e)
    {
        WentUp |= e.Button == PointerButton.Primary;
        if (_presses.Find(p => p.Id == e.Id && p.Button == e.Button) is { } press)
        {
            e = press.Complete(e);
            _presses.Remove(press);
            Released.Raise(e);
            if (press.MayClick)
                Clicked.Raise(e);
            press.Release(e);
        }
        if (e.IsTouch)
            Forget(e.Id);
        else
            Look(e);
    }

    private void Look(PointerEvent e)
    {
        var press = _presses.Find(p => p.Id == e.Id);
        _contacts[e.Id].Look(e, press);
        if (e.Id == Mouse && press == null)
            Shape(e.Hit);
    }

    /// <summary>Checks what is under a resting mouse, since nodes may have moved.</summary>
    private void LookAgain()
    {
        if (_seen == Scene.Changes || Scene.Clock.RealTime < _lookedAt + LookInterval)
            return;
        (_seen, _lookedAt) = (Scene.Changes, Scene.Clock.RealTime);
        if (_contacts.TryGetValue(Mouse, out var mouse))
            Look(new PointerEvent { Position = mouse.Position, Hit = HitAt(mouse.Position) });
    }

    private void Shape(Node? hit)
    {
        var shape = CursorShape.Arrow;
        Receivers<ICursor>.Above(hit, c => c.Cursor != null).Call(c => shape = c.Cursor ?? shape);
        if (shape == Cursor)
            return;
        Cursor = shape;
        CursorChanged.Raise(shape);
    }

    private void Forget(int id)
    {
        foreach (var press in Of(id))
        {
            _presses.Remove(press);
            Released.Raise(press.Cancelled);
            press.Cancel();
        }
        if (_contacts.Remove(id, out var contact))
            contact.Look(new PointerEvent { Id = id, Position = contact.Position }, null);
    }

    private Press[] Of(int id) => _presses.Where(p => p.Id == id).ToArray();

    private enum What
    {
        Down,
        Move,
        Up,
        Wheel,
        Leave,
    }

    private readonly record struct Change(
        What What,
        int Id,
        SKPoint At,
        PointerButton Button = PointerButton.Primary,
        SKPoint Wheel = default
    );
}
