namespace Kestrune.Client.Features.Leagues;

/// <summary>How the last cycle has ended.</summary>
public sealed class LeaguesEndCyclePopupModel
{
    public int nextLeagueRank { get; set; }

    public int finalPosition { get; set; }

    public ePromotionState promotionState { get; set; }

    /// <summary>The season has ended with it.</summary>
    public bool isLastCycle { get; set; }

    /// <summary>The league in which it was played.</summary>
    public int currentLeagueRank { get; set; }

    /// <summary>It has won something.</summary>
    public bool isEligibleForJackpot { get; set; }
}

/// <summary>What the lobby should tell the player.</summary>
public sealed class LeaguesLobbyNotificationsModel
{
    public int planId { get; set; }

    public bool isPromotionZone { get; set; }

    public bool isLastDayOfCycle { get; set; }

    public bool isLastCycleOfSeason { get; set; }
}

/// <summary>League points that a game has brought.</summary>
public sealed class LeaguesNotifyAwardedLPModel : AwardedEndGameModel
{
    /// <summary>They have reached a milestone.</summary>
    public bool hasUnclaimedProgressBarStage { get; set; }
}

/// <summary>What was collected.</summary>
public sealed class LeaguesCollectionModel
{
    public long coinsBalance { get; set; }

    public QuillmarGoodsList? goods { get; set; }

    /// <summary>There is more.</summary>
    public bool hasUnclaimedRewards { get; set; }

    /// <summary>Whose prize it was; 0 for that of a milestone.</summary>
    public int cycleIndex { get; set; }
}

/// <summary>What the lobby says of the leagues.</summary>
public enum LeaguesTooltipState
{
    none = 0,
    seasonStarted = 1,
    lastDayOfCycle = 2,
    lastCycleOfSeason = 3,
    promotionZone = 4,

    /// <summary>Nobody is told that he may fall.</summary>
    demotionZone = 5,
    endOfCyclePromote = 6,
    endOfCycleDemote = 7,
    endOfCycleStay = 8,
    endOfCycleChest = 9,
    endOfSeason = 10,
    endOfSeasonChest = 11,
}
