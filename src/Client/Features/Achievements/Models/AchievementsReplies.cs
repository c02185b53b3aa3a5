namespace Kestrune.Client.Features.Achievements;

/// <summary>Something was collected. Both lists of tasks come with it, since one may lead to another.</summary>
public abstract class AchievementsCollectModel
{
    public List<AchievementsDayModel>? multiDaysTasks { get; set; }

    public AchievementsDayModel? dailyTasks { get; set; }

    /// <summary>All that it has brought. The messages of tasks don't say it: the task did.</summary>
    public QuillmarGoodsList awardedGoods { get; set; } = new();
}

public sealed class AchievementsCollectDailyTaskModel : AchievementsCollectModel
{
    public int taskId { get; set; }

    /// <summary>Medals of the day that the player has now.</summary>
    public long itemsBalance { get; set; }
}

public sealed class AchievementsCollectMultiDaysTaskModel : AchievementsCollectModel
{
    public int dayIndex { get; set; }

    public int taskId { get; set; }

    /// <summary>Medals that the player has now.</summary>
    public long itemsBalance { get; set; }
}

public sealed class AchievementsCollectDailyProgressBarGoodsModel : AchievementsCollectModel
{
    public int progressBarIndex { get; set; }
}

public sealed class AchievementsCollectMultiDaysProgressBarGoodsModel : AchievementsCollectModel
{
    public int progressBarIndex { get; set; }
}

/// <summary>Medals have bought something.</summary>
public sealed class AchievementsRedeemStoreItemModel
{
    public int offerIndex { get; set; }

    /// <summary>Medals that are left.</summary>
    public long multiDaysItemBalance { get; set; }

    /// <summary>The offer as it is now.</summary>
    public AchievementsStoreOfferModel storeOffer { get; set; } = new();
}

/// <summary>Tasks were done just now.</summary>
public sealed class AchievementsTaskCompletedModel
{
    public List<int> completedTasksIds { get; set; } = [];

    /// <summary>Longer tasks that wait to be collected.</summary>
    public int completedMultiTasksCount { get; set; }

    /// <summary>The same of the day.</summary>
    public int completedDailyTasksCount { get; set; }
}
