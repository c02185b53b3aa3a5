namespace Kestrune.LocalServer.Features;

/// <summary>Cheats that let developers change a player's achievements. Days are counted from 1.</summary>
public sealed partial class AchievementsDesk
{
    private const string Cheat = "achievements/cheat";

    [HttpCheat(Cheat, "purgeUserPlan")]
    private void PurgePlan(long player) => Purge(player);

    /// <summary>Resets the multi-day tasks. The player keeps the medals and what they have bought.</summary>
    [HttpCheat(Cheat, "resetPlanTimeSpan")]
    private void ResetDays(long player) => Play(player, (_, progress) => progress.Days = []);

    [HttpCheat(Cheat, "setDailyItemsBalance")]
    private void SetDailyMedals(long player, long quantity) => SetMedals(player, DailyMedal, quantity);

    [HttpCheat(Cheat, "setMultidaysItemsBalance")]
    private void SetMedals(long player, long quantity) => SetMedals(player, Medal, quantity);

    [HttpCheat(Cheat, "setCompletedTasks")]
    private void Complete(long player, int[] taskIds) =>
        Count(player, task => taskIds.Contains(task.Id) ? task.Total : 0);

    /// <summary>Brings the given tasks to one short of their totals, unless they are locked or complete.</summary>
    [HttpCheat(Cheat, "setAlmostCompletedTasks")]
    private void AlmostComplete(long player, int[] taskIds) =>
        Count(player, task => taskIds.Contains(task.Id) ? task.Total - task.Count - 1 : 0);

    [HttpCheat(Cheat, "simulateTaskEvent")]
    private void Simulate(long player, int taskId, int quantity, int iterations) =>
        Count(player, task => task.Id == taskId ? quantity * iterations : 0);

    /// <summary>
    /// Gives one day of the plan the tasks that the plan has for another day. Days after tomorrow have no tasks yet.
    /// </summary>
    [HttpCheat(Cheat, "setMultidaysTasks")]
    private void SetTasks(long player, int day, int configurationId) =>
        Play(
            player,
            (goods, progress) =>
            {
                if (day < 1 || day > progress.Days.Count)
                    return false;
                var other = _plan.Calendar[Math.Clamp(configurationId, 1, _plan.Calendar.Length) - 1];
                progress.Days[day - 1] = Draw(goods, other);
                return true;
            }
        );

    [HttpCheat(Cheat, "completeDayTasks")]
    private void CompleteDay(long player, int day) =>
        Count(
            player,
            task => task.Total,
            progress => progress.Days.Take(progress.Today).ElementAtOrDefault(day - 1) ?? []
        );

    private void SetMedals(long player, string medal, long quantity) =>
        Play(
            player,
            (goods, _) =>
            {
                goods.Set(medal, quantity);
                return true;
            }
        );
}
