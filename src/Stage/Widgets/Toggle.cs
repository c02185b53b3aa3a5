namespace Kestrune.Stage;

/// <summary>
/// A switch with two positions. Its child "on" is shown while the switch is on, its child "off" while it is off.
/// </summary>
public class Toggle : Control, IPointerClick, IKeyTarget
{
    private bool _isOn;

    /// <summary>Raised with the new position after a change by the player or through <see cref="IsOn"/>.</summary>
    public Signal<bool> OnChange { get; } = new();

    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn == value)
                return;
            SetSilently(value);
            if (value)
                Group?.SwitchOffOthers(this);
            OnChange.Raise(value);
        }
    }

    public void SetSilently(bool isOn)
    {
        _isOn = isOn;
        ShowPosition();
    }

    public virtual void OnPointerClick(PointerEvent e) => Flip();

    public virtual bool OnKey(KeyStroke stroke)
    {
        if (stroke.Key is not (Key.Enter or Key.Space))
            return false;
        if (!stroke.IsRepeat)
            Flip();
        return true;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        ShowPosition();
    }

    private void Flip()
    {
        if (!IsUsable || (_isOn && Group is not null))
            return;
        PlaySound();
        IsOn = !_isOn;
    }

    private ToggleGroup? Group => Node?.FindAbove<ToggleGroup>();

    private void ShowPosition()
    {
        if (Node?.Child("on") is { } on)
            on.Active = _isOn;
        if (Node?.Child("off") is { } off)
            off.Active = !_isOn;
    }
}
