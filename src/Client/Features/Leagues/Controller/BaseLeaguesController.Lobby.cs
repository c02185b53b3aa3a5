namespace Kestrune.Client.Features.Leagues;

/// <summary>What the lobby tells of the leagues, and which explanations the player has yet to see.</summary>
public abstract partial class BaseLeaguesController
{
    public const string SAVE_KEY_MAIN_FTUE = "Leagues_main_ftue_shown";
    private const int MAX_MAIN_FTUE_SHOW_COUNT = 3;
    private const string SAVE_KEY_SEASON_SEEN_PREFIX = "Leagues_season_seen_";

    /// <summary>Raised when the leagues' tooltip in the lobby may have something else to tell.</summary>
    public Signal onTooltipStateChanged { get; } = new();

    /// <summary>How the last cycle has ended; null when there is nothing to tell the player of it.</summary>
    public LeaguesEndCyclePopupModel? endCyclePopupModel { get; protected set; }

    public LeaguesLobbyNotificationsModel? lobbyNotifications { get; private set; }

    /// <summary>Whether the lounge opens with the page of the season. The lounge resets it.</summary>
    public bool openOnSeasonTab { get; set; }

    /// <summary>Whether the lounge collects the prize of the present cycle after opening. The lounge resets it.</summary>
    public bool collectsWhenOpen { get; set; }

    /// <summary>Whether the lounge is being opened.</summary>
    public bool openPopup => isOpening;

    /// <summary>
    /// Whether the season still has to be explained, which happens once in a season, and in three seasons at most.
    /// </summary>
    public bool needToShowFtue =>
        activePlan is { planId: var id }
        && baseFeature.NeedToShowFtueByPlanId(SAVE_KEY_MAIN_FTUE, MAX_MAIN_FTUE_SHOW_COUNT, id);

    /// <summary>Whether the player has met the leagues before, perhaps on another computer.</summary>
    public bool isExplained =>
        baseFeature.LoadStringValue(SAVE_KEY_MAIN_FTUE) != ""
        || activePlan?.isKnown == true
        || currentLeagueRank > MIN_LEAGUE_RANK;

    private string SeasonSeenKey => $"{SAVE_KEY_SEASON_SEEN_PREFIX}{activePlan?.planId}";

    public virtual void OnEndCyclePopupMessageReceived(LeaguesEndCyclePopupModel result)
    {
        endCyclePopupModel = result;
        SendGetProgressCommand();
        // A prize is known only with the progress, whose arrival refreshes the tooltip.
        if (!result.isEligibleForJackpot)
            onTooltipStateChanged.Raise();
    }

    public void OnLobbyNotificationsReceived(LeaguesLobbyNotificationsModel notifications)
    {
        lobbyNotifications = notifications;
        onTooltipStateChanged.Raise();
    }

    /// <summary>Chooses the most important thing that the tooltip in the lobby should tell.</summary>
    public LeaguesTooltipState ResolveTooltipState()
    {
        if (activePlan == null)
            return LeaguesTooltipState.none;
        var hasChest = GetUncollectedCycleChest() != null;
        if (endCyclePopupModel is { } result)
        {
            hasChest &= result.isEligibleForJackpot;
            return result.isLastCycle
                ? hasChest
                    ? LeaguesTooltipState.endOfSeasonChest
                    : LeaguesTooltipState.endOfSeason
                : hasChest
                    ? LeaguesTooltipState.endOfCycleChest
                    : result.promotionState switch
                    {
                        ePromotionState.promote => LeaguesTooltipState.endOfCyclePromote,
                        ePromotionState.demote => LeaguesTooltipState.endOfCycleDemote,
                        _ => LeaguesTooltipState.endOfCycleStay,
                    };
        }
        return hasChest ? LeaguesTooltipState.endOfCycleChest
            : lobbyNotifications?.isPromotionZone == true ? LeaguesTooltipState.promotionZone
            : lobbyNotifications?.isLastDayOfCycle == true ? LeaguesTooltipState.lastDayOfCycle
            : lobbyNotifications?.isLastCycleOfSeason == true ? LeaguesTooltipState.lastCycleOfSeason
            : IsSeasonFirstSeen() ? LeaguesTooltipState.seasonStarted
            : LeaguesTooltipState.none;
    }

    public virtual void ClearEndCyclePopup()
    {
        if (endCyclePopupModel == null)
            return;
        endCyclePopupModel = null;
        onTooltipStateChanged.Raise();
    }

    public void ClearLobbyNotifications()
    {
        if (lobbyNotifications == null)
            return;
        lobbyNotifications = null;
        onTooltipStateChanged.Raise();
    }

    /// <summary>Whether the player wasn't told yet that this season has begun.</summary>
    public bool IsSeasonFirstSeen() => isActive && !baseFeature.LoadKeyValue(SeasonSeenKey);

    public void MarkSeasonSeen()
    {
        if (activePlan != null)
            baseFeature.SaveKeyValue(SeasonSeenKey, true);
    }

    public void ResetMainFtueSaveKey() => baseFeature.SaveStringValue(SAVE_KEY_MAIN_FTUE, "");

    /// <summary>
    /// Drops the result of the last cycle when the season's history, which is more reliable, says something else.
    /// </summary>
    private void ReconcileEndCyclePopupWithHistory()
    {
        if (
            endCyclePopupModel is { } result
            && GetLatestSeasonCycle() is { } latest
            && latest.cyclePromotionState != result.promotionState
        )
            endCyclePopupModel = null;
    }
}
