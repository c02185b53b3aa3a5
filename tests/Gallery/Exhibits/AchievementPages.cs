using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>The achievements, with answers from the server's own desk, in each layout that a plan may have.</summary>
public static class AchievementPages
{
    private const double AfterEntrance = 2.5;

    [Exhibit(After = AfterEntrance)]
    public static void AchievementDays(Node screen) => Open("S");

    [Exhibit(After = AfterEntrance)]
    public static void AchievementDaysBar(Node screen) => Open("B");

    [Exhibit(After = AfterEntrance)]
    public static void AchievementToday(Node screen) => Open("S", "dailyAchievementsButton");

    [Exhibit(After = AfterEntrance)]
    public static void AchievementTodayOnly(Node screen) => Open("D");

    [Exhibit(After = AfterEntrance)]
    public static void AchievementStore(Node screen) => Open("S", "storeRewardsButton");

    /// <summary>The day is over, and its tasks leave the lounge.</summary>
    [Exhibit(After = AfterEntrance + .25, IsMoving = true)]
    public static void AchievementDayOver(Node screen)
    {
        Open("S");
        Timer.Delay((float)AfterEntrance, Bg.C.achievements.onDailyTimerEnd.Raise);
    }

    /// <summary>The notice of a completed task, as it looks outside games.</summary>
    [Exhibit(After = 1.5)]
    public static void AchievementNotice(Node screen)
    {
        Know("S");
        Bg.assets.templates.achievementsNotifcation.Instantiate(Bg.V.effectsLayer);
    }

    [Exhibit(After = 1.5)]
    public static void AchievementNoticeInGame(Node screen)
    {
        Know("S");
        Bg.V.backLayer.Find<LobbyView>()!.Node.Active = false;
        Games.Open(_ => Bg.assets.content.Template("achievements/aside")!.Create(Bg.V.gameEffectsLayer));
    }

    /// <summary>Gives the client a plan in which some tasks are done, some have been collected, and some are under way.</summary>
    /// <param name="type">The layout of the plan: "S" with a store, "B" with a bar, "D" with today's tasks alone.</param>
    public static DeskStand<AchievementsDesk> Know(string type)
    {
        SampleLobby.Fill();
        Bg.M.lobby.achievementsMinLevel = 6;
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        Bg.C.achievements.baseFeature.SaveKeyValue("Achievements_main_ftue_shown", true);
        var desk = Answers.From(host => new AchievementsDesk(host, AchievementsPlan.Load() with { Types = [type] }));
        desk.LogIn();
        desk.Ask("AC");
        desk.Desk.Do(
            desk.Player,
            (goods, progress) =>
            {
                goods.Give(new(AchievementsDesk.Medal, 46), new(AchievementsDesk.DailyMedal, 24));
                Advance(progress.Daily);
                progress.Days.Take(progress.Today).ToList().ForEach(Advance);
                progress.DailySteps.Add(0);
                progress.Bought[2] = 3;
                return true;
            }
        );
        desk.Ask("AC");
        return desk;
    }

    private static void Advance(List<AchievementTask> tasks)
    {
        tasks[0].Count = tasks[1].Count = 1000;
        tasks[1].IsPaid = true;
        tasks[2].Count = tasks[2].Total / 3;
    }

    private static void Open(string type, string tab = "")
    {
        Know(type);
        Bg.C.achievements.OpenPopup(show: true, fifo: true).Done();
        if (tab != "")
            FrameHooks.OnEnterFrame(20, () => Press(tab));
    }

    private static void Press(string tab)
    {
        var button = Bg.C.achievements.popup!.Node.Descendant(tab)!.Get<AchievementsSinglePanelButtonWrapper>()!;
        button.onPointerDown!();
        button.onPointerUp!();
    }
}
