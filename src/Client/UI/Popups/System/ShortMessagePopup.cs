namespace Kestrune.Client.UI;

/// <summary>Base of short notices, behind which the screen stays nearly as bright as it was.</summary>
public abstract class ShortMessagePopup : BgPopupBase
{
    private const float LIGHT_DUSK = 0.1f;

    [FromView]
    protected readonly TextField _text = null!;

    public override void OnBackButtonClick() { }

    protected override void OnAdded()
    {
        base.OnAdded();
        Bg.C.popups.SetModalAlpha(LIGHT_DUSK);
    }
}
