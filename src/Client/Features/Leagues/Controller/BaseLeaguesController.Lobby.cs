namespace Kestrune.Client.Features.Leagues;

/// <summary>What the lobby says of the leagues, and what a player is shown once.</summary>
public abstract partial class BaseLeaguesController
{
    public const string SAVE_KEY_MAIN_FTUE = "Leagues_main_ftue_shown";
    private const int MAX_MAIN_FTUE_SHOW_COUNT = 3;
    private const string SAVE_KEY_SEASON_SEEN_PREFIX = "Leagues_season_seen_";

    /// <summary>The lobby may have something else to say.</summary>
    public Signal onTooltipStateChanged { get; } = new();

    /// <summary>How the last cycle has ended, until the player has seen it.</summary>
    public LeaguesEndCyclePopupModel? endCyclePopupModel { get; private set; }

    public LeaguesLobbyNotificationsModel? lobbyNotifications { get; private set; }

    /// <summary>The lounge opens with the season. The lounge sets it back.</summary>
    public bool openOnSeasonTab { get; set; }

    /// <summary>The lounge collects the prize of the present cycle as soon as it stands. It sets it back.</summary>
    public bool collectsWhenOpen { get; set; }

    /// <summary>The player is on his way into the lounge.</summary>
    public bool openPopup => isOpening;

    /// <summary>What the season is about hasn't been explained yet: once in each of the first seasons.</summary>
    public bool needToShowFtue =>
        activePlan is { planId: var id }
        && baseFeature.NeedToShowFtueByPlanId(SAVE_KEY_MAIN_FTUE, MAX_MAIN_FTUE_SHOW_COUNT, id);

    /// <summary>The player knows what leagues are: he has been in the lounge, or has risen, perhaps on another computer.</summary>
    public bool isExplained =>
        baseFeature.LoadStringValue(SAVE_KEY_MAIN_FTUE) != ""
        || activePlan?.isKnown == true
        || currentLeagueRank > MIN_LEAGUE_RANK;

    private string SeasonSeenKey => $"{SAVE_KEY_SEASON_SEEN_PREFIX}{activePlan?.planId}";

    public void OnEndCyclePopupMessageReceived(LeaguesEndCyclePopupModel result)
    {
        endCyclePopupModel = result;
        SendGetProgressCommand();
        // A prize is known only with the progress.
        if (!result.isEligibleForJackpot)
            onTooltipStateChanged.Raise();
    }

    public void OnLobbyNotificationsReceived(LeaguesLobbyNotificationsModel notifications)
    {
        lobbyNotifications = notifications;
        onTooltipStateChanged.Raise();
    }

    /// <summary>What is most important to tell.</summary>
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

    public void ClearEndCyclePopup()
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

    /// <summary>Nobody has told the player that this season has begun.</summary>
    public bool IsSeasonFirstSeen() => isActive && !baseFeature.LoadKeyValue(SeasonSeenKey);

    public void MarkSeasonSeen()
    {
        if (activePlan != null)
            baseFeature.SaveKeyValue(SeasonSeenKey, true);
    }

    public void ResetMainFtueSaveKey() => baseFeature.SaveStringValue(SAVE_KEY_MAIN_FTUE, "");

    /// <summary>The history knows better how the last cycle has ended.</summary>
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
