namespace Kestrune.Client.Features.Achievements;

/// <summary>The player's progress with the tasks of the day and those for several days.</summary>
public sealed class AchievementsPlanProgressModel
{
    public int status { get; set; }

    public AchievementsMultiDaysTasksTabModel? multiDaysTasksTabModel { get; set; }

    public AchievementsDailyTasksTabModel? dailyTasksTabModel { get; set; }
}

/// <summary>The tasks for several days, by the day on which each begins, with their progress bar and store.</summary>
public sealed class AchievementsMultiDaysTasksTabModel
{
    /// <summary>The player's medals, without those of the day.</summary>
    public long itemsBalance { get; set; }

    public List<AchievementsDayModel>? days { get; set; }

    /// <summary>The steps of the progress bar; null in a plan without one.</summary>
    public List<AchievementsProgressBarRewardModel>? progressBarRewards { get; set; }

    /// <summary>What can be bought for medals; null in a plan without a store.</summary>
    public List<AchievementsStoreOfferModel>? storeOffers { get; set; }
}

/// <summary>The tasks of the day, with their progress bar.</summary>
public sealed class AchievementsDailyTasksTabModel
{
    /// <summary>The player's medals of the day.</summary>
    public long itemsBalance { get; set; }

    public AchievementsDayModel? dayModel { get; set; }

    public List<AchievementsProgressBarRewardModel>? dailyTabProgressBarRewards { get; set; }

    /// <summary>The seconds until the day ends, as the server has told them.</summary>
    public long dailyDuration { get; set; }
}

/// <summary>The tasks of one day of the plan.</summary>
public sealed class AchievementsDayModel
{
    /// <summary>The number of the day in the plan, from 1.</summary>
    public int dayIndex { get; set; }

    public List<AchievementsTaskModel> dailyTasks { get; set; } = [];
}

/// <summary>A task, with the player's progress and the prize.</summary>
public sealed class AchievementsTaskModel
{
    public const string STATE_IN_PROGRESS = "I";
    public const string STATE_COMPLETED = "C";
    public const string STATE_AWARDED = "A";
    public const string STATE_LOCKED = "L";

    /// <summary>The <see cref="actionId"/> of a task that leads to no screen.</summary>
    public const int NO_ACTION = -1;

    /// <summary>The task's number, which is also in the names of its text and its picture.</summary>
    public int id { get; set; }

    public string state { get; set; } = "";

    public float counter { get; set; }

    public int threshold { get; set; }

    /// <summary>The second number in the task's text, such as the double that has to be thrown.</summary>
    public int secondThreshold { get; set; }

    public QuillmarGoodsList taskGoods { get; set; } = new();

    /// <summary>The <see cref="TaskAction"/> that leads to the place where the task is done.</summary>
    public int actionId { get; set; } = NO_ACTION;
}

/// <summary>A step of the achievements' progress bar, with its prize.</summary>
public sealed class AchievementsProgressBarRewardModel
{
    public const string STATE_IN_PROGRESS = "I";
    public const string STATE_COMPLETED = "C";
    public const string STATE_AWARDED = "A";

    /// <summary>The number of medals with which the player reaches the step.</summary>
    public int balance { get; set; }

    public string state { get; set; } = STATE_AWARDED;

    public QuillmarGoodsList awardedGoods { get; set; } = new();
}

/// <summary>An offer of the medal store, which can be bought a number of times.</summary>
public sealed class AchievementsStoreOfferModel
{
    /// <summary>How often the player has bought the offer.</summary>
    public int counter { get; set; }

    /// <summary>How often the offer can be bought.</summary>
    public int threshold { get; set; }

    public QuillmarGoodsList chargedGoods { get; set; } = new();

    public QuillmarGoodsList awardedGoods { get; set; } = new();

    public bool isSoldOut => counter >= threshold;

    /// <summary>The price in medals; 0 for a free offer.</summary>
    public long price => chargedGoods.Goods.FirstOrDefault()?.Quantity ?? 0;
}
