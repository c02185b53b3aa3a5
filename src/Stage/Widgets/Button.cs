namespace Kestrune.Stage;

/// <summary>Something to click, by pointer or with Enter and Space.</summary>
public class Button : Control, IPointerClick, IKeyTarget
{
    private double _deafUntil;

    public Signal OnClick { get; } = new();

    /// <summary>Seconds after a click in which further ones don't count, so that a double click does no harm twice.</summary>
    public float Cooldown { get; set; }

    /// <summary>
    /// Seconds after it has come in which clicks don't count. They were meant for what lay there before, which matters where one costs
    /// something.
    /// </summary>
    public float WarmUp { get; set; }

    /// <summary>A click would do nothing now, though the button looks as always.</summary>
    public bool IsResting => Scene.Clock.RealTime < _deafUntil;

    /// <summary>Does what a click does, if the button can be used now.</summary>
    public void Click()
    {
        if (!IsUsable || IsResting)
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

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Primary)
            Click();
    }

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
