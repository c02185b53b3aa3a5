namespace Kestrune.Stage;

/// <summary>A button that can be clicked by the pointer or with Enter and Space.</summary>
public class Button : Control, IPointerClick, IKeyTarget
{
    private double _deafUntil;

    public Signal OnClick { get; } = new();

    /// <summary>
    /// Whether Enter and Space click the button while no control has the keyboard focus, and Tab then goes to it first. Only for
    /// buttons that cost nothing and end nothing, such as "OK".
    /// </summary>
    public bool IsDefault { get; set; }

    /// <summary>The seconds after a click in which further clicks are ignored, so that a double click doesn't act twice.</summary>
    public float Cooldown { get; set; }

    /// <summary>
    /// The seconds after the button has appeared in which clicks are ignored, since they were meant for what was there before.
    /// This matters where a click costs something.
    /// </summary>
    public float WarmUp { get; set; }

    /// <summary>
    /// Whether clicks are ignored at the moment because of the <see cref="Cooldown"/> or the <see cref="WarmUp"/>.
    /// </summary>
    public bool IgnoresClicks => Scene.Clock.RealTime < _deafUntil;

    /// <summary>Clicks the button, if it can be used now.</summary>
    public void Click()
    {
        if (!IsUsable || IgnoresClicks)
            return;
        _deafUntil = Scene.Clock.RealTime + Cooldown;
        PlaySound();
        OnClick.Raise();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _deafUntil = Math.Max(_deafUntil, Scene.Clock.RealTime + WarmUp);
    }

    public virtual void OnPointerClick(PointerEvent e) => Click();

    public virtual bool OnKey(KeyStroke stroke)
    {
        if (stroke.Key is not (Key.Enter or Key.Space))
            return false;
        if (stroke.IsRepeat)
            return true;
        Flash();
        Click();
        return true;
    }
}
