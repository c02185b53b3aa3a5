namespace Kestrune.Stage;

/// <summary>
/// The base of buttons, toggles and sliders, which the player operates by pointer or keyboard. It keeps the control's state and
/// shows it through every <see cref="IStateLook"/> on its node.
/// </summary>
public abstract class Control : Component, IPointerHover, IPointerPress, IFocusable, ICursor
{
    private const double FlashTime = 0.12;

    private bool _interactable = true;
    private bool _isOver;
    private bool _isPressed;
    private bool _isFlashing;
    private Alarm? _flash;

    /// <summary>
    /// Whether the player can use the control. Otherwise it is shown as disabled and ignores clicks, but still covers what lies
    /// behind it.
    /// </summary>
    public bool Interactable
    {
        get => _interactable;
        set
        {
            if (_interactable == value)
                return;
            _interactable = value;
            Refresh();
        }
    }

    /// <summary>The name of the sound that a click on the control plays; null for none.</summary>
    public string? Sound { get; set; }

    /// <summary>
    /// Whether the control can be used now: it is live and interactable, and no <see cref="ControlGroup"/> has switched it off.
    /// </summary>
    public bool IsUsable => IsLive && _interactable && GroupsAllow;

    public bool CanFocus => IsUsable;

    public CursorShape? Cursor => IsUsable ? CursorShape.Hand : CursorShape.Arrow;

    public ControlState State { get; private set; }

    public virtual void OnPointerEnter(PointerEvent e) => Set(ref _isOver, true);

    public virtual void OnPointerExit(PointerEvent e) => Set(ref _isOver, false);

    public virtual void OnPointerDown(PointerEvent e) => Set(ref _isPressed, true);

    public virtual void OnPointerUp(PointerEvent e) => Set(ref _isPressed, false);

    public virtual void OnFocus() => Refresh();

    public virtual void OnBlur() => Refresh();

    /// <summary>Updates the control's state and look, after something on which they depend has changed.</summary>
    public void Refresh()
    {
        if (!IsLive)
            return;
        State = !IsUsable
            ? ControlState.Disabled
            : (_isOver ? ControlState.Over : 0)
                | ((_isPressed && _isOver) || _isFlashing ? ControlState.Pressed : 0)
                | (Scene.System<Keyboard>().Focused == this ? ControlState.Focused : 0);
        Show(State);
    }

    protected override void OnEnable() => Refresh();

    protected override void OnDisable() => _isOver = _isPressed = _isFlashing = false;

    protected void PlaySound()
    {
        if (!string.IsNullOrEmpty(Sound))
            Scene.System<Sounds>().Play(Sound);
    }

    /// <summary>Shows the control as pressed for a moment, after it was used by a key.</summary>
    protected void Flash()
    {
        Set(ref _isFlashing, true);
        _flash?.Cancel();
        _flash = Scene.After(FlashTime, () => Set(ref _isFlashing, false));
    }

    protected virtual void Show(ControlState state)
    {
        var sink = 0f;
        var ringed = false;
        foreach (var component in Node.Components)
            if (component is IStateLook look)
            {
                look.Show(state);
                sink = Math.Max(sink, look.Sink);
                ringed |= look.ShowsFocus;
            }
        Node.Shift = new SkiaSharp.SKPoint(0, sink);
        if (!ringed)
            ShowRing(state.HasFlag(ControlState.Focused));
    }

    private bool GroupsAllow
    {
        get
        {
            for (var node = Node; node != null; node = node.Parent)
                if (node.Get<ControlGroup>() is { Interactable: false })
                    return false;
            return true;
        }
    }

    private void ShowRing(bool shown)
    {
        if (shown)
            Node.GetOrAdd<FocusRing>().Enabled = true;
        else if (Node.Get<FocusRing>() is { } ring)
            ring.Enabled = false;
    }

    private void Set(ref bool field, bool value)
    {
        if (field == value)
            return;
        field = value;
        Refresh();
    }
}
