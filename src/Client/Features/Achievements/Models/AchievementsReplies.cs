namespace Kestrune.Client.Features.Achievements;

/// <summary>The answer to a collection. Both lists of tasks come with it, since one task may lead to another.</summary>
public abstract class AchievementsCollectModel
{
    public List<AchievementsDayModel>? multiDaysTasks { get; set; }

    public AchievementsDayModel? dailyTasks { get; set; }

    /// <summary>All that the collection has brought. For a task it comes from the task, as the message lacks it.</summary>
    public QuillmarGoodsList awardedGoods { get; set; } = new();
}

public sealed class AchievementsCollectDailyTaskModel : AchievementsCollectModel
{
    public int taskId { get; set; }

    /// <summary>The player's medals of the day.</summary>
    public long itemsBalance { get; set; }
}

public sealed class AchievementsCollectMultiDaysTaskModel : AchievementsCollectModel
{
    public int dayIndex { get; set; }

    public int taskId { get; set; }

    /// <summary>The player's medals.</summary>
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

/// <summary>The answer to a purchase in the store.</summary>
public sealed class AchievementsRedeemStoreItemModel
{
    public int offerIndex { get; set; }

    /// <summary>The medals that the player has left.</summary>
    public long multiDaysItemBalance { get; set; }

    /// <summary>The offer after the purchase.</summary>
    public AchievementsStoreOfferModel storeOffer { get; set; } = new();
}

/// <summary>Tells that the player has just done some tasks.</summary>
public sealed class AchievementsTaskCompletedModel
{
    public List<int> completedTasksIds { get; set; } = [];

    /// <summary>How many longer tasks wait to be collected.</summary>
    public int completedMultiTasksCount { get; set; }

    /// <summary>How many tasks of the day wait to be collected.</summary>
    public int completedDailyTasksCount { get; set; }
}
