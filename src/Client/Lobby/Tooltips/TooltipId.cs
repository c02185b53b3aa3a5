/*
 * Names the tooltips for TooltipController; TooltipIdExtensions builds its storage keys from these
 * names, not the numbers, so a renamed tooltip that was already seen counts as unseen.
 */
namespace Kestrune.Client.Lobby;

/// <summary>The tooltips that explain things on the screen.</summary>
public enum TooltipId
{
    None = 0,
    XP_BAR_TOOLTIP = 1,
    TABLE_RULES_TOOLTIP = 2,
    TOURNAMENT_RULES_TOOLTIP = 3,
    CONTEST_TOOLTIP = 5,
    BUYIN_TOOLTIP = 8,
    CLICK_DOUBLE_TOOLTIP = 9,
    LEADERBOARD_TOOLTIP = 10,
    PENALTY_TIMER_TOOLTIP = 11,
    LEADERBOARD_INVITE_TOOLTIP = 12,
    DOUBLE_CUBE_TOOLTIP = 19,
    TWO_ROUND_TOOLTIP = 22,
    BET_AMOUNT_TOOLTIP = 28,
    DRAG_CHECKER_FROM_BAR_TOOLTIP = 30,
    TWO_ROUND_SERIES_TOOLTIP = 31,
    AUTO_ROLL_TOOLTIP = 32,
}
