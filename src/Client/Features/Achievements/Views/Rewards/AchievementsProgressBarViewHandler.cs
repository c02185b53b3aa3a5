/*
 * Places the prizes along the bar, fills it, and passes collected goods to the right step. Panel,
 * balance and progress changes and refused collections all lead to UpdateView, which creates
 * missing steps, hands each its reward and animates the bar to ShareOf. isMultiDay selects the
 * rewards and the balance, so it has to be set before the first update. Steps are matched to
 * rewards by index, both when drawing and in CollectStep.
 */
using System.Collections;

namespace Kestrune.Client.Features.Achievements;

/// <summary>
/// A bar that the player's medals fill from prize to prize. Each prize has the same share of the bar, however many medals lead to
/// it.
/// </summary>
public sealed class AchievementsProgressBarViewHandler : AchievementsLoungeModuleBase, IAchievementsProgressBarHandler
{
    private const float MAX_BAR_SIZE_X = 1070.45f;

    /// <summary>The seconds that the bar takes to fill.</summary>
    private const float ProgressBarTweenDur = 0.7f;

    /// <summary>
    /// Grows to the largest number of rewards seen and doesn't shrink; UpdateView hides the surplus
    /// steps.
    /// </summary>
    private readonly List<AchievementsProgressBarStep> _currentProgressBarSteps = [];

    [FromView]
    private readonly Node _stepContainer = null!;

    [FromView]
    private readonly Template _progressBarStepTemplate = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    /// <inheritdoc/>
    public bool isMultiDay { get; set; }

    private List<AchievementsProgressBarRewardModel>? Steps =>
        isMultiDay
            ? controller.GetMultiDaysTasksModel()?.progressBarRewards
            : controller.GetDailyTasksModel()?.dailyTabProgressBarRewards;

    private long Balance => controller.BalanceOf(isMultiDay);

    /// <summary>How much of the bar a number of medals fills, from 0 to 1.</summary>
    /// <param name="balance">The player's medals.</param>
    /// <param name="steps">The medals that each prize needs, in rising order.</param>
    public static float ShareOf(long balance, IReadOnlyList<int> steps)
    {
        // With steps 10, 30 and 60 and a balance of 40, two are reached and 10 of the next 30
        // medals are there: (2 + 10/30) / 3 is about 0.78.
        var reached = steps.TakeWhile(step => step <= balance).Count();
        // Leaves before steps[reached] would be read past the end. No steps give an empty bar, and
        // all reached a full one.
        if (reached == steps.Count)
            return steps.Count == 0 ? 0 : 1;
        var before = reached == 0 ? 0 : steps[reached - 1];
        return (reached + (float)(Math.Max(0, balance) - before) / (steps[reached] - before)) / steps.Count;
    }

    public IEnumerator CollectStepDaily(AchievementsCollectDailyProgressBarGoodsModel model) =>
        CollectStep(model.progressBarIndex, model.awardedGoods);

    public IEnumerator CollectStepMultiday(AchievementsCollectMultiDaysProgressBarGoodsModel model) =>
        CollectStep(model.progressBarIndex, model.awardedGoods);

    protected override void OnSetModel()
    {
        Listen(controller.onPanelChange, _ => UpdateView());
        Listen(controller.onItemBalanceChange, _ => UpdateView());
        Listen(controller.onCollectRefused, UpdateView);
    }

    protected override void OnProgressChange() => UpdateView();

    private void UpdateView()
    {
        if (Steps is not { Count: > 0 } steps)
        {
            QuillmarLogger.Error($"ACHIEVEMENTS {(isMultiDay ? "MULTI DAYS" : "DAILY")} MODEL IS NULL ??");
            return;
        }
        // A hidden bar is left as it is, until one of the listened events comes while it is
        // visible.
        if (!Node.IsActiveInTree)
            return;
        while (_currentProgressBarSteps.Count < steps.Count)
            _currentProgressBarSteps.Add(_progressBarStepTemplate.Create<AchievementsProgressBarStep>(_stepContainer));
        for (var index = 0; index < _currentProgressBarSteps.Count; index++)
        {
            var view = _currentProgressBarSteps[index];
            view.Node.Active = index < steps.Count;
            if (!view.Node.Active)
                continue;
            var (width, height) = (view.Node.Width, view.Node.Height);
            // Centres the prize on the end of its share, to match ShareOf. With four prizes the
            // first is centred at a quarter of the width, and the last at the bar's end.
            view.Node.At(MAX_BAR_SIZE_X * (index + 1) / steps.Count - width / 2, 0, width, height);
            view.SetStepView(steps[index], Balance, isMultiDay, index);
        }
        _progressBar.SetValueAnimated(ShareOf(Balance, [.. steps.Select(step => step.balance)]), ProgressBarTweenDur);
        controller.onProgressBarViewUpdate.Raise();
    }

    private IEnumerator CollectStep(int index, QuillmarGoodsList goods)
    {
        // The goods have already been awarded, so without a matching step they are shown in the
        // middle instead of being dropped.
        if (!_currentProgressBarSteps.ContainsIndex(index) || Steps?.ContainsIndex(index) != true)
        {
            QuillmarLogger.Error($"Cannot Collect Progress Bar Step At Index {index}");
            ShowInMiddle(goods);
            yield break;
        }
        controller.SetProgressBarStepAwarded(Steps[index]);
        yield return _currentProgressBarSteps[index].OnCollect(goods);
    }
}
