namespace Kestrune.Client.Features.Achievements;

/// <summary>The achievements' rows in the cheat panel. Days are counted from 1, steps and offers from 0.</summary>
[CheatClass("Achievements")]
public sealed class AchievementsTester : FeatureTester<AchievementsTester>
{
    private static AchievementsRestComms Cheats => Achievements.controller.restComms;

    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopup() => Achievements.OpenPopup();

    [CheatMethod]
    public static void ClosePopup() => Achievements.ExitFeature();

    [CheatMethod]
    public static void SendGetPlan() => Achievements.SendGetPlanCommand();

    [CheatMethod]
    public static void SendGetTablesPlan() => Achievements.SendGetTablesConfiguration();

    [CheatMethod]
    public static void SendGetPlanProgress() => Achievements.SendGetPlanProgressCommand();

    [CheatMethod]
    public static void SendRedeemStoreItems(int offerIndex) => Achievements.SendRedeemStoreItemsCommand(offerIndex);

    [CheatMethod]
    public static void SendCollectMultiDaysProgressBarGoods(int progressBarPointIndex) =>
        Achievements.SendCollectMultiDaysProgressBarGoodsCommand(progressBarPointIndex);

    [CheatMethod]
    public static void SendCollectMultiDaysTask(int day, int taskId) =>
        Achievements.SendCollectMultiDaysTaskCommand(day, taskId);

    [CheatMethod]
    public static void SendCollectDailyProgressBarGoods(int progressBarPointIndex) =>
        Achievements.SendCollectDailyProgressBarGoodsCommand(progressBarPointIndex);

    [CheatMethod]
    public static void SendCollectDailyTask(int taskId) => Achievements.SendCollectDailyTaskCommand(taskId);

    [CheatMethod]
    public static void PurgeUserPlan() => Change(Cheats.PurgeUserPlan);

    /// <summary>Resets the tasks for several days. The player keeps the medals.</summary>
    [CheatMethod]
    public static void ResetPlanTimeSpan() => Change(Cheats.ResetPlanTimeSpan);

    [CheatMethod]
    public static void SetDailyItemsBalance(long balance) => Change(() => Cheats.SetDailyItemsBalance(balance));

    [CheatMethod]
    public static void SetMultiDayItemsBalance(long balance) => Change(() => Cheats.SetMultiDayItemsBalance(balance));

    [CheatMethod]
    public static void SetCompletedTasks(params int[] completedTasks) =>
        Change(() => Cheats.SetCompletedTasks(completedTasks));

    /// <summary>Brings the tasks with these ids to one step before their end.</summary>
    [CheatMethod]
    public static void SetAlmostCompletedTasks(params int[] completedTasks) =>
        Change(() => Cheats.SetAlmostCompletedTasks(completedTasks));

    /// <summary>Adds progress to a task, as if the player had made it in a game.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SimulateTaskEvent(int taskId, int quantity) => Cheats.SimulateTaskEvent(taskId, quantity);

    [CheatMethod]
    public static void SetDayComplete(int dayId) => Change(() => Cheats.SetDayComplete(dayId));

    /// <summary>Gives a day of the plan the tasks of another day.</summary>
    [CheatMethod]
    public static void SetMultidaysTasks(int dayId, int configId) =>
        Change(() => Cheats.SetMultidaysTasks(dayId, configId));

    [CheatMethod(ClosesPanel = true)]
    public static void CallTaskAction(int actionId) => Achievements.CallTaskAction(actionId);

    [CheatMethod(ClosesPanel = true)]
    public static void ShowNotificationFromTaskCompletion() =>
        Achievements.OnTaskCompletedModelRecieved(
            new() { completedTasksIds = [1111, 1112], completedMultiTasksCount = 2 }
        );

    /// <summary>Lets the plan end after a number of seconds, in this client only.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SetPlanDurationForTesting(int planDuration)
    {
        if (Achievements.ActivePlan is not { } plan)
            return;
        plan.planDuration = plan.dailyDuration = planDuration;
        Achievements.OnPlanMessageReceived(plan);
    }

    /// <summary>Lets the day end after a number of seconds, in this client only.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SetDayDurationForTesting(int dailyDuration)
    {
        if (Achievements.controller.progress is not { dailyTasksTabModel: { } today } progress)
            return;
        today.dailyDuration = dailyDuration;
        Achievements.controller.OnPlanProgressRecieved(progress);
    }

    private static void Change(Action change) => Cheat(change, SendGetPlanProgress);
}
