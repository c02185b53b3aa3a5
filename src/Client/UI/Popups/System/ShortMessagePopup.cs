namespace Kestrune.Client.UI;

/// <summary>The base of short notices, which the back key doesn't close. Most hardly darken the screen behind them.</summary>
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
