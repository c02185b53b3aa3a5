namespace Kestrune.Client.UI;

/// <summary>Closes a popup at a click beside it. Double clicks don't count, as they may have opened the popup.</summary>
public sealed class Surroundings : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent e)
    {
        if (e is { Button: PointerButton.Primary, Clicks: 1 })
            Node.FindAbove<BgPopupBase>()?.OnBackButtonClick();
    }
}
