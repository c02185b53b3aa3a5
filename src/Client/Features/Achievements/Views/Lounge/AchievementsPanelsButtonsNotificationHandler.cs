/*
 * Switches the marks on two tabs on and off. UpdateNotificationsState works both out afresh from
 * the controller's tasks, once at the start and again after each signal that can change what waits
 * to be collected. OnTaskComplete gets only counts and can only switch marks on, so the next full
 * update has the last word.
 */
namespace Kestrune.Client.Features.Achievements;

/// <summary>Marks each tab behind which something waits to be collected.</summary>
public sealed class AchievementsPanelsButtonsNotificationHandler
    : AchievementsLoungeModuleBase,
        IAchievementsPanelsNotificationHandler
{
    /// <summary>
    /// Null in a layout without this tab; the conditional assignments below then do nothing.
    /// </summary>
    [FromView(Optional = true)]
    private readonly Node? _achievementsTabNotification = null;

    [FromView]
    private readonly Node _dailyTabNotification = null!;

    /// <summary>Called when tasks were finished while the lounge is open.</summary>
    public void OnTaskComplete(int multidayTasksCompleted, int dailyTasksCompleted)
    {
        // A count of 0 leaves a mark as it is, since an earlier task may still wait. With 2 and 0,
        // only the mark for several days is switched on.
        if (dailyTasksCompleted > 0)
            _dailyTabNotification.Active = true;
        if (multidayTasksCompleted > 0)
            _achievementsTabNotification?.Active = true;
    }

    protected override void OnSetModel()
    {
        Listen(controller.onTaskCollected, UpdateNotificationsState);
        Listen(controller.onProgressBarViewUpdate, UpdateNotificationsState);
        Listen(controller.onItemBalanceChange, _ => UpdateNotificationsState());
        UpdateNotificationsState();
    }

    protected override void OnProgressChange() => UpdateNotificationsState();

    private void UpdateNotificationsState()
    {
        _dailyTabNotification.Active =
            controller.IsActive()
            && controller.GetDailyTasksModel()?.dayModel != null
            && controller.anyDailyTasksCompleted;
        // Only plans of this type have a bar behind the tab.
        _achievementsTabNotification?.Active =
            controller.IsActive()
            && controller.GetMultiDaysTasksModel() is { days: { } days }
            && (
                controller.activePlan?.planType == AchievementsPlanModel.PLAN_TYPE_BAR
                    ? controller.anyMultiDaysTaskCompleted
                    : days.Exists(BaseAchievementsController.HasCompleted)
            );
    }
}
