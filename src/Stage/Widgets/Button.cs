namespace Kestrune.Stage;

/// <summary>Something to click, by pointer or with Enter and Space.</summary>
public class Button : Control, IPointerClick, IKeyTarget
{
    private double _deafUntil;

    public Signal OnClick { get; } = new();

    /// <summary>Seconds after a click in which further ones don't count, so that a double click does no harm twice.</summary>
    public float Cooldown { get; set; }

    /// <summary>Does what a click does, if the button can be used now.</summary>
    public void Click()
    {
        if (!IsUsable || Scene.Clock.RealTime < _deafUntil)
            return;
        _deafUntil = Scene.Clock.RealTime + Cooldown;
        PlaySound();
        OnClick.Raise();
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
