/*
 * Holds the keys by which the special stickers' views ask for texts and sounds, and the popup
 * whose close button acts as the back button. The text keys go to LocaliseText and the sound names
 * to PlaySound, so a changed value must also exist under that name where these look it up.
 */
namespace Kestrune.Client.Features.Stickers;

/// <summary>Names of sounds and texts that the special stickers use.</summary>
public static class SpecialStickersLounge
{
    public const string TEXT_KEY_TAP_TO_CONTINUE = "special stickers tap to continue text";
    public const string TEXT_KEY_CHECK_ALBUM = "special stickers check album text";
    public const string TEXT_KEY_DOUBLE = "special stickers double";
    public const string TEXT_KEY_OUT_OF_TIME_HEADER = "special stickers out of time header";
    public const string TEXT_KEY_OUT_OF_TIME_BODY = "special stickers out of time body";
    public const string TEXT_KEY_OUT_OF_PICKERS = "special stickers out of pickers";
    public const string TEXT_KEY_DUPLICATE_STICKERS = "special stickers duplicate stickers";
    public const string TEXT_KEY_TOTAL_PRIZE = "special stickers total prize";
    public const string TEXT_KEY_CTA_MAIN_VIEW = "special stickers cta main view";
    public const string TEXT_KEY_DAILY_TIMER_BOARD_RESETS = "special stickers daily timer board resets in";
    public const string TEXT_KEY_PLAN_END_ADDED_TO_ALBUM = "special stickers plan end added to album";

    public const string SOUND_AMBIENT = "stickers_ambient";
    public const string SOUND_TOOLTIP_APPEAR = "stickers_tooltip_appear";
    /// <summary>
    /// Played from two places: by the board when the doors shut after a move to a new tier, and by
    /// animations through SpecialStickersSoundCalls.
    /// </summary>
    public const string SOUND_MOVE_TIER_DOORS_EFFECT = "stickers_move_tier_doors_effect";
}

/// <summary>The popup with the special stickers.</summary>
public sealed class SpecialStickersPopup : BgFeaturePopupBase
{
    /// <summary>Called for the close button, which does the same as the Escape key.</summary>
    public override void OnCloseClick()
    {
        // Comparing with true also covers a missing close button: null isn't true, so nothing
        // happens, just as with a button that is switched off.
        if (closeButton?.button.Interactable == true)
            OnBackButtonClick();
    }
}
