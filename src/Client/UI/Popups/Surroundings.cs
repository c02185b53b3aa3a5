namespace Kestrune.Client.UI;

/// <summary>
/// A click beside a popup, which closes it as Escape does. Whoever clicks twice on what opens the popup means to see it.
/// </summary>
public sealed class Surroundings : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent e)
    {
        if (e is { Button: PointerButton.Primary, Clicks: 1 })
            Node.FindAbove<BgPopupBase>()?.OnBackButtonClick();
    }
}
