/*
 * Tells the controller that the lounge is placed once the view's references have been injected,
 * and gathers the sound names that views of tile matching pass to PlaySound, so that they share
 * one spelling.
 */
namespace Kestrune.Client.Features.Tiles;

/// <summary>The lounge of tile matching, and names of sounds that it uses.</summary>
public sealed class TileMatchingLounge : BaseLounge<BaseTileMatchingController>
{
    public const string SOUND_AMBIENT = "TileMatching_ambient";
    public const string SOUND_BOOSTER_BAR_FILL = "TileMatching_booster_bar_fill";
    public const string SOUND_BOOSTER_RECEIVE = "TileMatching_booster_receive";
    public const string SOUND_LUCKY_DIE_CLICK = "TileMatching_lucky_die_click";
    public const string SOUND_MATCH_THREEE = "TileMatching_match_three";
    public const string SOUND_PLAN_COMPLETE_SCREEN_ENTER = "TileMatching_plan_complete_screen_enter";
    public const string SOUND_REVIVE_SCREEN_BUY_BUTTON = "TileMatching_revive_screen_buy_button";
    public const string SOUND_REVIVE_SCREEN_ENTER = "TileMatching_revive_screen_enter";
    public const string SOUND_TIER_COMPLETE_SCREEN_ENTER = "TileMatching_tier_complete_screen_enter";
    public const string SOUND_TOOLTIP_APPEARANCE = "TileMatching_tooltip_appearance";

    protected override void OnNormalViewInjectReferencesFinish()
    {
        base.OnNormalViewInjectReferencesFinish();
        // Comes after the base call, so the controller hears of the lounge only when the base
        // class has finished its own part of this step.
        _controller.OnLoungePlaced();
    }
}
