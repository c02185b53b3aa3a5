namespace Kestrune.Client.UI;

/// <summary>
/// Lets a click beside a popup act like the back key, which closes most popups. The second click of a double click
/// doesn't count, as the first may have opened the popup.
/// </summary>
public sealed class Surroundings : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent e)
    {
        if (e.Clicks == 1)
            Node.FindAbove<BgPopupBase>()?.OnBackButtonClick();
    }
}
