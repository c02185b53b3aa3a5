using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>Describes achievements for the client: the tasks, the prizes for medals, and the medal store.</summary>
public sealed partial class AchievementsDesk
{
    private object[] DescribePlan(Belongings goods, AchievementsProgress progress) =>
        [
            Ok,
            _plan.Calendar.Length,
            SecondsUntil(progress.Plan.End),
            Skin(Name),
            progress.Type,
            progress.DaysWaiting + progress.DailyWaiting,
            SecondsOfDay,
        ];

    /// <summary>
    /// The reply to a player who collects a prize: what was collected and all tasks as they are now, or a refusal.
    /// </summary>
    private object[] DescribeCollected(Belongings goods, AchievementsProgress progress, object[]? collected) =>
        collected is null
            ? [Refused]
            : [Ok, .. collected, DescribeDays(goods, progress), DescribeToday(goods, progress)];

    private object[] DescribeAll(Belongings goods, AchievementsProgress progress)
    {
        var (medals, dailyMedals) = (goods.Count(Medal), goods.Count(DailyMedal));
        return
        [
            Ok,
            QuillmarMessages.Group(
                medals,
                progress.Type == "B" ? Describe(goods, _plan.Bar, progress.Steps, medals) : Nothing,
                progress.Type == "S"
                    ? _plan.Store.Select((offer, place) => Describe(goods, offer, place, progress))
                    : Nothing,
                DescribeDays(goods, progress)
            ),
            QuillmarMessages.Group(
                dailyMedals,
                Describe(goods, _plan.DailyBar, progress.DailySteps, dailyMedals),
                DescribeToday(goods, progress),
                SecondsOfDay
            ),
        ];
    }

    private CompositeParam DescribeDays(Belongings goods, AchievementsProgress progress) =>
        QuillmarMessages.Group(progress.Days.Select((tasks, day) => Describe(goods, day + 1, tasks, progress.Today)));

    /// <summary>
    /// Describes the daily tasks as a list with a single day, the form in which clients get the multi-day tasks.
    /// </summary>
    private CompositeParam DescribeToday(Belongings goods, AchievementsProgress progress) =>
        QuillmarMessages.Group(QuillmarMessages.Group(Describe(goods, progress.Today, progress.Daily, progress.Today)));

    private Param Describe(Belongings goods, int day, List<AchievementTask> tasks, int today) =>
        QuillmarMessages.Group(day, tasks.Select(task => Describe(goods, task, isLocked: day > today)));

    private Param Describe(Belongings goods, AchievementTask task, bool isLocked) =>
        QuillmarMessages.Group(
            task.Id,
            isLocked ? States.Locked
                : task.IsPaid ? States.Awarded
                : task.IsDone ? States.Complete
                : States.InProgress,
            task.Count,
            task.Total,
            task.Second,
            goods.List(task.Prize),
            _plan.KindOf(task).Action
        );

    private static Param[] Describe(Belongings goods, AchievementsPlan.Step[] bar, HashSet<int> paid, long medals) =>
        [
            .. bar.Select(
                (step, place) =>
                    QuillmarMessages.Group(
                        step.Medals,
                        paid.Contains(place) ? States.Awarded
                            : medals >= step.Medals ? States.Complete
                            : States.InProgress,
                        goods.List(AchievementsPlan.Goods(step.Prize))
                    )
            ),
        ];

    private static Param Describe(
        Belongings goods,
        AchievementsPlan.Offer offer,
        int place,
        AchievementsProgress progress
    ) =>
        QuillmarMessages.Group(
            progress.Bought.GetValueOrDefault(place),
            offer.Times,
            offer.Medals > 0 ? Good.List([new(Medal, offer.Medals)]) : Nothing,
            goods.List(AchievementsPlan.Goods(offer.Goods))
        );

    /// <summary>Describes the tables with stars. Plans without multi-day tasks have none, since only such tasks name these tables.</summary>
    private Param[] DescribeTables(AchievementsProgress progress) =>
        [
            .. (progress.Type == "D" ? [] : _plan.Stars).Select(
                (bet, shift) =>
                    QuillmarMessages.Group(
                        bet,
                        shift + 1 < _plan.Stars.Length ? _plan.Stars[shift + 1] - 1 : int.MaxValue,
                        new[] { TableRewards.EveryTable },
                        0, // items, which games don't bring here
                        Nothing,
                        0, // not only special tables
                        Nothing, // all variants of the game
                        Nothing, // all subvariants
                        shift
                    )
            ),
        ];
}
