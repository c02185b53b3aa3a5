namespace Kestrune.Client.Features.Leagues;

/// <summary>The player's result in the last cycle, as the server tells it.</summary>
public sealed class LeaguesEndCyclePopupModel
{
    public int nextLeagueRank { get; set; }

    public int finalPosition { get; set; }

    public ePromotionState promotionState { get; set; }

    /// <summary>Whether the season has ended with the cycle.</summary>
    public bool isLastCycle { get; set; }

    /// <summary>The league in which the cycle was played.</summary>
    public int currentLeagueRank { get; set; }

    /// <summary>Whether the player's place has won a prize.</summary>
    public bool isEligibleForJackpot { get; set; }
}

/// <summary>Received when the lobby should tell the player something about the present cycle.</summary>
public sealed class LeaguesLobbyNotificationsModel
{
    public int planId { get; set; }

    public bool isPromotionZone { get; set; }

    public bool isLastDayOfCycle { get; set; }

    public bool isLastCycleOfSeason { get; set; }
}

/// <summary>Received when a game has brought league points.</summary>
public sealed class LeaguesNotifyAwardedLPModel : AwardedEndGameModel
{
    /// <summary>Whether the points have reached a milestone, whose prize waits.</summary>
    public bool hasUnclaimedProgressBarStage { get; set; }
}

/// <summary>The answer to a request for the prize of a cycle or a milestone.</summary>
public sealed class LeaguesCollectionModel
{
    public long coinsBalance { get; set; }

    public QuillmarGoodsList? goods { get; set; }

    /// <summary>Whether there are more prizes to collect.</summary>
    public bool hasUnclaimedRewards { get; set; }

    /// <summary>The index of the cycle whose prize was collected; always 0 for a milestone.</summary>
    public int cycleIndex { get; set; }
}

/// <summary>What the tooltip in the lobby can tell of the leagues.</summary>
public enum LeaguesTooltipState
{
    none = 0,
    seasonStarted = 1,
    lastDayOfCycle = 2,
    lastCycleOfSeason = 3,
    promotionZone = 4,

    /// <summary>The player may fall into a lower league. This is never shown.</summary>
    demotionZone = 5,
    endOfCyclePromote = 6,
    endOfCycleDemote = 7,
    endOfCycleStay = 8,
    endOfCycleChest = 9,
    endOfSeason = 10,
    endOfSeasonChest = 11,
}
