using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;
using Seat = Kestrune.Client.Tests.Game.Seat;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server: a game finishes a task, and medals buy something.</summary>
public sealed class AchievementsJourneyTests() : FeatureJourney(experience: Levels.Start(7))
{
    private const int PlayGames = 1;

    private static BgAchievementsController Tasks => Bg.C.achievements;

    [Fact]
    public void A_task_finished_in_a_game_is_told_and_claimed_and_the_store_sells()
    {
        // The mark in the lobby also counts the prizes on the bars, of which the plan tells nothing.
        Await(() => Tasks is { isPlanActive: true, progress: not null });
        AchievementsTester.SetMultiDayItemsBalance(25);
        AchievementsTester.SetAlmostCompletedTasks(PlayGames);
        Await(() => Tasks.GetMultiDaysTasksModel()?.itemsBalance == 25 && IsAlmostDone());
        PlayGame();
        Await(() => Tasks.hasTaskToCollect);
        Await(() => Bg.V.effectsLayer.Find<AchievementsTaskCompleteNotificationView>() != null);
        Bg.C.game.GetSummary()!.CloseSummary();
        Await(IsLobbyClear);

        Tasks.baseFeature.SaveKeyValue("Achievements_main_ftue_shown", true);
        Press(Bg.V.lobby!.footerView.Node.Descendant("achievements")!, "btn");
        Await(() => Tasks.popup is { isDisplayed: true });
        Show(AchievementsPanels.dailyAchievementsPanel);
        Await(() => FindAll<AchievementsSingleTaskView>().Exists(row => Seat.Press(row.Node, "collectButton")));
        Await(() => !IsAnyDone());

        Show(AchievementsPanels.storeRewardsPanel);
        Await(() => FindAll<AchievementsStoreItemView>().Count > 2);
        Press(FindAll<AchievementsStoreItemView>()[2].Node, "btn");
        Await(() => Tasks.GetMultiDaysTasksModel()!.storeOffers![2].counter == 1);
        Tasks.ExitFeature();
        Await(() => !Tasks.isLoungeOpen);
        AssertPaid();
        Assert.Equal(
            Own(goods => (goods.Count(AchievementsDesk.DailyMedal), goods.Count(AchievementsDesk.Medal))),
            (Tasks.GetDailyTasksModel()!.itemsBalance, Tasks.GetMultiDaysTasksModel()!.itemsBalance)
        );
    }

    /// <summary>The server has paid for the task, but its answer was lost with the connection.</summary>
    [Fact]
    public void The_lobby_marks_no_task_that_is_paid()
    {
        Await(() => Tasks.isPlanActive);
        AchievementsTester.SetCompletedTasks(PlayGames);
        Await(() => Tasks.GetDailyTasksModel() != null && IsAnyDone());
        var isBroken = WatchConnection();
        Room.Server.Mischief.Instead["AD"] = "unheard";
        Tasks.SendCollectDailyTaskCommand(PlayGames);
        Await(isBroken);
        Room.Server.Mischief.Stop();
        Await(() => !IsAnyDone());
    }

    private static bool IsAnyDone() =>
        Tasks.GetDailyTasksModel()!.dayModel!.dailyTasks.Exists(task => task.state == "C");

    private static bool IsAlmostDone() =>
        Tasks
            .GetDailyTasksModel()!
            .dayModel!.dailyTasks.Exists(task => task.id == PlayGames && (int)task.counter == task.threshold - 1);

    private static List<T> FindAll<T>()
        where T : class => Tasks.popup!.Node.FindAll<T>();

    private static void Show(AchievementsPanels panel) => Tasks.ChangePanel(panel, null);
}
