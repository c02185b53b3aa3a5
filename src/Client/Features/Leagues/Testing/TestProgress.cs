namespace Kestrune.Client.Features.Leagues;

/// <summary>The season that <see cref="TestLeaguesComms"/> plays. Places and leagues begin with 1, cycles with 0.</summary>
public sealed class TestProgress
{
    /// <summary>The state of the present cycle, a letter of <see cref="LeaguesCycleModel"/>.</summary>
    public string planState { get; set; } = LeaguesCycleModel.STATE_IN_PROGRESS;

    public int maxLeagueRank { get; set; } = 7;

    /// <summary>The seconds until the season ends, counted from each answer.</summary>
    public int planDuration { get; set; } = 86400;

    public int mockCompetitorsCount { get; set; } = 10;

    public int mockPlayerPosition { get; set; } = 5;

    public int mockPlayerLeagueRank { get; set; } = 5;

    public int promotionLinePosition { get; set; } = 3;

    public int demotionLinePosition { get; set; } = 8;

    /// <summary>The points of all competitors but the player; 0 gives them points by their places.</summary>
    public long seededOpponentLp { get; set; }

    /// <summary>The points that cheats have given to competitors, by their places.</summary>
    public Dictionary<int, long> positionLpDeltas { get; } = [];

    public int numberOfCycles { get; set; } = 8;

    public int currentCycleIndex { get; set; } = 3;

    /// <summary>The seconds until the present cycle ends, counted from each answer.</summary>
    public int cycleEndDateDuration { get; set; } = 432000;

    /// <summary>The seconds until the present cycle ends, for the next answer only; null for the usual number.</summary>
    public int? oneShotCycleDuration { get; set; }

    /// <summary>The seconds until the next cycle begins; used only between two cycles.</summary>
    public int nextCycleStartDuration { get; set; }

    public List<SeasonCycleConfig> cycles { get; } =
    [
        new()
        {
            leagueRank = 7,
            finalPosition = 5,
            hasGoods = true,
        },
        new()
        {
            leagueRank = 6,
            finalPosition = 3,
            hasGoods = true,
        },
        new() { leagueRank = 5, finalPosition = 42 },
        new() { leagueRank = 5 },
        new(),
        new(),
        new(),
        new(),
    ];

    public long lpBalance { get; set; }

    public long lastLpSeen { get; set; }

    public List<MilestoneConfig> milestones { get; } =
    [.. new[] { 100, 250, 500, 800, 1200, 2000 }.Select(points => new MilestoneConfig { threshold = points })];

    /// <summary>Makes a cycle the present one.</summary>
    public void GoTo(int cycleIndex)
    {
        currentCycleIndex = cycleIndex;
        if (cycleIndex < numberOfCycles && cycles.ElementAtOrDefault(cycleIndex) is { leagueRank: 0 } next)
            next.leagueRank = mockPlayerLeagueRank;
    }

    /// <summary>Sets the player's points, and completes the milestones that they reach.</summary>
    public void SetLpBalance(long lpAmount)
    {
        (lastLpSeen, lpBalance) = (lpBalance, lpAmount);
        foreach (var milestone in milestones)
            if (milestone.state != LeaguesProgressBarStageModel.STATE_AWARDED)
                milestone.state = lpAmount < milestone.threshold ? "I" : LeaguesProgressBarStageModel.STATE_COMPLETE;
    }

    /// <summary>Ends the last cycle with the player in the first place of the highest league.</summary>
    public void Win()
    {
        (mockPlayerPosition, mockPlayerLeagueRank, currentCycleIndex) = (1, maxLeagueRank, numberOfCycles);
        var last = cycles[numberOfCycles - 1];
        (last.leagueRank, last.finalPosition) = (maxLeagueRank, 1);
        (last.isCollected, last.hasGoods) = (false, true);
    }
}

/// <summary>A cycle of the season in <see cref="TestProgress"/>.</summary>
public sealed class SeasonCycleConfig
{
    public int leagueRank { get; set; }

    public int finalPosition { get; set; }

    public bool isCollected { get; set; }

    public bool hasGoods { get; set; }
}

/// <summary>A milestone of the season in <see cref="TestProgress"/>.</summary>
public sealed class MilestoneConfig
{
    public int threshold { get; set; }

    public string state { get; set; } = "I";
}
