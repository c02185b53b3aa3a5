namespace Kestrune.Client.Features.Achievements;

/// <summary>Base of the answers to the collection of a prize. Each also brings all tasks as they are now.</summary>
public abstract class AchievementsCollectModel
{
    public List<AchievementsDayModel>? multiDaysTasks { get; set; }

    public AchievementsDayModel? dailyTasks { get; set; }

    /// <summary>The collected prize. The answer for a task lacks it, so the controller takes it from the task.</summary>
    public QuillmarGoodsList awardedGoods { get; set; } = new();
}

/// <summary>The answer to a request for the prize of a daily task.</summary>
public sealed class AchievementsCollectDailyTaskModel : AchievementsCollectModel
{
    public int taskId { get; set; }

    /// <summary>The player's medals of the day.</summary>
    public long itemsBalance { get; set; }
}

/// <summary>The answer to a request for the prize of a task for several days.</summary>
public sealed class AchievementsCollectMultiDaysTaskModel : AchievementsCollectModel
{
    public int dayIndex { get; set; }

    public int taskId { get; set; }

    /// <summary>The player's medals, without those of the day.</summary>
    public long itemsBalance { get; set; }
}

/// <summary>The answer to a request for a prize on the progress bar of the day.</summary>
public sealed class AchievementsCollectDailyProgressBarGoodsModel : AchievementsCollectModel
{
    public int progressBarIndex { get; set; }
}

/// <summary>The answer to a request for a prize on the progress bar of the plan.</summary>
public sealed class AchievementsCollectMultiDaysProgressBarGoodsModel : AchievementsCollectModel
{
    public int progressBarIndex { get; set; }
}

/// <summary>The answer to a purchase in the store.</summary>
public sealed class AchievementsRedeemStoreItemModel
{
    public int offerIndex { get; set; }

    /// <summary>The medals that the player has left.</summary>
    public long multiDaysItemBalance { get; set; }

    /// <summary>The bought offer, as it is after the purchase.</summary>
    public AchievementsStoreOfferModel storeOffer { get; set; } = new();
}

/// <summary>Received when the player has just done some tasks.</summary>
public sealed class AchievementsTaskCompletedModel
{
    public List<int> completedTasksIds { get; set; } = [];

    /// <summary>How many tasks for several days wait to be collected.</summary>
    public int completedMultiTasksCount { get; set; }

    /// <summary>How many tasks of the day wait to be collected.</summary>
    public int completedDailyTasksCount { get; set; }
}
