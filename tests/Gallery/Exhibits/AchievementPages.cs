using Kestrune.Client.Common;
using Kestrune.Client.Core;
using Kestrune.Client.Features.Achievements;
using Kestrune.Client.Util;

namespace Kestrune.Gallery;

/// <summary>The achievements, in each layout that a plan may have.</summary>
public static class AchievementPages
{
    private const double AfterEntrance = 2.5;

    [Exhibit(After = AfterEntrance)]
    public static void AchievementDays(Node screen) => Open("S", AchievementsPanels.multiDayAchievementsPanel);

    [Exhibit(After = AfterEntrance)]
    public static void AchievementDaysBar(Node screen) => Open("B", AchievementsPanels.multiDayAchievementsPanel);

    [Exhibit(After = AfterEntrance)]
    public static void AchievementToday(Node screen) => Open("S", AchievementsPanels.dailyAchievementsPanel);

    [Exhibit(After = AfterEntrance)]
    public static void AchievementTodayOnly(Node screen) => Open("D", AchievementsPanels.dailyAchievementsPanel);

    [Exhibit(After = AfterEntrance)]
    public static void AchievementStore(Node screen) => Open("S", AchievementsPanels.storeRewardsPanel);

    /// <summary>In the lobby, after a game.</summary>
    [Exhibit(After = 1.5)]
    public static void AchievementNotice(Node screen)
    {
        Prepare("S");
        Bg.assets.templates.achievementsNotifcation.Instantiate(Bg.V.effectsLayer);
    }

    private static void Open(string type, AchievementsPanels panel)
    {
        Prepare(type);
        var achievements = Bg.C.achievements;
        achievements.OpenPopup(show: true, fifo: true).Done();
        FrameHooks.OnEnterFrame(20, () => Show(panel));
    }

    private static void Show(AchievementsPanels panel)
    {
        if (panel == AchievementsPanels.multiDayAchievementsPanel)
            return;
        var name = panel == AchievementsPanels.storeRewardsPanel ? "storeRewardsButton" : "dailyAchievementsButton";
        Bg.C.achievements.popup!.Node.Descendant(name)!.Get<AchievementsSinglePanelButtonWrapper>()!.onPointerDown!();
    }

    private static void Prepare(string type)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        var achievements = Bg.C.achievements;
        achievements.baseFeature.SaveKeyValue("Achievements_main_ftue_shown", true);
        achievements.OnPlanMessageRecieved(
            new()
            {
                planDuration = 4 * 86400 + 7200,
                numOfDays = 7,
                planType = type,
                dailyDuration = 30000,
                assetPaths = new() { loungePath = "achievements", iconImagePath = "achievements-icon" },
            }
        );
        achievements.OnPlanProgressRecieved(
            new()
            {
                multiDaysTasksTabModel = new()
                {
                    itemsBalance = 46,
                    days =
                    [
                        Day(1, Task(1, "A", 5, 5, Coins(500)), Task(2, "A", 2, 2, Coins(800), Medals(5))),
                        Day(
                            2,
                            Task(3, "C", 4, 4, Coins(1500), Medals(5)),
                            Task(4, "I", 3, 10, Coins(900), Medals(8)),
                            Task(5, "I", 0, 2, Gems(5)),
                            Task(7, "A", 3, 3, Coins(5)),
                            Task(10, "I", 2300, 12000, Coins(900), Medals(8))
                        ),
                        Day(3, Task(6, "I", 22, 45, Coins(1500)), Task(8, "I", 0, 3, Coins(1500))),
                        Day(4, Task(11, "L", 0, 3, Coins(1500), Medals(5)), Task(20, "L", 0, 3, Coins(1500))),
                    ],
                    progressBarRewards =
                        type == "B"
                            ?
                            [
                                Step(10, "A", Coins(500)),
                                Step(30, "C", Gems(5)),
                                Step(60, "I", Coins(5000)),
                                Step(100, "I", Coins(25000)),
                                Step(160, "I", Gems(50)),
                            ]
                            : null,
                    storeOffers =
                    [
                        Offer(0, 1, 0, Coins(500)),
                        Offer(1, 3, 10, Gems(5)),
                        Offer(0, 5, 15, Coins(3000)),
                        Offer(3, 3, 20, Gems(12)),
                        Offer(0, 1, 40, Coins(10000)),
                        Offer(0, 2, 60, Gems(30)),
                        Offer(0, 1, 120, Coins(60000)),
                    ],
                },
                dailyTasksTabModel = new()
                {
                    itemsBalance = 12,
                    dailyDuration = 30000,
                    dayModel = Day(
                        0,
                        Task(1, "C", 3, 3, Coins(300), Daily(4)),
                        Task(2, "I", 1, 2, Coins(600), Daily(6)),
                        Task(12, "I", 1, 2, Coins(600), Daily(6)),
                        Task(21, "I", 1, 8, Daily(6)),
                        Task(3, "A", 1, 2, Coins(600))
                    ),
                    dailyTabProgressBarRewards =
                    [
                        Step(5, "A", Coins(300)),
                        Step(10, "C", Coins(800)),
                        Step(20, "I", Gems(3)),
                        Step(30, "I", Coins(4000)),
                    ],
                },
            }
        );
    }

    private static AchievementsDayModel Day(int index, params AchievementsTaskModel[] tasks) =>
        new() { dayIndex = index, dailyTasks = [.. tasks] };

    private static AchievementsTaskModel Task(
        int id,
        string state,
        int counter,
        int threshold,
        params QuillmarGood[] goods
    ) =>
        new()
        {
            id = id,
            state = state,
            counter = counter,
            threshold = threshold,
            secondThreshold = 6,
            taskGoods = new(goods),
            actionId = id % 2 == 0 ? 1 : 99,
        };

    private static AchievementsProgressBarRewardModel Step(int balance, string state, params QuillmarGood[] goods) =>
        new()
        {
            balance = balance,
            state = state,
            awardedGoods = new(goods),
        };

    private static AchievementsStoreOfferModel Offer(
        int counter,
        int threshold,
        int price,
        params QuillmarGood[] goods
    ) =>
        new()
        {
            counter = counter,
            threshold = threshold,
            awardedGoods = new(goods),
            chargedGoods = price == 0 ? new() : new(Medals(price)),
        };

    private static GoodCoins Coins(long count) => new() { Quantity = count };

    private static GoodGem Gems(long count) => new() { Quantity = count };

    private static GoodAchievementsMultiDay Medals(long count) => new() { Quantity = count };

    private static GoodAchievementsDaily Daily(long count) => new() { Quantity = count };
}
