/*
 * Passes each call on to the achievements' controller in Bg.C and keeps no state of its own, so
 * views and other code need not reach for the controller themselves. Some names differ from those
 * they call, such as SendGetPlanCommand, which runs AskForPlan.
 */
namespace Kestrune.Client.Features.Achievements;

/// <summary>Shortcuts to the members of the achievements' controller.</summary>
public static class Achievements
{
    /// <summary>
    /// Looked up anew at each use, so a controller that is replaced in Bg.C is seen at once.
    /// </summary>
    public static BgAchievementsController controller => Bg.C.achievements;

    /// <summary>
    /// Null when the controller has no plan, so callers must check it.
    /// </summary>
    public static AchievementsPlanModel? ActivePlan => controller.activePlan;

    public static bool IsActive() => controller.IsActive();

    public static void OpenPopup() => controller.OpenPopup();

    public static void ExitFeature() => controller.ExitFeature();

    public static void SendGetPlanCommand() => controller.AskForPlan();

    public static void SendGetTablesConfiguration() => controller.SendGetTableConfigCommand();

    public static void SendGetPlanProgressCommand() => controller.SendGetPlanProgressCommand();

    public static void SendRedeemStoreItemsCommand(int offerIndex) =>
        controller.SendRedeemStoreItemsCommand(offerIndex);

    public static void SendCollectMultiDaysProgressBarGoodsCommand(int stepIndex) =>
        controller.SendCollectMultiDaysProgressBarGoodsCommand(stepIndex);

    public static void SendCollectMultiDaysTaskCommand(int day, int taskId) =>
        controller.SendCollectMultiDaysTaskCommand(day, taskId);

    public static void SendCollectDailyProgressBarGoodsCommand(int stepIndex) =>
        controller.SendCollectDailyProgressBarGoodsCommand(stepIndex);

    public static void SendCollectDailyTaskCommand(int taskId) => controller.SendCollectDailyTaskCommand(taskId);

    public static void OnPlanMessageReceived(AchievementsPlanModel plan) => controller.OnPlanMessageRecieved(plan);

    public static void OnTaskCompletedModelRecieved(AchievementsTaskCompletedModel completed) =>
        controller.OnTaskCompleteRecieved(completed);

    /// <summary>
    /// BgAchievementsController ignores an action that has no place or whose place is closed. From
    /// an open lounge it leaves first, and opens the place once the lounge has closed.
    /// </summary>
    public static void CallTaskAction(int actionId) => controller.CallTaskAction(actionId);
}
