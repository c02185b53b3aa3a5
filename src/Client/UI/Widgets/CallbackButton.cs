/*
 * Lets the base button handle each pointer event first, then raises a plain event of its own if
 * the primary button was used and this button is usable.
 */
namespace Kestrune.Client.UI;

/// <summary>A button that also raises events when it is pressed and released.</summary>
public class CallbackButton : Button
{
    public event Action? onUpCallback;

    public event Action? onDownCallback;

    public event Action? onClickCallback;

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (ValidateEvent(e))
            onDownCallback?.Invoke();
    }

    public override void OnPointerUp(PointerEvent e)
    {
        base.OnPointerUp(e);
        if (ValidateEvent(e))
            onUpCallback?.Invoke();
    }

    public override void OnPointerClick(PointerEvent e)
    {
        base.OnPointerClick(e);
        // IsUsable is read after the base call, so a change made during that call already decides
        // whether this event is raised.
        if (ValidateEvent(e))
            onClickCallback?.Invoke();
    }

    public bool ValidateEvent(PointerEvent e) => e.Button == PointerButton.Primary && IsUsable;
}
