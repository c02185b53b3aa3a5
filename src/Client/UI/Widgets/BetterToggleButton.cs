/*
 * Keeps an on/off state and shows one of two containers to match; a press on the button flips the
 * state first and then passes the new value to the callback.
 */
namespace Kestrune.Client.UI;

/// <summary>A switch that changes as soon as it is pressed.</summary>
public sealed class BetterToggleButton : Component
{
    [FromView]
    private readonly CallbackButton _btn = null!;

    [FromView]
    private Node _onContainer = null!,
        _offContainer = null!;

    private Action<bool>? _onValueChanged;
    private bool _isOn;

    public void Init(bool isOn, Action<bool>? onValueChanged)
    {
        SetIsOn(isOn);
        _onValueChanged = onValueChanged;
    }

    /// <summary>
    /// Changes only the state and the containers, without calling the callback, so only presses are
    /// reported.
    /// </summary>
    public void SetIsOn(bool isOn)
    {
        _isOn = isOn;
        _onContainer.Active = isOn;
        _offContainer.Active = !isOn;
    }

    public void OnClick()
    {
        SetIsOn(!_isOn);
        _onValueChanged?.Invoke(_isOn);
    }

    protected override void OnCreate() => _btn.onDownCallback += OnClick;
}
