using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>Spins when it is clicked. Held for half a second, it spins by itself, until it is pressed again.</summary>
public sealed class SlotsSpinButton : Component, IPointerPress
{
    private const double _autoModeDuration = 0.5;

    [FromView]
    private readonly Node _spinWord = null!,
        _autoWord = null!;

    private Routine? _hold;

    /// <summary>The press has done what it should; its click doesn't spin.</summary>
    private bool _isPressUsed;

    /// <summary>The player wants a spin.</summary>
    public Signal OnPressed { get; } = new();

    public bool IsAutoMode { get; private set; }

    public void SetAutoFalse() => SetAuto(false);

    /// <summary>Goes on by itself.</summary>
    public void ForceAuto()
    {
        SetAuto(true);
        OnPressed.Raise();
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (e.Button != PointerButton.Primary)
            return;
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

    /// <summary>Also by a key.</summary>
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
