using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Achievements;

/// <summary>
/// Base of the lists of tasks. Tasks whose prize can be collected are at the top, and collected ones at the end.
/// </summary>
public abstract class AchievementsTasksPanel : AchievementsLoungeModuleBase, IAchievementsPanel
{
    /// <summary>The seconds in which tasks move to their new places in the list.</summary>
    private const double Rearrange = 0.3;

    private readonly Dictionary<int, AchievementsSingleTaskView> _taskViews = [];

    [FromView]
    private readonly ScrollView _tasks = null!;

    [FromView]
    private readonly Template _singleTaskViewTemplate = null!;

    private Routine? _updateTasksRoutine;

    /// <summary>The seconds after which the next task of the list enters.</summary>
    public float timeBetweenTaskCreation { get; set; } = 0.25f;

    /// <summary>The seconds after which the next task of the list leaves.</summary>
    public float timeBetweenTaskExit { get; set; } = 0.15f;

    /// <summary>Whether the list of tasks is being filled.</summary>
    protected bool isUpdatingTasks { get; private set; }

    /// <summary>The tasks to show; null when the server has told none, which is an error.</summary>
    protected abstract IReadOnlyList<AchievementsTaskModel>? Tasks { get; }

    /// <summary>The number of the plan's day whose tasks are shown, from 1; 0 for the daily tasks.</summary>
    protected abstract int DayIndex { get; }

    /// <summary>What is logged when there are no tasks.</summary>
    protected abstract string MissingError { get; }

    public IEnumerator EnterRoutine()
    {
        UpdateViews();
        yield return Wait.Until(() => !isUpdatingTasks);
    }

    public virtual IEnumerator ExitRoutine()
    {
        yield return Wait.Until(() => !isUpdatingTasks);
        var exit = Task.CompletedTask;
        foreach (var row in _taskViews.Values.OrderBy(row => row.Node.Index).ToArray())
        {
            // The list may have been filled anew meanwhile.
            if (row.IsDestroyed)
                continue;
            exit = row.PlayExitAnim();
            yield return Wait.Seconds(timeBetweenTaskExit);
        }
        yield return exit;
    }

    /// <summary>Updates the rows of the tasks, and lets them move to their new places.</summary>
    public void UpdateTasksStealth()
    {
        if (Sorted() is not { } tasks)
            return;
        if (_taskViews.Count > 0 && tasks.Exists(task => !_taskViews.ContainsKey(task.id)))
        {
            // The tasks were replaced, as on a new day, and the new ones have no rows yet.
            UpdateViews();
            return;
        }
        var before = _taskViews.Values.ToDictionary(row => row, row => row.Node.LocalPosition.Y);
        for (var place = 0; place < tasks.Count; place++)
            if (_taskViews.TryGetValue(tasks[place].id, out var row) && !row.isLeaving)
            {
                row.UpdateTaskView(tasks[place], DayIndex, playAnim: false);
                row.Node.Index = place;
            }
        if (!Node.IsActiveInTree || isUpdatingTasks)
            return;
        Scene.Layouts.Settle();
        foreach (var (row, y) in before)
            Glide(row.Node, y - row.Node.LocalPosition.Y);
    }

    /// <summary>Empties the list of tasks, and fills it anew.</summary>
    protected virtual void UpdateViews()
    {
        if (_updateTasksRoutine != null)
            services.StopRoutine(_updateTasksRoutine);
        isUpdatingTasks = true;
        _updateTasksRoutine = services.StartRoutine(UpdateTasks());
    }

    /// <summary>
    /// Lets a task's prize fly from the task's row, or from the middle of the lounge if the row isn't shown. Called when the
    /// server has paid the prize.
    /// </summary>
    protected void OnTaskCollected(int taskId, QuillmarGoodsList goods)
    {
        if (_taskViews.TryGetValue(taskId, out var row) && row.Node.IsActiveInTree)
            row.OnTaskCollect(goods, UpdateTasksStealth);
        else
            ShowInMiddle(goods);
    }

    protected override void OnSetModel() => Listen(controller.onCollectRefused, UpdateTasksStealth);

    private IEnumerator UpdateTasks()
    {
        Clear(_tasks);
        _taskViews.Clear();
        _tasks.Offset = 0;
        foreach (var task in Sorted() ?? [])
        {
            var row = _singleTaskViewTemplate.Create<AchievementsSingleTaskView>(_tasks.Content);
            _taskViews[task.id] = row;
            row.UpdateTaskView(task, DayIndex, playAnim: true);
            yield return Wait.Seconds(timeBetweenTaskCreation);
        }
        isUpdatingTasks = false;
    }

    private List<AchievementsTaskModel>? Sorted()
    {
        if (Tasks is { } tasks)
            return [.. tasks.OrderBy(GetStatePriority)];
        QuillmarLogger.Error(MissingError);
        return null;
    }

    private static int GetStatePriority(AchievementsTaskModel task) =>
        task.state switch
        {
            AchievementsTaskModel.STATE_COMPLETED => 0,
            AchievementsTaskModel.STATE_IN_PROGRESS => 1,
            AchievementsTaskModel.STATE_LOCKED => 2,
            AchievementsTaskModel.STATE_AWARDED => 3,
            _ => 4,
        };

    /// <summary>Removes all rows from the list. Their places are free at once.</summary>
    protected static void Clear(ScrollView list)
    {
        foreach (var old in list.Content.Children.ToArray())
        {
            old.Active = false;
            old.Destroy();
        }
    }

    private static void Glide(Node row, float way)
    {
        if (way == 0)
            return;
        row.Offset = new SKPoint(0, way);
        row.Tween().Number(way, 0, Rearrange, y => row.Offset = new SKPoint(0, (float)y), Ease.OutCubic);
    }
}
