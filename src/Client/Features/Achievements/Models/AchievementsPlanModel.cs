namespace Kestrune.Client.Features.Achievements;

/// <summary>What is known of the achievements: the plan, how far the player is, and which tables have stars.</summary>
public sealed class AchievementsModel
{
    public AchievementsPlanModel? Plan { get; set; }

    public AchievementsPlanProgressModel? Progress { get; set; }

    public AchievementsTablePlanConfigModel? Tables { get; set; }
}

/// <summary>Some days with tasks. Times are seconds, counted from when the server told them.</summary>
public sealed class AchievementsPlanModel
{
    public const string PLAN_TYPE_BAR = "B";
    public const string PLAN_TYPE_DAILY = "D";
    public const string PLAN_TYPE_STORE = "S";

    /// <summary>Until the plan ends.</summary>
    public long planDuration { get; set; }

    public int numOfDays { get; set; }

    public AssetsPaths? assetPaths { get; set; }

    /// <summary>What the lounge has: a bar for the longer tasks, only those of the day, or a store.</summary>
    public string planType { get; set; } = "";

    /// <summary>Tasks that are done and not yet collected.</summary>
    public int uncollectedTaskCount { get; set; }

    /// <summary>Until the day ends.</summary>
    public long dailyDuration { get; set; }

    /// <summary>Whether a plan runs, whichever this one is.</summary>
    public bool isActive => Achievements.IsActive();
}

/// <summary>Tables at which a game counts for more.</summary>
public sealed class AchievementsTableConfigModel : TableConfigData
{
    /// <summary>0 for one star, 1 for two and 2 for three.</summary>
    public int taskGpsShift { get; set; }

    public bool isSpecial { get; set; }

    /// <summary>Kinds of game that it holds for.</summary>
    public List<string> gameVariants { get; set; } = [];

    public List<string> gameSubVariants { get; set; } = [];
}

/// <summary>All tables that have stars.</summary>
public sealed class AchievementsTablePlanConfigModel : TablePlanConfigModel
{
    public List<AchievementsTableConfigModel> achievementsConfigs { get; } = [];

    public void Add(AchievementsTableConfigModel config)
    {
        achievementsConfigs.Add(config);
        (configs ??= []).Add(config);
    }
}
