namespace Kestrune.Client.Features.Achievements;

/// <summary>
/// The achievements: tasks of the day, and longer ones for the whole plan. Keeps the plan and the player's progress, and counts
/// down to the end of the day and of the plan.
/// </summary>
public abstract partial class BaseAchievementsController : FeatureControllerBase
{
    private readonly FeatureTimer _dailyTimer = new();
    private AchievementsModel _model = new();

    protected BaseAchievementsController()
        : base("achievements")
    {
        _owed = new(this);
        onDailyTimerEnd.Add(OnDailyEnd);
        Bg.M.goods.onChange.Add(UpdateBalances);
        Answer();
    }

    /// <summary>False, since the achievements have a place of their own on the lobby's shelf and on tables.</summary>
    public override bool isOnShow => false;

    public AchievementsPlanModel? activePlan => _model.Plan;

    public AchievementsPlanProgressModel? progress => _model.Progress;

    public AchievementsTablePlanConfigModel? tables => _model.Tables;

    public override bool isPlanActive => activePlan != null && IsActive();

    public override int indicatorCount => hasTaskToCollect ? 1 : 0;

    /// <summary>Raised when the server has told the player's progress, or the lounge has just opened.</summary>
    public Signal OnProgressChange { get; } = new();

    public Signal onPlanEnd { get; } = new();

    /// <summary>Raised when a task was done, in a game or elsewhere.</summary>
    public Signal onTaskComplete { get; } = new();

    public Signal<int> onDailyTimerUpdate => _dailyTimer.onPlanTimerUpdate;

    public Signal onDailyTimerEnd => _dailyTimer.onPlanTimerEnd;

    public int dailyRemainingSeconds => _dailyTimer.remainingSeconds;

    public int uncollectedTaskCount => activePlan?.uncollectedTaskCount ?? 0;

    /// <summary>Whether the tasks for several days, or their progress bar, have a prize to collect.</summary>
    public bool anyMultiDaysTaskCompleted =>
        GetMultiDaysTasksModel() is { } tab
        && (tab.days?.Exists(HasCompleted) == true || hasProgressBarRewards(tab.progressBarRewards));

    /// <summary>Whether the tasks of the day, or their progress bar, have a prize to collect.</summary>
    public bool anyDailyTasksCompleted =>
        GetDailyTasksModel() is { } tab
        && ((tab.dayModel is { } day && HasCompleted(day)) || hasProgressBarRewards(tab.dailyTabProgressBarRewards));

    public bool hasTaskToCollect =>
        progress == null ? uncollectedTaskCount > 0 : anyMultiDaysTaskCompleted || anyDailyTasksCompleted;

    protected override AssetsPaths? assetPaths => activePlan?.assetPaths;

    protected override string infoView =>
        activePlan?.planType switch
        {
            AchievementsPlanModel.PLAN_TYPE_BAR => "infoBar",
            AchievementsPlanModel.PLAN_TYPE_DAILY => "infoDaily",
            _ => "info",
        };

    public static bool hasProgressBarRewards(List<AchievementsProgressBarRewardModel>? steps) =>
        steps?.Exists(step => step.state == AchievementsProgressBarRewardModel.STATE_COMPLETED) == true;

    /// <summary>Whether a plan of the achievements is running.</summary>
    public bool IsActive() => remainingSeconds > 0;

    public AchievementsMultiDaysTasksTabModel? GetMultiDaysTasksModel() => progress?.multiDaysTasksTabModel;

    public AchievementsDailyTasksTabModel? GetDailyTasksModel() => progress?.dailyTasksTabModel;

    /// <summary>The player's medals: those of the tasks for several days, or those of the day.</summary>
    public long BalanceOf(bool isMultiDay) =>
        (isMultiDay ? GetMultiDaysTasksModel()?.itemsBalance : GetDailyTasksModel()?.itemsBalance) ?? 0;

    /// <summary>The stars of a table; null for a table without any.</summary>
    public new AchievementsTableConfigModel? GetTableConfig(TableModel table) =>
        base.GetTableConfig(table) as AchievementsTableConfigModel;

    public void OnPlanMessageRecieved(AchievementsPlanModel plan)
    {
        _model.Plan = plan;
        StartPlanTimerByDuration(plan.planDuration);
        if (tables == null)
            SendGetTableConfigCommand();
        CountDay(plan.dailyDuration);
        onPlanChanged.Raise();
        // The plan also comes after a lost connection, when earlier requests will get no answer.
        if (isLoungeOpen)
        {
            Release();
            onCollectRefused.Raise();
        }
        // The mark on the lobby's shelf follows the progress, since the plan tells nothing of the prizes on the bars.
        SendGetPlanProgressCommand();
    }

    public void OnPlanTablesRecieved(AchievementsTablePlanConfigModel received)
    {
        _model.Tables = received;
        OnConfigDataReceived(received);
    }

    public void OnPlanProgressRecieved(AchievementsPlanProgressModel received)
    {
        if (activePlan == null)
        {
            // The plan has ended while the answer was on its way.
            Release();
            return;
        }
        _model.Progress = received;
        TakeBalances();
        CountDay(received.dailyTasksTabModel?.dailyDuration ?? 0);
        Free();
        if (isOpening && !isLoungeOpen)
            OpenPopup(show: true, fifo: false).Done();
        else
            OnProgressChange.Raise();
        var show = _showPending;
        _showPending = null;
        show?.Invoke();
    }

    public virtual void OnTaskCompleteRecieved(AchievementsTaskCompletedModel completed)
    {
        activePlan?.uncollectedTaskCount = completed.completedMultiTasksCount + completed.completedDailyTasksCount;
        GetSubView<IAchievementsPanelsNotificationHandler>()
            ?.OnTaskComplete(completed.completedMultiTasksCount, completed.completedDailyTasksCount);
        // The known tasks are from before this message.
        if (progress != null)
            SendGetPlanProgressCommand();
        onTaskComplete.Raise();
    }

    public void UpdateActivePlanDuration(long seconds) => activePlan?.planDuration = seconds;

    public void UpdateActiveDailyDuration(long seconds) => activePlan?.dailyDuration = seconds;

    protected override void ForgetPlan()
    {
        (_model, tableConfigs) = (new(), null);
        onTableConfigsChanged.Raise();
        onPlanEnd.Raise();
        onPlanChanged.Raise();
    }

    protected override void ResetUserData()
    {
        _model = new();
        _dailyTimer.RemoveTimer();
        base.ResetUserData();
    }

    /// <summary>Starts the countdown to the end of the day.</summary>
    private void CountDay(long seconds)
    {
        _dailyTimer.RemoveTimer();
        _dailyTimer.StartTimerByDuration(seconds);
    }

    /// <summary>Called at the end of the day: asks for the new tasks, which the mark on the lobby's shelf needs, too.</summary>
    private void OnDailyEnd()
    {
        if (isPlanActive)
            Timer.Delay(1).Done(SendGetProgressCommand);
    }

    internal static bool HasCompleted(AchievementsDayModel day) =>
        day.dailyTasks.Exists(task => task.state == AchievementsTaskModel.STATE_COMPLETED);
}
