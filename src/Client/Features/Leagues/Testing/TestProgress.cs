namespace Kestrune.Client.Features.Leagues;

/// <summary>A season that <see cref="TestLeaguesComms"/> tells of. Places and leagues are counted from 1, cycles from 0.</summary>
public sealed class TestProgress
{
    public int maxLeagueRank { get; set; } = 7;

    /// <summary>Seconds.</summary>
    public int planDuration { get; set; } = 86400;

    public int mockCompetitorsCount { get; set; } = 10;

    public int mockPlayerPosition { get; set; } = 5;

    public int mockPlayerLeagueRank { get; set; } = 5;

    public int promotionLinePosition { get; set; } = 3;

    public int demotionLinePosition { get; set; } = 8;

    /// <summary>Points of all others; 0 lets their places decide.</summary>
    public long seededOpponentLp { get; set; }

    /// <summary>Points that were given to somebody, by places.</summary>
    public Dictionary<int, long> positionLpDeltas { get; } = [];

    public int numberOfCycles { get; set; } = 8;

    public int currentCycleIndex { get; set; } = 3;

    /// <summary>Seconds until the cycle ends.</summary>
    public int cycleEndDateDuration { get; set; } = 43200;

    /// <summary>Seconds until the next one begins, between two.</summary>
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
}

/// <summary>A cycle of such a season.</summary>
public sealed class SeasonCycleConfig
{
    public int leagueRank { get; set; }

    public int finalPosition { get; set; }

    public bool isCollected { get; set; }

    public bool hasGoods { get; set; }
}

/// <summary>A milestone of such a season.</summary>
public sealed class MilestoneConfig
{
    public int threshold { get; set; }

    public string state { get; set; } = "I";
}
