using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Lets the player pick up its node and carry it. Let go over a <see cref="DropTarget"/> that accepts it, it stays with
/// that one; anywhere else it goes back.
/// </summary>
public sealed class Dragging : Component, IPointerDrag, ICursor
{
    private const int OverEverything = 10_000;

    private SKPoint _home;
    private SKPoint _grip;
    private int? _order;
    private bool _wasHittable;
    private Tween? _return;

    /// <summary>Whether it can be picked up now; null means yes.</summary>
    public Func<bool>? MayLift { get; set; }

    /// <summary>What it can't be carried out of.</summary>
    public Node? Within { get; set; }

    public double ReturnTime { get; set; } = 0.2;

    public bool IsCarried { get; private set; }

    /// <summary>The target that would take it if it were let go now.</summary>
    public DropTarget? Over { get; private set; }

    public Signal OnLift { get; } = new();

    public Signal OnCarry { get; } = new();

    public Signal<DropTarget> OnDrop { get; } = new();

    /// <summary>Nobody took it, and it is back where it was.</summary>
    public Signal OnReturn { get; } = new();

    public CursorShape? Cursor => IsCarried || MayLift?.Invoke() != false ? CursorShape.Hand : null;

    public bool WantsDrag(PointerEvent e) => _return is not { IsDone: false } && MayLift?.Invoke() != false;

    public void OnBeginDrag(PointerEvent e)
    {
        IsCarried = true;
        _home = Node.Position;
        _grip = Node.WorldPosition - e.PressedAt;
        _order = Node.SortingOrder;
        _wasHittable = Node.Hittable;
        Node.SortingOrder = OverEverything;
        // The pointer looks through the carried thing, at what lies below.
        Node.Hittable = false;
        OnLift.Raise();
    }

    public void OnDrag(PointerEvent e)
    {
        Node.WorldPosition = e.Position + _grip;
        KeepWithin();
        Look(e.Hit?.FindAbove<DropTarget>());
        OnCarry.Raise();
    }

    public void OnEndDrag(PointerEvent e)
    {
        IsCarried = false;
        Node.Hittable = _wasHittable;
        var target = e.IsCancelled ? null : Over;
        Look(null);
        if (target == null)
        {
            Return();
            return;
        }
        Node.SortingOrder = _order;
        Node.MoveTo(target.Node, keepWorldPlace: true);
        OnDrop.Raise(target);
        target.OnDrop.Raise(this);
    }

    protected override void OnDisable() => _return?.Complete();

    private void Return()
    {
        if (!IsLive)
        {
            Land();
            return;
        }
        _return = this.Tween().Move(_home, ReturnTime, Ease.InOutSine).OnDone(Land);
    }

    private void Land()
    {
        Node.Position = _home;
        Node.SortingOrder = _order;
        OnReturn.Raise();
    }

    private void Look(DropTarget? target)
    {
        if (target?.Accepts?.Invoke(this) == false)
            target = null;
        if (target == Over)
            return;
        var before = Over;
        Over = target;
        before?.OnLeave.Raise(this);
        target?.OnEnter.Raise(this);
    }

    private void KeepWithin()
    {
        if (Within is not { } room)
            return;
        var (inner, outer) = (Node.WorldBounds, room.WorldBounds);
        Node.WorldPosition += new SKPoint(
            Math.Max(0, outer.Left - inner.Left) - Math.Max(0, inner.Right - outer.Right),
            Math.Max(0, outer.Top - inner.Top) - Math.Max(0, inner.Bottom - outer.Bottom)
        );
    }
}

/// <summary>A place where things that are carried can be let go.</summary>
public sealed class DropTarget : Component
{
    /// <summary>Whether it would take a thing; null takes everything.</summary>
    public Func<Dragging, bool>? Accepts { get; set; }

    /// <summary>Something that it accepts is held over it.</summary>
    public Signal<Dragging> OnEnter { get; } = new();

    public Signal<Dragging> OnLeave { get; } = new();

    /// <summary>Something was let go here; it already hangs below this node, where it fell.</summary>
    public Signal<Dragging> OnDrop { get; } = new();
}
