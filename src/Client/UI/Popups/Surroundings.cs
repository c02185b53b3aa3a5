namespace Kestrune.Client.UI;

/// <summary>A click beside a popup, which closes it as Escape does.</summary>
public sealed class Surroundings : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Primary)
            Node.FindAbove<BgPopupBase>()?.OnBackButtonClick();
    }
}
