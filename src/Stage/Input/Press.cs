namespace Kestrune.Stage;

/// <summary>
/// One press of a pointer, from down to up: what was pressed, whether it has become a drag, and whether it can still be a click.
/// </summary>
internal sealed class Press
{
    private const float MouseSlack = 6;
    private const float FingerSlack = 12;

    private readonly PointerEvent _down;
    private readonly Receivers<IPointerPress> _pressed;
    private readonly Node? _clickable;
    private Receivers<IPointerDrag> _dragged = Receivers<IPointerDrag>.None;
    private PointerEvent _last;
    private bool _isHeld;

    public Press(PointerEvent down)
    {
        _down = _last = down;
        var pressed = down.Button == PointerButton.Primary ? down.Hit : null;
        _pressed = Receivers<IPointerPress>.Above(pressed);
        _clickable = Receivers<IPointerClick>.Above(pressed).Node;
    }

    public int Id => _down.Id;

    public PointerButton Button => _down.Button;

    public bool IsDragging { get; private set; }

    /// <summary>Whether the press can still become a click: it wasn't cancelled, and no drag has begun.</summary>
    public bool MayClick { get; private set; } = true;

    /// <summary>The event that ends the press without a release.</summary>
    public PointerEvent Cancelled => _last with { IsCancelled = true };

    /// <summary>Whether a node may react to the pointer during this press: only the pressed node and those above it do.</summary>
    public bool Holds(Node node) => _down.Hit is { } hit && (hit == node || hit.IsBelow(node));

    /// <summary>Adds to an event what the press knows, such as where the press began.</summary>
    public PointerEvent Complete(PointerEvent e) =>
        e with
        {
            Button = Button,
            PressedAt = _down.PressedAt,
            Clicks = _down.Clicks,
        };

    /// <summary>Tells the pressed node of the press, unless it was withdrawn before.</summary>
    public void Begin()
    {
        _isHeld = MayClick;
        if (_isHeld)
            _pressed.Call(p => p.OnPointerDown(_down));
    }

    public void Move(PointerEvent e, List<Press> all)
    {
        _last = e;
        if (IsDragging)
            _dragged.Call(d => d.OnDrag(e));
        else if (
            MayClick
            && Button == PointerButton.Primary
            && e.Travel.Length > (e.IsTouch ? FingerSlack : MouseSlack)
        )
            TryDrag(e, all);
    }

    public void Release(PointerEvent e)
    {
        EndPress(e);
        if (IsDragging)
            EndDrag(e);
        if (!MayClick || _clickable == null)
            return;
        var target = Receivers<IPointerClick>.Above(e.Hit);
        if (target.Node == _clickable)
            target.Call(c => c.OnPointerClick(e));
    }

    /// <summary>Cancels the press for components that were disabled or destroyed since it began.</summary>
    public void DropTheDead()
    {
        if (_isHeld && _pressed.Node != null && !_pressed.IsLive)
            Withdraw();
        if (IsDragging && !_dragged.IsLive)
            EndDrag(Cancelled);
    }

    /// <summary>Tells the pressed node that the press is cancelled; no click follows.</summary>
    public void Withdraw()
    {
        MayClick = false;
        EndPress(Cancelled);
    }

    public void Cancel()
    {
        Withdraw();
        if (IsDragging)
            EndDrag(Cancelled);
    }

    private void TryDrag(PointerEvent e, List<Press> all)
    {
        var target = Receivers<IPointerDrag>.Above(_down.Hit, d => d.WantsDrag(e));
        if (target.Node == null || all.Exists(p => p.IsDragging && p._dragged.Node == target.Node))
            return;
        MayClick = false;
        IsDragging = true;
        _dragged = target;
        if (_pressed.Node != target.Node)
            EndPress(Cancelled);
        target.Call(d => d.OnBeginDrag(e));
        target.Call(d => d.OnDrag(e));
    }

    private void EndPress(PointerEvent e)
    {
        if (!_isHeld)
            return;
        _isHeld = false;
        _pressed.Finish(p => p.OnPointerUp(e));
    }

    private void EndDrag(PointerEvent e)
    {
        IsDragging = false;
        _dragged.Finish(d => d.OnEndDrag(e));
    }
}
