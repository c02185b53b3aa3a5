/*
 * One dark layer behind the popups both dims the screen and blocks clicks, so its active state and
 * its strength are set separately. Showing a popup stops the music and sets both; SettleModalState
 * later recomputes the blocking from the popups still on the screen.
 */
namespace Kestrune.Client.UI;

/// <summary>Darkens everything behind a popup, and stops the music for some popups.</summary>
public partial class BgPopupManager
{
    public const float MODAL_BG_ALPHA = 0.8f;
    public const float MODAL_BG_ALPHA_DARKER = 0.9f;
    public const float MODAL_BG_ALPHA_PROMO = 0.8f;

    /// <summary>Whether clicks can't reach anything behind the popups.</summary>
    public bool IsBlockingInteraction => _modalBg.Node.IsActiveInTree;

    public void SetModalAlpha(float alpha) => _modalBg.strength = alpha;

    public float GetModalAlpha() => _modalBg.strength;

    public void SetModalState(bool on)
    {
        // Listeners hear only real changes, so repeated calls are harmless.
        if (_modalBg.Node.Active == on)
            return;
        _modalBg.Node.Active = on;
        _modalState.Raise(on);
    }

    private void SettleModalState()
    {
        var isCovered = Shown.Any(shown => shown.catchesPointer);
        SetModalState(isCovered || _areClicksKeptOff);
        // During the click pause the layer fades from view but stays active, so it still blocks.
        if (_areClicksKeptOff && !isCovered)
            _modalBg.FadeOut();
    }

    private void Darken(BgPopupBase popup)
    {
        var target = popup.showModalBackground ? MODAL_BG_ALPHA : 0;
        SetModalAlpha(popup.showDelay > 0 ? 0 : target);
        // With a showDelay of 2, strength stays 0 for two seconds, then becomes 0.8, unless
        // another popup is active by then.
        if (popup.showDelay > 0 && target > 0)
            Timer.Delay(popup.showDelay, () => SetModalAlpha(target), () => _activePopup != popup);
    }

    private static void TryStopBackgroundMusic(BgPopupBase popup)
    {
        if (SilencesMusic(popup))
            Bg.C.sound.StopBackgroundSound();
    }

    private static void TryRestoreBackgroundMusic(BgPopupBase popup)
    {
        if (SilencesMusic(popup) && !Bg.C.schooling.isTutorialActive)
            Bg.C.sound.PlayBackgroundSound();
    }

    /// <summary>
    /// The pattern groups as "is (IFeaturePopup or DisconnectPopup)", so IKeepBackgroundMusicPopup
    /// exempts either kind.
    /// </summary>
    private static bool SilencesMusic(BgPopupBase popup) =>
        popup is not IKeepBackgroundMusicPopup && popup is IFeaturePopup or DisconnectPopup;
}
