/*
 * Shows a button for each day of the plan and, through the base class, the tasks of the day in
 * _currentDayIdx. The first progress chooses that day and lets the buttons enter; later progress
 * keeps the player's choice and only refreshes. UpdateDaysView destroys and recreates the buttons,
 * so the enter and exit routines work on copies and skip destroyed ones. StatusOf derives a day's
 * state from the model and decides which days can be opened.
 */
using System.Collections;

namespace Kestrune.Client.Features.Achievements;

/// <summary>The panel with the days of the plan, and the tasks of the chosen day.</summary>
public sealed class AchievementsTaskPanelViewHandler : AchievementsTasksPanel, IAchievementsTasksPanelHandler
{
    /// <summary>
    /// Used to find the last open day. In a plan of 7 days with 5.5 days left, the cast drops the
    /// half: 7 - 5 + 1 = 3, so on day 2 the days 1 to 3 are open.
    /// </summary>
    private const long SecondsOfDay = 24 * 60 * 60;

    /// <summary>The seconds after which the button of the next day enters or leaves.</summary>
    private const float TimeBetweenDays = 0.05f;

    private readonly Dictionary<int, AchievementsDayButton> _daysViews = [];

    [FromView]
    private readonly ScrollView _days = null!;

    [FromView]
    private readonly Template _dayButtonTemplate = null!,
        _currentDayButtonTemplate = null!;

    private int _currentDayIdx = 1;
    private bool _hasEntered;

    protected override IReadOnlyList<AchievementsTaskModel>? Tasks => DayOf(_currentDayIdx)?.dailyTasks;

    protected override int DayIndex => _currentDayIdx;

    protected override string MissingError => "ACHIEVEMENTS MULTI DAYS MODEL IS NULL ??";

    /// <summary>The number of the last day whose tasks can already be seen, which is tomorrow. Later days are locked.</summary>
    private int LastOpenDay =>
        controller.activePlan is { } plan ? plan.numOfDays - (int)(plan.planDuration / SecondsOfDay) + 1 : 0;

    public void OnMultiDaysTaskCollected(AchievementsCollectMultiDaysTaskModel model)
    {
        // The player may have changed the day before the answer came. The task then has no row
        // here, so its prize is shown in the middle.
        if (model.dayIndex == _currentDayIdx)
            OnTaskCollected(model.taskId, model.awardedGoods);
        else
            ShowInMiddle(model.awardedGoods);
        if (DayOf(model.dayIndex) is not { } day)
            return;
        if (!_daysViews.TryGetValue(model.dayIndex, out var button))
        {
            QuillmarLogger.Warn("Couldn't update day status in achievements");
            return;
        }
        // The status is read from the model, so the task must be marked as awarded there before
        // this call for the day to count as completed.
        button.SetDayStatus(StatusOf(day));
        if (button.Status == DayStatus.Completed)
            button.PlayMarkEnterAnim();
    }

    public override IEnumerator ExitRoutine()
    {
        // Started first and awaited last, so that the buttons and the tasks leave together and the
        // exit ends when both are done.
        var days = services.StartRoutine(DaysExitRoutine());
        yield return base.ExitRoutine();
        yield return days;
    }

    protected override void OnProgressChange()
    {
        if (_hasEntered)
        {
            if (!Node.IsActiveInTree || isUpdatingTasks)
                return;
            UpdateDaysView();
            UpdateTasksStealth();
            return;
        }
        // Set even when the panel is hidden, and not reset, so that the day is chosen once and
        // later progress doesn't move the player to another one.
        _hasEntered = true;
        _currentDayIdx = FirstDayToShow();
        if (!Node.IsActiveInTree)
            return;
        UpdateViews();
        services.StartRoutine(DaysEnterRoutine());
    }

    protected override void UpdateViews()
    {
        UpdateDaysView();
        base.UpdateViews();
    }

    private IEnumerator DaysEnterRoutine()
    {
        // A copy, since an update during the waits clears the dictionary, which would break a loop
        // over it.
        var days = _daysViews.Values.ToArray();
        // Jumps to the end of the exit animation, so that no button is seen in place before its
        // turn to enter.
        foreach (var day in days)
            day.PlayExitAnim(1);
        foreach (var day in days)
        {
            if (!day.IsDestroyed)
                day.PlayEnterAnim();
            yield return Wait.Seconds(TimeBetweenDays);
        }
    }

    /// <summary>Lets the buttons of the days leave, the last one first.</summary>
    private IEnumerator DaysExitRoutine()
    {
        foreach (var day in _daysViews.Values.Reverse().ToArray())
        {
            if (!day.IsDestroyed)
                day.PlayExitAnim(0);
            yield return Wait.Seconds(TimeBetweenDays);
        }
    }

    private void UpdateDaysView()
    {
        // The chosen day uses another template, so a change of day needs new buttons rather than
        // updated ones.
        Clear(_days);
        _daysViews.Clear();
        // Without a plan the comparison with null is false, and no button is made. A day missing
        // from the model still gets its button.
        for (var index = 1; index <= controller.activePlan?.numOfDays; index++)
            CreateDayView(DayOf(index) ?? new AchievementsDayModel { dayIndex = index });
    }

    private void CreateDayView(AchievementsDayModel day)
    {
        var template = day.dayIndex == _currentDayIdx ? _currentDayButtonTemplate : _dayButtonTemplate;
        var button = template.Create<AchievementsDayButton>(_days.Content);
        _daysViews[day.dayIndex] = button;
        // The status is read at the click, not captured here, because OnMultiDaysTaskCollected can
        // change it later.
        button.SetDay(day.dayIndex, () => OnDayChange(day.dayIndex, button.Status));
        button.SetDayStatus(StatusOf(day));
        // SetDayStatus poses the mark by the previous status, which is Idle for a new button, so a
        // completed day needs its mark set here.
        if (button.Status == DayStatus.Completed)
            button.PlayMarkIdle();
    }

    /// <summary>
    /// The order matters. An empty list must be caught first, as TrueForAll is true for it and the
    /// day would count as completed. A single prize to collect outranks tasks still in progress.
    /// </summary>
    private DayStatus StatusOf(AchievementsDayModel day) =>
        day.dayIndex > LastOpenDay || day.dailyTasks.Count == 0 ? DayStatus.Locked
        : day.dailyTasks.TrueForAll(task => task.state == AchievementsTaskModel.STATE_AWARDED) ? DayStatus.Completed
        : day.dailyTasks.Exists(task => task.state == AchievementsTaskModel.STATE_COMPLETED) ? DayStatus.ToBeCollected
        : DayStatus.Idle;

    private void OnDayChange(int dayIndex, DayStatus status)
    {
        if (status == DayStatus.Locked || isUpdatingTasks)
            return;
        // Set before UpdateViews, which reads it for the button's template and for the tasks.
        _currentDayIdx = dayIndex;
        UpdateViews();
        controller.OnDayButtonClicked(dayIndex);
    }

    private AchievementsDayModel? DayOf(int index) =>
        controller.GetMultiDaysTasksModel()?.days?.Find(day => day.dayIndex == index);

    /// <summary>
    /// The number of the day that is shown first: one with something to collect, or else with something to do, or else 1.
    /// </summary>
    private int FirstDayToShow()
    {
        var days = controller.GetMultiDaysTasksModel()?.days ?? [];
        // A prize on day 3 goes before an unfinished task on day 2. The first search uses StatusOf
        // and so passes over locked days; the second looks at the tasks alone.
        var found =
            days.Find(day => StatusOf(day) == DayStatus.ToBeCollected)
            ?? days.Find(day => day.dailyTasks.Exists(task => task.state == AchievementsTaskModel.STATE_IN_PROGRESS));
        return found?.dayIndex ?? 1;
    }
}
