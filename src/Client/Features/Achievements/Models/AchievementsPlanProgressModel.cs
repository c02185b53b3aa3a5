namespace Kestrune.Client.Features.Achievements;

/// <summary>How far the player is with the tasks of the day, and with the longer ones.</summary>
public sealed class AchievementsPlanProgressModel
{
    public int status { get; set; }

    public AchievementsMultiDaysTasksTabModel? multiDaysTasksTabModel { get; set; }

    public AchievementsDailyTasksTabModel? dailyTasksTabModel { get; set; }
}

/// <summary>The tasks of all days, and what their medals lead to.</summary>
public sealed class AchievementsMultiDaysTasksTabModel
{
    /// <summary>Medals.</summary>
    public long itemsBalance { get; set; }

    public List<AchievementsDayModel>? days { get; set; }

    /// <summary>The steps of the bar; none in a plan without one.</summary>
    public List<AchievementsProgressBarRewardModel>? progressBarRewards { get; set; }

    /// <summary>What medals buy; none in a plan without a store.</summary>
    public List<AchievementsStoreOfferModel>? storeOffers { get; set; }
}

/// <summary>The tasks of the day, and what their medals lead to.</summary>
public sealed class AchievementsDailyTasksTabModel
{
    /// <summary>Medals of the day.</summary>
    public long itemsBalance { get; set; }

    public AchievementsDayModel? dayModel { get; set; }

    public List<AchievementsProgressBarRewardModel>? dailyTabProgressBarRewards { get; set; }

    /// <summary>Seconds until the day ends.</summary>
    public long dailyDuration { get; set; }
}

public sealed class AchievementsDayModel
{
    /// <summary>Counted from 1.</summary>
    public int dayIndex { get; set; }

    public List<AchievementsTaskModel> dailyTasks { get; set; } = [];
}

/// <summary>Something to do so many times.</summary>
public sealed class AchievementsTaskModel
{
    public const string STATE_IN_PROGRESS = "I";
    public const string STATE_COMPLETED = "C";
    public const string STATE_AWARDED = "A";
    public const string STATE_LOCKED = "L";

    /// <summary>No screen leads to it.</summary>
    public const int NO_ACTION = -1;

    /// <summary>Also names its text and its picture.</summary>
    public int id { get; set; }

    public string state { get; set; } = "";

    public float counter { get; set; }

    public int threshold { get; set; }

    /// <summary>The other number in its text.</summary>
    public int secondThreshold { get; set; }

    public QuillmarGoodsList taskGoods { get; set; } = new();

    /// <summary>The <see cref="TaskAction"/> that leads to where it is done.</summary>
    public int actionId { get; set; } = NO_ACTION;
}

/// <summary>A step of a bar, and what it brings.</summary>
public sealed class AchievementsProgressBarRewardModel
{
    public const string STATE_IN_PROGRESS = "I";
    public const string STATE_COMPLETED = "C";
    public const string STATE_AWARDED = "A";

    /// <summary>Medals that lead there.</summary>
    public int balance { get; set; }

    public string state { get; set; } = STATE_AWARDED;

    public QuillmarGoodsList awardedGoods { get; set; } = new();
}

/// <summary>Something that medals buy, so many times.</summary>
public sealed class AchievementsStoreOfferModel
{
    /// <summary>How often it was bought.</summary>
    public int counter { get; set; }

    /// <summary>How often it can be.</summary>
    public int threshold { get; set; }

    public QuillmarGoodsList chargedGoods { get; set; } = new();

    public QuillmarGoodsList awardedGoods { get; set; } = new();

    public bool isSoldOut => counter >= threshold;

    /// <summary>In medals; 0 when it is free.</summary>
    public long price => chargedGoods.Goods.FirstOrDefault()?.Quantity ?? 0;
}
