namespace Kestrune.Client.UI;

/// <summary>
/// Does what the back key does to a popup when the player clicks beside it: most popups close. The second click of a double
/// click doesn't count, as the first may have opened the popup.
/// </summary>
public sealed class Surroundings : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent e)
    {
        if (e is { Button: PointerButton.Primary, Clicks: 1 })
            Node.FindAbove<BgPopupBase>()?.OnBackButtonClick();
    }
}
