/*
 * Ties the named buttons and input fields of a cheat page to the static methods of
 * AchievementsTester, which do the work. Init sets up all the rows, and the class keeps no state
 * of its own. The helper used for a row has to fit the parameters of its method: none, one long,
 * one int, two ints or an array of ints.
 */
namespace Kestrune.Client.Features.Achievements;

/// <summary>The page with cheats for the achievements.</summary>
public sealed class AchievementsCheatsView : BaseCheatsView<BgAchievementsController>
{
    protected override void Init()
    {
        AddButton("_openPopup", AchievementsTester.OpenPopup);
        AddButton("_sendGetPlan", AchievementsTester.SendGetPlan);
        AddButton("_sendGetProgress", AchievementsTester.SendGetPlanProgress);
        // Needs no input, because the tester raises the notification with fixed sample data: task
        // ids 1111 and 1112 and a count of 2.
        AddButton("_showCompletedTaskNotification", AchievementsTester.ShowNotificationFromTaskCompletion);
        AddButton("_btnPurge", AchievementsTester.PurgeUserPlan);
        LongCheatCommand(
            AddButton("_setDailyBalance"),
            AddInput("_dailyBalanceInputField"),
            AchievementsTester.SetDailyItemsBalance
        );
        LongCheatCommand(
            AddButton("_setMultidayBalance"),
            AddInput("_multidayBalanceInputField"),
            AchievementsTester.SetMultiDayItemsBalance
        );
        IntArrayCheatCommand(
            AddButton("_setCompletedTasks"),
            AddInput("_completedTasksInputField"),
            AchievementsTester.SetCompletedTasks
        );
        IntArrayCheatCommand(
            AddButton("_setAlmostCompletedTasks"),
            AddInput("_almostCompletedTasksInputField"),
            AchievementsTester.SetAlmostCompletedTasks
        );
        // The first field belongs to taskId and the second to quantity. Both are ints, so swapped
        // fields would still compile.
        TwoIntsCheatCommands(
            AddButton("_setSimulateTaskProgress"),
            AddInput("_TaskProgressInputField"),
            AddInput("_TaskProgressQuantityInputField"),
            AchievementsTester.SimulateTaskEvent
        );
        IntCheatCommand(
            AddButton("_setDayComplete"),
            AddInput("_dayCompleteInputField"),
            AchievementsTester.SetDayComplete
        );
        TwoIntsCheatCommands(
            AddButton("_setMultidaysConfig"),
            AddInput("_multidayDayConfigInputField"),
            AddInput("_multidayConfigIdInputField"),
            AchievementsTester.SetMultidaysTasks
        );
    }
}
