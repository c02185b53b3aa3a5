/*
 * Keeps a panel in step with one quest: SetModel stores the model and draws the stage number, bar,
 * momentum factor and bag picture from it. The stored model is read again later, by the timer
 * callbacks and by ShowBoostFilling, so SetModel must come first. One timer at most counts down
 * the momentum; it is replaced with each new model and disposed of when the view is removed.
 */
using System.Collections;

namespace Kestrune.Client.Features.Quests;

/// <summary>
/// Shows the player's progress in the quest for which a game counts, and the factor that multiplies the quest's points.
/// </summary>
public sealed class DiceQuestPanelView : BgViewBehaviour, IModelReceiver<QuestModel>
{
    private const float FillTime = 1;
    private const double BagTime = 2.66;

    [FromView]
    private readonly TextField _indicatorTxt = null!,
        _factorTxt = null!,
        _subtitleTxt = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    [FromView]
    private readonly Button _momentumBtn = null!;

    [FromView]
    private readonly MultiImage _momentumFactorImage = null!,
        _boostBg = null!;

    private QuestModel _model = null!;
    private Timer? _timer;

    public Button momentumBtn => _momentumBtn;

    public ProgressBar progressBar => _progressBar;

    public void SetModel(QuestModel model)
    {
        _model = model;
        SetIndicatorText();
        _progressBar.SetValue(model.currentProgressPointByIndex.Completion);
        ShowMomentum(model.currentMomentumStage);
        var bag = Bg.M.lobby.GetTableById(Bg.M.gameCollection.tableId) is { } table
            ? Bg.C.quest.ResolveTableBoost(table)
            : null;
        // The bag picture needs both a boost for the current table and a quest that adds bag
        // points at once, not at the game's end.
        _boostBg.Node.Active = bag != null && model.isBoostQuest;
        if (_boostBg.Node.Active)
            _boostBg.SetSprite($"{bag!.bagId}");
    }

    public void SlideInAndOut() => Node.Get<Animator>()!.Play("Slide");

    /// <summary>
    /// Shows a bag that the player has found, and then fills the bar up to the player's new progress in the stage.
    /// </summary>
    public IEnumerator ShowBoostFilling(QuestBoostModel boost)
    {
        DiceQuestController.ShowBoostAwardedView(boost);
        yield return Wait.Seconds(BagTime);
        // With a stage passed, the bar first runs to its end, and only then does the stage number
        // change and the bar restart from 0. For example, from 0.7 with a new completion of 0.2 it
        // goes 0.7 to 1, then 0 to 0.2. Passing several stages still gives a single full run.
        if (boost.levelsPassed > 0)
        {
            _progressBar.SetValueAnimated(1, FillTime);
            yield return Wait.Seconds(FillTime);
            SetIndicatorText();
        }
        _progressBar.SetValueAnimated(
            _model.currentProgressPointByIndex.Completion,
            FillTime,
            boost.levelsPassed > 0 ? 0 : null
        );
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Timer.Dispose(ref _timer);
    }

    private void SetIndicatorText() => _indicatorTxt.SetTextMapping("quest stage", _model.currentStageIndex + 1);

    private void ShowMomentum(MomentumStageModel? stage)
    {
        // The old timer goes first, since its callbacks would otherwise keep writing to the same
        // subtitle.
        Timer.Dispose(ref _timer);
        var left = (int)((stage?.endDate ?? 0) - Now.Seconds);
        // Without a stage the end date counts as 0, so the time left is negative and this branch
        // is taken. A stage with index 1 lands here too, even with time left.
        if (stage is not { index: > 1 } || left <= 0)
        {
            OnTimerComplete();
            return;
        }
        ShowFactor(stage.factor);
        _timer = new Timer(1, left, OnTimerComplete, UpdateDiceQuestTimer).Start();
        UpdateDiceQuestTimer();
    }

    private void UpdateDiceQuestTimer() => _subtitleTxt.text = Dates.ConvertToHHMMSS(_timer!.remainingCount);

    private void OnTimerComplete()
    {
        _subtitleTxt.SetTextMapping("dice quest player panel momentum txt");
        // The end date is checked because this method also runs for a first stage whose time isn't
        // over, which must keep its points. Expire changes the shared model, so other views of the
        // quest see the reset as well.
        if (_model.currentMomentumStage is { } stage && stage.endDate <= Now.Seconds)
            stage.Expire();
        ShowFactor(1);
    }

    private void ShowFactor(float times)
    {
        _factorTxt.text = FormattableString.Invariant($"X{times}");
        _momentumFactorImage.SetSprite(times > 1 ? "highlight" : "regular");
    }
}
