using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>Decides whether a tooltip is due when a view asks for it. Most tooltips are shown only once.</summary>
public class TooltipController
{
    /// <summary>
    /// The lowest ratio of the opponent's remaining pips to the player's at which a tooltip suggests doubling.
    /// </summary>
    private const float GoodOdds = 1.2f;

    private const int LevelOfInvitation = 3;

    private readonly Dictionary<TooltipId, Rule> _rules;

    public TooltipController()
    {
        _rules = new Dictionary<TooltipId, Rule>
        {
            [TooltipId.XP_BAR_TOOLTIP] = new(2),
            [TooltipId.DOUBLE_CUBE_TOOLTIP] = new(2),
            [TooltipId.BET_AMOUNT_TOOLTIP] = new(2),
            [TooltipId.BUYIN_TOOLTIP] = Once(8, () => Rounds == 1 && !IsTutorial),
            [TooltipId.TWO_ROUND_TOOLTIP] = Once(0, () => Rounds == 2),
            [TooltipId.TWO_ROUND_SERIES_TOOLTIP] = Once(0, () => Rounds == 2),
            [TooltipId.DOUBLING_TOOLTIP] = Once(0, () => IsAtBoard),
            [TooltipId.CLICK_DOUBLE_TOOLTIP] = Once(8, () => IsAtBoard && IsWorthDoubling && !IsTutorial),
            [TooltipId.AUTO_ROLL_TOOLTIP] = Once(8, () => IsAtBoard && HasLostDouble && !IsTutorial),
            [TooltipId.LEADERBOARD_TOOLTIP] = Once(8, () => Bg.M.player.level == 3 && !IsTutorial),
            [TooltipId.PENALTY_TIMER_TOOLTIP] = Once(8, () => IsAtBoard && !IsTutorial),
        };
    }

    /// <param name="tooltipId">The tooltip. Asking for one that is on the screen does nothing.</param>
    /// <param name="position">The tooltip's place in the scene; null for its usual one.</param>
    public void ShowTooltip(TooltipId tooltipId, SKPoint? position = null)
    {
        if (tooltipId == TooltipId.None || Bg.V.tooltips.IsShown(tooltipId))
            return;
        if (tooltipId == TooltipId.LEADERBOARD_INVITE_TOOLTIP)
        {
            TryInviteFriends();
            return;
        }
        if (!_rules.TryGetValue(tooltipId, out var rule) || !(rule.IsDue() || IsForced))
            return;
        if (rule.IsOnce && !IsForced)
        {
            if (tooltipId.GetWasShown())
                return;
            tooltipId.SetWasShown(true);
        }
        Bg.V.tooltips.ShowTooltip(tooltipId, rule.Seconds, position);
    }

    public void HideTooltips() => Bg.V.tooltips.HideTooltips();

    /// <summary>Suggests once, in a popup, to invite friends to the leaderboard.</summary>
    private static void TryInviteFriends()
    {
        const TooltipId id = TooltipId.LEADERBOARD_INVITE_TOOLTIP;
        if (
            !Bg.C.playWithFriends.isFeatureOpen
            || Bg.V.lobby is not { isDisplayed: true }
            || Bg.M.player.level != LevelOfInvitation
            || id.GetWasShown()
        )
            return;
        id.SetWasShown(true);
        // The leaderboards are still opening now, and are shown again after this popup.
        FrameHooks.OnEnterFrame(() =>
            Bg.C.popups.DisplayPopup(LeaderboardInviteFriendsPopup.Create(), PopupDisplayMode.ShowAndKeep)
        );
    }

    private static bool IsForced => !BgConsts.IsProdcution && Bg.initParams.debug.forceTooltipsDisplay;

    private static bool IsTutorial => Bg.C.schooling.isTutorialActive;

    private static bool IsAtBoard => Bg.V.HasGame();

    private static int Rounds => Bg.M.tournament.rounds?.Count ?? 0;

    private static bool IsWorthDoubling =>
        Bg.M.game.maxDoubleValue >= 2 && (float)Bg.M.game.opponentPointsToWin / Bg.M.game.playerPointsToWin >= GoodOdds;

    /// <summary>
    /// Whether the dice of the player's next turns are thrown without a click, since a double has left nothing to decide before.
    /// </summary>
    private static bool HasLostDouble =>
        Bg.M.game.doubleCubeOwner != BgColor.NoOwner && !Bg.M.game.isWatchGame && !Bg.M.game.CanDouble();

    private static Rule Once(float seconds, Func<bool> isDue) => new(seconds, isDue) { IsOnce = true };

    /// <summary>When a tooltip may be shown, and for how many seconds; with 0 it stays until it is hidden.</summary>
    private sealed record Rule(float Seconds, Func<bool>? Condition = null)
    {
        public bool IsOnce { get; init; }

        public bool IsDue() => Condition?.Invoke() ?? true;
    }
}
