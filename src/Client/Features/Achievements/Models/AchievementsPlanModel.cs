namespace Kestrune.Client.Features.Achievements;

/// <summary>All that the client knows of the achievements: the plan, the progress, and which tables have stars.</summary>
public sealed class AchievementsModel
{
    public AchievementsPlanModel? Plan { get; set; }

    public AchievementsPlanProgressModel? Progress { get; set; }

    public AchievementsTablePlanConfigModel? Tables { get; set; }
}

/// <summary>A plan of the achievements: several days with tasks.</summary>
public sealed class AchievementsPlanModel
{
    public const string PLAN_TYPE_BAR = "B";
    public const string PLAN_TYPE_DAILY = "D";
    public const string PLAN_TYPE_STORE = "S";

    /// <summary>The seconds until the plan ends, as the server has told them; an open lounge counts them down.</summary>
    public long planDuration { get; set; }

    public int numOfDays { get; set; }

    public AssetsPaths? assetPaths { get; set; }

    /// <summary>What the lounge contains: a bar that tasks for several days fill, only the tasks of the day, or a store.</summary>
    public string planType { get; set; } = "";

    /// <summary>How many tasks waited to be collected when the plan came or a task was last finished.</summary>
    public int uncollectedTaskCount { get; set; }

    /// <summary>The seconds until the day ends, as the server has told them; an open lounge counts them down.</summary>
    public long dailyDuration { get; set; }

    /// <summary>Whether a plan of the achievements is running, which may be another one than this.</summary>
    public bool isActive => Achievements.IsActive();
}

/// <summary>The tables that have a certain number of stars, which some tasks ask for.</summary>
public sealed class AchievementsTableConfigModel : TableConfigData
{
    /// <summary>The number of the tables' stars, less one: 0 for one star, 2 for three.</summary>
    public int taskGpsShift { get; set; }

    public bool isSpecial { get; set; }

    /// <summary>The kinds of games whose tables have the stars; empty for all kinds.</summary>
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
