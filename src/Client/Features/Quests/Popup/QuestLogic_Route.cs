/*
 * Drives the route of a quest: fills the steps with prizes, animates progress, and claims prizes
 * on a click. Init has to run first, since it sets the quest, the config and the view references
 * that the other methods read. OnEnable leads straight to ShowProgress, which sets each step at
 * once and then starts a routine from the old points to the new. Clicks send claims, whose answers
 * start Collect. Both kinds of routine are kept in _shows, and Follow waits for them before it
 * draws a new state.
 */
using System.Collections;
using System.Globalization;

namespace Kestrune.Client.Features.Quests;

/// <summary>
/// Shows a quest whose route comes from the quest's own bundle. Each stage is a step that fills up and then offers its prize.
/// Progress since the last visit is shown step by step.
/// </summary>
public sealed class QuestLogic_Route : Component
{
    private const string Progress = "progress";
    /// <summary>
    /// The layer of the main animator with the states step_1, step_2 and so on; the animators of
    /// the steps are held on layer 0.
    /// </summary>
    private const int Route = 1;

    /// <summary>
    /// Takes goods in as soon as a claim is answered, before Collect delivers them, and is ended in
    /// OnDestroy.
    /// </summary>
    private readonly GoodsOnShow _won = new();
    private readonly List<Routine> _shows = [];
    private LuckPopupConfigModel _config = null!;
    private QuestModel _quest = null!;
    private PromoViewReferences _viewRefs = null!;
    private Animator? _mainAnimator;
    private TextField? _globalProgressTextPercent;
    private Timer? _timer;
    /// <summary>
    /// This and the next two are waiting times in seconds, which keep their defaults unless the
    /// config has an option for them.
    /// </summary>
    private float _delayBeforeProgression = 1;
    private float _delayAfterProgressComplete = 0.5f;
    private float _delayBetweenCollectAndDeliver;

    /// <summary>Raised when the popup should close.</summary>
    public Signal onCloseRequest { get; } = new();

    private static BgBonanzaAdapter Adapter { get; } = new();

    private int LastStep => _quest.questStages.Count - 1;

    /// <summary>
    /// Null if the view has no action button; the last prize is then collected at its own step,
    /// like the others.
    /// </summary>
    private ActionButtonViewReferences? CollectScreen => _viewRefs.actionButtons.FirstOrDefault();

    /// <returns>Whether the view fits the quest.</returns>
    public bool Init(QuestModel quest, LuckPopupConfigModel config)
    {
        (_quest, _config) = (quest, config);
        _mainAnimator = ViewReferencesTools.FindMainAnimator(Node);
        _viewRefs = new PromoViewReferences(Node);
        ViewReferencesTools.HandleSounds(_viewRefs);
        _globalProgressTextPercent = Node.Descendant("nc_global_progress_text_percent")?.Get<TextField>();
        Read("delayBeforeProgression", ref _delayBeforeProgression);
        Read("delayAfterProgressComplete", ref _delayAfterProgressComplete);
        Read("delayBetweenCollectDeliver", ref _delayBetweenCollectAndDeliver);
        // Steps and stages are looked up by the same index, so their counts must match. The check
        // comes before the timer starts and before any step is filled.
        if (_viewRefs.luckPrizes.Count != quest.questStages.Count)
        {
            Bg.ReportError(
                $"the route has {_viewRefs.luckPrizes.Count} steps, and the quest {quest.questStages.Count}"
            );
            return false;
        }
        _timer = ViewReferencesTools.SetupTimerByEndDate(_viewRefs, quest.endDate, OnQuestOver);
        ViewReferencesTools.SetFullscreenContainers(_viewRefs.fullscreenContainers);
        _viewRefs.avatarContainer?.Find<AvatarView>(includeInactive: true)?.SetModel(Bg.M.player);
        TableGroupView.SetTables(_viewRefs.tables);
        foreach (var place in _viewRefs.bigGoodsContainers)
            Bg.C.goods.Get3DGoods().Create(place);
        CollectScreen?.container.Active = false;
        for (var i = 0; i < _viewRefs.luckPrizes.Count; i++)
            Fill(i);
        HandOn();
        return ViewReferencesTools.SetupCloseButtons(_viewRefs, onCloseRequest.Raise);
    }

    /// <summary>Shows the quest's new state, as soon as no progress and no prize is being shown any more.</summary>
    public void Follow(QuestModel quest)
    {
        // The quest is replaced at once, so a routine that is still running reads the new one;
        // only the redraw waits.
        _quest = quest;
        Run(ShowNewest());
    }

    protected override void OnEnable() => ShowProgress();

    private IEnumerator ShowNewest()
    {
        // The list is searched again after each wait, because the answer to a claim can add
        // another routine in the meantime.
        while (_shows.Find(show => !show.IsDone) is { } running)
            yield return running;
        _shows.Clear();
        HandOn();
        ShowProgress();
    }

    /// <summary>Gives the quest to all parts of the view that show something of it.</summary>
    private void HandOn()
    {
        foreach (var part in Node.FindAll<IModelReceiver<QuestModel>>(includeInactive: true))
            part.SetModel(_quest);
    }

    /// <summary>
    /// Shows the player's progress as it was on the last visit, and then animates it up to the present points.
    /// </summary>
    private void ShowProgress()
    {
        // Without remembered points both values are the same, and nothing is animated. They are
        // cleared below so that the next call doesn't repeat the walk.
        var (from, to) = (_quest.shownPoints ?? _quest.currentQuestPoints, _quest.currentQuestPoints);
        _quest.shownPoints = null;
        var (origin, part) = PointAt(from);
        // If points rise from 150 and the targets are 100, 200 and 300, origin is 1: step 0 shows
        // its real state, step 1 its old part, and step 2 gets -1 and stays idle until the
        // animation reaches it.
        for (var i = 0; i <= LastStep; i++)
            ShowStep(
                i,
                from == to || i < origin ? _quest.GetStepState(i)
                    : i == origin ? part
                    : -1
            );
        PlaceRoute(origin, part);
        if (from < to)
            _shows.Add(Run(ShowDeltaProgression(origin, part)));
    }

    protected override void OnDestroy()
    {
        Timer.Dispose(ref _timer);
        _won.End();
    }

    /// <summary>Closes the popup, unless a prize waits in it, which the player would otherwise get only later and unseen.</summary>
    private void OnQuestOver()
    {
        if (!_quest.questStages.Exists(stage => stage.state == QuestStageModel.COLLECTABLE))
            onCloseRequest.Raise();
    }

    private void Read(string option, ref float field)
    {
        // A missing option leaves the field as it is. The invariant culture reads "0.5" the same
        // under any regional setting; text that isn't a number throws.
        if (_config.options.TryGetValue(option, out var text))
            field = float.Parse(text, CultureInfo.InvariantCulture);
    }

    private void Fill(int index)
    {
        var (step, goods) = (_viewRefs.luckPrizes[index], PrizeOf(index));
        step.buttonAction?.OnClick.Add(() => OnStepCollectClicked(index));
        // The texts get the whole prize, even where the container of the last step leaves the
        // great one out.
        ViewReferencesTools.SetTextPrizes(goods, step.textPrize, step.textPrizeLong);
        Adapter.PopulateGoods(
            step.containerGoods,
            index == LastStep ? GetCheapGoods(goods) : goods,
            step.goodsContainerType
        );
    }

    private QuillmarGoodsList PrizeOf(int index) => _quest.questStages[index].goods ?? new();

    /// <summary>Leaves out the great prize if the view shows that in a place of its own.</summary>
    private QuillmarGoodsList GetCheapGoods(QuillmarGoodsList goods) =>
        _viewRefs.bigGoodsContainers.Count > 0 ? goods.RemoveBigGoodsFromGoodsList() : goods;

    /// <summary>
    /// Finds the stage that the player has reached with a number of points, and how much of it is done, from 0 to 1.
    /// </summary>
    private (int Step, float Part) PointAt(long points)
    {
        // Reaching a target exactly completes its stage: with targets 100 and 200, 100 points give
        // index 1. If no target is left, FindIndex returns -1, and the result is the last stage
        // with part 1.
        var step = _quest.questStages.FindIndex(stage => points < stage.targetDicePoints);
        return step < 0 ? (LastStep, 1) : (step, _quest.questStages[step].CompletionAt(points));
    }

    /// <summary>
    /// A state below 0 is idle, from 0 to below 1 it is the part done, 1 means completed with the
    /// prize waiting, and above 1 collected.
    /// </summary>
    private void ShowStep(int index, float state)
    {
        SetPercentageText(_viewRefs.luckPrizes[index].textProgressPercent, state);
        if (AnimatorOf(index) is not { } animator)
            return;
        // Hold leaves an animator at speed 0, where the next state would stand still.
        animator.Speed = 1;
        if (state is >= 0 and < 1)
            Hold(animator, Progress, 0, state);
        else
            animator.Play(
                state < 0 ? "idle"
                : state > 1 ? "collected"
                : "completed"
            );
        if (state == 1 && index == LastStep)
            OpenCollectScreen();
    }

    private IEnumerator ShowDeltaProgression(int origin, float part)
    {
        yield return Wait.Seconds(_delayBeforeProgression);
        var (target, end) = PointAt(_quest.currentQuestPoints);
        // Only the first step starts partway. From step 1 at 0.4 to step 3 at 0.25, step 1 runs
        // from 0.4 to 1, step 2 from 0 to 1, and step 3 from 0 to 0.25.
        for (var step = origin; step <= target; step++, part = 0)
        {
            var to = step < target ? 1 : end;
            // The duration comes from the step's animator, so without one the animation ends here,
            // for later steps too.
            if (AnimatorOf(step) is not { } animator)
                yield break;
            var seconds = animator.PlayFromToNormalizedTimeAndReturnDuration(Progress, part, to);
            var (text, start) = (_viewRefs.luckPrizes[step].textProgressPercent, part);
            _mainAnimator?.Speed = 1;
            _mainAnimator?.Play($"step_{step + 1}", Route, part);
            this.Tween()
                .Number(
                    start,
                    to,
                    seconds,
                    value =>
                    {
                        SetPercentageText(text, (float)value);
                        SetPercentageText(_globalProgressTextPercent, (float)value);
                    }
                );
            yield return Wait.Seconds(seconds);
            // The main animator was started at the right part but given no end, so it is now set
            // to the exact point and stopped.
            PlaceRoute(step, to);
            // Only the target step can end below 1; it is frozen there and skips the completion.
            if (to < 1)
            {
                Hold(animator, Progress, 0, to);
                yield break;
            }
            animator.Play("complete");
            yield return Wait.Seconds(_delayAfterProgressComplete);
            if (step == LastStep)
                OpenCollectScreen();
        }
    }

    private void PlaceRoute(int step, float part)
    {
        SetPercentageText(_globalProgressTextPercent, part);
        if (_mainAnimator?.Has($"step_{step + 1}", Route) == true)
            Hold(_mainAnimator, $"step_{step + 1}", Route, part);
    }

    /// <summary>Lets an animation stand still at a point from 0 to 1.</summary>
    private static void Hold(Animator animator, string state, int layer, float at)
    {
        animator.Play(state, layer, at);
        animator.Speed = 0;
    }

    /// <summary>
    /// Cuts off instead of rounding, so 0.999 gives 99%. Clamping turns the -1 of an idle step into
    /// 0% and a collected step into 100%.
    /// </summary>
    private static void SetPercentageText(TextField? text, float part) =>
        text?.text = $"{(int)(Math.Clamp(part, 0, 1) * 100)}%";

    /// <summary>Collects the prize of a stage; for the last stage, all prizes that still wait.</summary>
    private void OnStepCollectClicked(int index)
    {
        if (_viewRefs.luckPrizes[index].buttonAction is { } button)
            ViewReferencesTools.Pause(button);
        // If the last index is 3 and steps 0 and 2 also wait, the click claims 0, 2 and 3.
        var claimed =
            index == LastStep
                ? Enumerable.Range(0, index).Where(step => _quest.GetStepState(step) == 1).Append(index)
                : [index];
        // The array is made before the first claim is sent, so a state that changes during the
        // loop can't alter it. Steps whose state isn't 1 send nothing.
        foreach (var step in claimed.Where(step => _quest.GetStepState(step) == 1).ToArray())
            Bg.C.quest.SendClaimStageReward(
                _quest.id,
                _quest.questStages[step].stageId,
                goods =>
                {
                    if (goods != null)
                        OnStageCollected(step, goods);
                }
            );
    }

    private void OnStageCollected(int step, QuillmarGoodsList goods)
    {
        // An answer can come when the view is no longer live; the goods are then booked without a
        // show.
        if (!IsLive)
        {
            Bg.C.goods.UpdateGoods(goods);
            return;
        }
        _won.Add(goods);
        _shows.Add(Run(Collect(step, goods)));
    }

    private IEnumerator Collect(int step, QuillmarGoodsList goods)
    {
        // With a collect screen, the last prize flies from there, and the step's own animation and
        // delay are left out.
        var isLast = step == LastStep && CollectScreen != null;
        if (!isLast)
        {
            AnimatorOf(step)?.Speed = 1;
            AnimatorOf(step)?.Play("collect");
            yield return Wait.Seconds(_delayBetweenCollectAndDeliver);
        }
        yield return _won.Deliver(
            isLast ? CollectScreen!.containerGoods : _viewRefs.luckPrizes[step].containerGoods,
            goods
        );
        // Several of these routines can run together, so only one that finds all prizes awarded
        // goes on to close the popup.
        if (!_quest.IsAllAwarded())
            yield break;
        if (!isLast && _mainAnimator?.Has("completed") == true)
        {
            _mainAnimator.Speed = 1;
            yield return _mainAnimator.PlaySingleState("completed");
        }
        Bg.C.quest.SendGetDiceQuestDataCommand();
        Bg.C.quest.UpdateBoostOnTables();
        onCloseRequest.Raise();
    }

    private void OpenCollectScreen()
    {
        if (CollectScreen is not { buttonAction: { } button } screen)
            return;
        var goods = PrizeOf(LastStep);
        screen.container.Active = true;
        Adapter.PopulateGoods(screen.containerGoods, GetCheapGoods(goods), screen.goodsContainerType);
        ViewReferencesTools.SetTextPrizes(goods, screen.textPrize, screen.textPrizeLong);
        // Both ShowStep and ShowDeltaProgression can open the screen, and without this a second
        // opening would make one click claim twice.
        button.OnClick.RemoveAll();
        button.OnClick.Add(() =>
        {
            ViewReferencesTools.Pause(button);
            OnStepCollectClicked(LastStep);
        });
    }

    private Animator? AnimatorOf(int step) =>
        _viewRefs.luckPrizes[step].container.Find<Animator>(includeInactive: true);
}
