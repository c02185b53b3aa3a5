namespace Kestrune.Client.UI;

/// <summary>
/// A switch made of two buttons: the up button is shown while the switch is off, and the down button while it is on.
/// </summary>
public sealed class ToggleButton : Component
{
    private readonly Listeners _listeners = new();

    [FromView]
    private Button _upButton = null!,
        _downButton = null!;

    private bool _isOn;

    public Signal<bool> onValueChanged { get; } = new();

    public bool isOn
    {
        get => _isOn;
        set
        {
            if (_isOn == value)
                return;
            SetValueDirect(value);
            onValueChanged.Raise(value);
        }
    }

    /// <summary>Sets the value without raising an event.</summary>
    public void SetValueDirect(bool isOn)
    {
        _isOn = isOn;
        _upButton.Node.Active = !isOn;
        _downButton.Node.Active = isOn;
    }

    protected override void OnEnable()
    {
        _listeners.Add(_upButton.OnClick, () => isOn = true);
        _listeners.Add(_downButton.OnClick, () => isOn = false);
    }

    protected override void OnDisable() => _listeners.Remove();
}
