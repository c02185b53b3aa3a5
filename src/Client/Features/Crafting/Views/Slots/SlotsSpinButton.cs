using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>
/// The button that spins the slot machine. Holding it for half a second lets the machine go on by itself, and the next press ends
/// that.
/// </summary>
public sealed class SlotsSpinButton : Component, IPointerPress
{
    private const double _autoModeDuration = 0.5;

    [FromView]
    private readonly Node _spinWord = null!,
        _autoWord = null!;

    private Routine? _hold;

    /// <summary>
    /// Whether the press has already changed the automatic mode, so that its click doesn't spin the slot machine.
    /// </summary>
    private bool _isPressUsed;

    /// <summary>Raised when the slot machine should turn.</summary>
    public Signal OnPressed { get; } = new();

    public bool IsAutoMode { get; private set; }

    public void SetAutoFalse() => SetAuto(false);

    /// <summary>Turns the slot machine, and lets it go on by itself.</summary>
    public void ForceAuto()
    {
        SetAuto(true);
        OnPressed.Raise();
    }

    public void OnPointerDown(PointerEvent e)
    {
        _isPressUsed = IsAutoMode;
        if (IsAutoMode)
            SetAutoFalse();
        else if (Node.Get<Button>()!.IsUsable)
            _hold = Run(Hold());
    }

    public void OnPointerUp(PointerEvent e) => _hold?.Stop();

    protected override void OnCreate()
    {
        SetAuto(false);
        Node.Get<Button>()!.OnClick.Add(OnClick);
    }

    private IEnumerator Hold()
    {
        yield return Wait.Seconds(_autoModeDuration);
        _isPressUsed = true;
        ForceAuto();
    }

    /// <summary>Called for a click or a key on the button: spins the slot machine, or ends its automatic spins.</summary>
    private void OnClick()
    {
        if (_isPressUsed)
            _isPressUsed = false;
        else if (IsAutoMode)
            SetAutoFalse();
        else
            OnPressed.Raise();
    }

    private void SetAuto(bool value)
    {
        IsAutoMode = value;
        (_autoWord.Active, _spinWord.Active) = (value, !value);
    }
}
