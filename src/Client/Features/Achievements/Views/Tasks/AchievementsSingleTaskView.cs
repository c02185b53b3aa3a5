using System.Collections;

namespace Kestrune.Client.Features.Achievements;

/// <summary>A task in the list. It has a look for each state, and buttons that lead to the task or collect its prize.</summary>
public sealed class AchievementsSingleTaskView : Component
{
    private const string ENTER_ANIM_KEY = "enter";
    private const string EXIT_ANIM_KEY = "exit";
    private const string COLLECT_ANIM_KEY = "collect";

    [FromView]
    private readonly AchievementsTaskLook _inProgressParentObject = null!,
        _lockedParentObject = null!,
        _completedParentObject = null!,
        _collectedParentObject = null!;

    [FromView]
    private readonly Button _actionButton = null!,
        _collectButton = null!;

    /// <summary>Shown instead of the action button while the task's place can't be opened.</summary>
    [FromView]
    private readonly Node _inProgressOffActionButton = null!;

    /// <summary>Whether the task was collected and is leaving, so that it isn't updated.</summary>
    public bool isLeaving { get; private set; }

    /// <summary>The seconds from a collection to the moment in which the list is sorted anew.</summary>
    public float collectExitTime { get; set; } = 0.7f;

    private static BaseAchievementsController Controller => Achievements.controller;

    private static IBaseFeature Services => Achievements.controller.baseFeature;

    private Animator Anim => Node.Get<Animator>()!;

    /// <param name="dayId">The number of the task's day, from 1; 0 for a task of the day.</param>
    /// <param name="playAnim">Whether the task enters with an animation.</param>
    public void UpdateTaskView(AchievementsTaskModel task, int dayId, bool playAnim)
    {
        Show(_inProgressParentObject, AchievementsTaskModel.STATE_IN_PROGRESS);
        Show(_lockedParentObject, AchievementsTaskModel.STATE_LOCKED);
        Show(_completedParentObject, AchievementsTaskModel.STATE_COMPLETED);
        Show(_collectedParentObject, AchievementsTaskModel.STATE_AWARDED);
        SubscribeCollectButton(task.id, dayId);
        SubscribeActionButton(task.actionId);
        Anim.KeepStateOnDisable(true);
        if (playAnim)
            Anim.Play(ENTER_ANIM_KEY);

        void Show(AchievementsTaskLook look, string state)
        {
            look.Node.Active = task.state == state;
            if (look.Node.Active)
                look.Show(task);
        }
    }

    /// <summary>Lets the task's prize fly, and has the list sorted anew. Called when the server has paid the prize.</summary>
    /// <param name="goods">The prize, which flies to where it is counted.</param>
    /// <param name="updateTasks">Sorts the list anew, with the collected tasks at its end.</param>
    public void OnTaskCollect(QuillmarGoodsList goods, Action updateTasks)
    {
        _collectButton.Interactable = false;
        Services.StartRoutine(Deliver(goods));
        Services.StartRoutine(Leave(updateTasks));
    }

    /// <summary>Plays the animation with which the task's row leaves. Completes when the row has gone.</summary>
    public Task PlayExitAnim() => Anim.PlayOnce(EXIT_ANIM_KEY);

    private void SubscribeCollectButton(int taskId, int dayId)
    {
        _collectButton.Interactable = true;
        _collectButton.OnClick.RemoveAll();
        _collectButton.OnClick.Add(() =>
        {
            // A second click would ask for a prize that the server has already paid.
            _collectButton.Interactable = false;
            if (dayId == 0)
                Achievements.SendCollectDailyTaskCommand(taskId);
            else
                Achievements.SendCollectMultiDaysTaskCommand(dayId, taskId);
        });
    }

    private void SubscribeActionButton(int actionId)
    {
        _actionButton.OnClick.RemoveAll();
        if (ShowWhetherAvailable(actionId))
            _actionButton.OnClick.Add(() =>
            {
                if (ShowWhetherAvailable(actionId))
                    Controller.CallTaskAction(actionId);
            });
    }

    private bool ShowWhetherAvailable(int actionId)
    {
        var isAvailable = Controller.IsTaskActionAvailable(actionId);
        _actionButton.Node.Active = isAvailable;
        _inProgressOffActionButton.Active = !isAvailable;
        return isAvailable;
    }

    private IEnumerator Deliver(QuillmarGoodsList goods)
    {
        Controller.SetCloseButtonInteractable(false);
        yield return Controller.Deliver(_completedParentObject.goodsContainer, goods);
        Controller.SetCloseButtonInteractable(true);
    }

    private IEnumerator Leave(Action updateTasks)
    {
        isLeaving = true;
        Services.PlaySound("task collected");
        Anim.Play(COLLECT_ANIM_KEY);
        yield return Wait.Seconds(collectExitTime);
        isLeaving = false;
        if (IsDestroyed)
            yield break;
        updateTasks();
        Anim.Play(ENTER_ANIM_KEY);
    }
}

/// <summary>
/// How a task looks in one of its states, with its picture and text. Most states also show the progress and the prize.
/// </summary>
public sealed class AchievementsTaskLook : Component
{
    private const string DESCRIPTION_KEY = "achievements_task_";

    /// <summary>The most goods for which a task has room. Others are paid, but not shown.</summary>
    private const int MostGoods = 2;

    [FromView]
    private readonly Label _descriptionTxt = null!;

    [FromView]
    private readonly Picture _taskMiniImage = null!;

    [FromView(Optional = true)]
    private readonly Label? _quantityTxt = null;

    [FromView(Optional = true)]
    private readonly ProgressBar? _taskProgressBar = null;

    [FromView(Optional = true)]
    private readonly Node? _goodsContainer = null;

    public Node goodsContainer => _goodsContainer!;

    public void Show(AchievementsTaskModel task)
    {
        _taskMiniImage.Sprite = Achievements.controller.GetTaskSprite($"{task.id}");
        Achievements.controller.SetTaskSpriteFromIms($"{task.id}", _taskMiniImage);
        var threshold = Currency.Long(task.threshold);
        _descriptionTxt.Text = $"id: {task.id}";
        Achievements.controller.baseFeature.LocaliseText(
            _descriptionTxt,
            DESCRIPTION_KEY + task.id,
            threshold,
            Currency.Long(task.secondThreshold)
        );
        _quantityTxt?.Text = $"{Currency.Long((long)Math.Min(task.counter, task.threshold))}/{threshold}";
        _taskProgressBar?.SetValue(task.threshold > 0 ? Math.Clamp(task.counter / task.threshold, 0, 1) : 0);
        if (_goodsContainer != null)
            Achievements.controller.baseFeature.PopulateGoods(
                _goodsContainer,
                new QuillmarGoodsList(task.taskGoods.Goods.Take(MostGoods)),
                AchievementsBaseFeature.TASK,
                CurrencyFormat.LONG_NO_DECIMAL
            );
    }
}
