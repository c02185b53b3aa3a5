namespace Kestrune.Client.Features.Leagues;

/// <summary>The state of the season, for the lounge and the lobby.</summary>
public abstract partial class BaseLeaguesController
{
    public LeaguesProgressModel? progress => activePlan?.progress;

    public int currentLeagueRank => progress?.currentLeagueRank ?? activePlan?.currentLeagueRank ?? 0;

    public int maxLeagueRank => activePlan is { maxLeagueRank: > 0 and var most } ? most : DEFAULT_MAX_LEAGUE_RANK;

    /// <summary>The prize for the first place in the highest league at the season's end.</summary>
    public QuillmarGoodsList? leagueJackpot => activePlan?.leagueJackpot;

    /// <summary>What the season's prize holds beside the dice.</summary>
    public QuillmarGoodsList goodsBesideDice => BuildDiceFreeGoods(leagueJackpot);

    public bool hasUnclaimedRewards =>
        activePlan?.hasUnclaimedRewards == true
        || HasCollectableProgressBarStage()
        || GetUncollectedCycleChest() != null;

    /// <summary>Whether one cycle has ended, and the next one hasn't begun.</summary>
    public bool isBetweenCycles =>
        activePlan is { planDuration: > 0, cycleEndDateDuration: < 1, nextCycleStartDuration: > 0 };

    public string cycleState => progress?.cycleState ?? "";

    public int currentCycleIndex => progress?.currentCycleIndex ?? 0;

    public int currentCyclePosition => progress?.currentCyclePosition ?? 0;

    /// <summary>The player's entry in the list of competitors; null when there is none.</summary>
    public LeaguesCompetitorModel? playerCompetitor =>
        leagueCompetitors.FirstOrDefault(competitor => IsCompetitorIsPlayer(competitor.currentPosition));

    /// <summary>The player's league points.</summary>
    public long lpBalance => playerCompetitor?.lpBalance ?? 0;

    /// <summary>The league points that the player has seen in the lounge before.</summary>
    public long lastLpSeen => progress?.lastLpSeen ?? 0;

    /// <summary>The league points needed for the last milestone; 0 when no milestones are known.</summary>
    public int lpCap => progressBarMilestones.LastOrDefault()?.threshold ?? 0;

    public IReadOnlyList<LeaguesCycleModel> seasonHistory => progress?.seasonHistory ?? [];

    public IReadOnlyList<LeaguesProgressBarStageModel> progressBarMilestones => progress?.progressBarStages ?? [];

    public IReadOnlyList<LeaguesCompetitorModel> leagueCompetitors => progress?.leagueCompetitors ?? [];

    public int promotionLinePosition => activePlan?.promotionLinePosition ?? 0;

    public int demotionLinePosition => activePlan?.demotionLinePosition ?? 0;

    public int totalCyclesInSeason => activePlan?.numberOfCycles ?? 0;

    /// <summary>
    /// Whether the last places are marked as falling into a lower league: never in the lowest league, nor in the highest during
    /// the season's last cycle.
    /// </summary>
    public bool isDemotionPossible =>
        currentLeagueRank > MIN_LEAGUE_RANK && (currentLeagueRank < maxLeagueRank || !IsLastCycle(currentCycleIndex));

    public bool HasCollectableProgressBarStage() =>
        progressBarMilestones.Any(stage => stage.state == LeaguesProgressBarStageModel.STATE_COMPLETE);

    public LeaguesCycleModel? GetCycleData(int cycleIndex) =>
        seasonHistory.FirstOrDefault(cycle => cycle.cycleIndex == cycleIndex);

    /// <summary>The latest cycle whose prize waits; null for none.</summary>
    public LeaguesCycleModel? GetUncollectedCycleChest() =>
        seasonHistory.LastOrDefault(cycle =>
            cycle is { isCollected: false, cycleState: LeaguesCycleModel.STATE_COMPLETE, hasGoods: true }
        );

    /// <summary>The last finished cycle in which the player took part; null for none.</summary>
    public LeaguesCycleModel? GetLatestSeasonCycle() =>
        seasonHistory
            .Where(cycle => cycle is { isFinished: true, cycleState: not LeaguesCycleModel.STATE_MISSED })
            .MaxBy(cycle => cycle.cycleIndex);

    /// <summary>The player's place in a cycle; 0 for none.</summary>
    public int GetCyclePosition(LeaguesCycleModel? cycle) =>
        cycle?.cycleState == LeaguesCycleModel.STATE_IN_PROGRESS ? currentCyclePosition : cycle?.finalPosition ?? 0;

    public bool IsLastCycle(int cycleIndex) => totalCyclesInSeason >= 1 && cycleIndex + 1 == totalCyclesInSeason;

    public bool IsCompetitorIsPlayer(int position) => position == currentCyclePosition;

    /// <summary>Whether the player has won the season's dice with this cycle, and hasn't collected them yet.</summary>
    public bool IsEligibleForJackpotDice(int cycleIndex) =>
        IsLastCycle(cycleIndex)
        && GetCycleData(cycleIndex)?.cycleState == LeaguesCycleModel.STATE_COMPLETE
        && currentCyclePosition == 1
        && currentLeagueRank == maxLeagueRank
        && leagueJackpot?.GetGood<GoodDice>() != null;
}
