namespace Kestrune.Client.Features.Achievements;

/// <summary>The panel with the tasks of the day.</summary>
public sealed class AchievementsDailyPanelViewHandler : AchievementsTasksPanel, IAchievementsDailyPanelHandler
{
    protected override IReadOnlyList<AchievementsTaskModel>? Tasks =>
        controller.GetDailyTasksModel()?.dayModel?.dailyTasks;

    protected override int DayIndex => 0;

    protected override string MissingError => "ACHIEVEMENTS DAILY MODEL IS NULL ??";

    public void OnDailyTaskCollected(AchievementsCollectDailyTaskModel model) =>
        OnTaskCollected(model.taskId, model.awardedGoods);

    /// <summary>Updates the tasks, which a game can advance while the lounge is open.</summary>
    protected override void OnProgressChange()
    {
        if (Node.IsActiveInTree && !isUpdatingTasks)
            UpdateTasksStealth();
    }
}
