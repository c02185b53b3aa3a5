/*
 * Animates one podium on a quest's path between dark, in progress and completed. SetModel must
 * come before the view is added, because OnAdded reads the models to paint the die, prize text and
 * lock, and then sets the dark state. ShowState afterwards compares the quest's points with the
 * stage's target and returns the matching coroutine, which the caller has to run.
 */
using System.Collections;
using Kestrune.Client.Game.Art;

namespace Kestrune.Client.Features.Quests;

/// <summary>Shows a stage of the quest as a podium with a die, whose pips give the number of the stage, up to 6.</summary>
public sealed class DiceQuestStageView : BgViewBehaviour
{
    public const float FADE_DURATION = 0.5f;

    [FromView]
    private readonly Node _completedContainer = null!,
        _runningContainer = null!,
        _lock = null!,
        _podiumOn = null!,
        _glow = null!,
        _prizeCoin = null!,
        _vMark = null!;

    [FromView]
    private readonly Panel _indicatorOn = null!,
        _indicatorOff = null!;

    [FromView]
    private readonly TextField _prizeTxt = null!,
        _completedTxt = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    private QuestStageModel _model = null!;
    private QuestModel _diceQuestModel = null!;
    private int _diceId;

    /// <summary>
    /// Counts as 0 when the stage has no goods or none of them are coins, which keeps the coin
    /// hidden in FadeInStage.
    /// </summary>
    private long Coins => _model.goods?.Goods.OfType<GoodCoins>().Sum(coins => coins.Quantity) ?? 0;

    public void SetModel(QuestStageModel stage, QuestModel quest, int diceId) =>
        (_model, _diceQuestModel, _diceId) = (stage, quest, diceId);

    /// <summary>Darkens the podium, unless it is the last one, which has the great prize.</summary>
    public void ShowStartingState()
    {
        // Stage indexes count from 1, so the last of 6 stages has index 6, equal to the count.
        _podiumOn.Active = _model.index == _diceQuestModel.questStages.Count;
        _completedContainer.Active = _runningContainer.Active = _glow.Active = false;
        SetIndicator(false);
    }

    /// <summary>Shows how much of the stage is done, or that it is completed.</summary>
    public IEnumerator ShowState() =>
        _diceQuestModel.currentQuestPoints < _model.targetDicePoints ? ShowRunning() : ShowCompleted();

    /// <summary>
    /// Leaves the podium light and the coin as they are; only FadeInStage turns those on.
    /// </summary>
    public IEnumerator ShowCompleted()
    {
        _completedContainer.Active = true;
        _runningContainer.Active = false;
        SetIndicator(true);
        _completedTxt.Node.Tween().Fade(1, FADE_DURATION, from: 0);
        // The indicator stays lit just for the fade and goes out when the check mark is fully
        // visible.
        _vMark.Tween().Fade(1, FADE_DURATION, from: 0).OnDone(() => SetIndicator(false));
        yield return Wait.Seconds(FADE_DURATION);
    }

    public IEnumerator ShowRunning()
    {
        var completion = _diceQuestModel.GetStagePercentageComplete(_model.stageId);
        _runningContainer.Active = true;
        FadeInStage().Then(() => _progressBar.SetValueAnimated(completion, FADE_DURATION)).Done();
        // The wait is computed, not tied to the promise above: a completion of 0.4 ends the
        // coroutine after 0.9 seconds.
        yield return Wait.Seconds(completion + FADE_DURATION);
    }

    /// <summary>Lights the podium, and shows a coin on it if the stage's prize contains coins.</summary>
    public IPromise FadeInStage()
    {
        SetIndicator(true);
        var promise = new Promise();
        _podiumOn.Active = _glow.Active = true;
        _prizeCoin.Active = Coins > 0;
        _podiumOn.Tween().Fade(1, FADE_DURATION, from: 0);
        _prizeCoin.Tween().Fade(1, FADE_DURATION, from: 0);
        // All three fades last equally long, so the end of this one stands for the whole group and
        // lets ShowRunning start the progress bar.
        _glow.Tween().Fade(1, FADE_DURATION, from: 0).OnDone(promise.Resolve);
        return promise;
    }

    public void SetIndicator(bool on) => (_indicatorOn.Node.Active, _indicatorOff.Node.Active) = (on, !on);

    protected override void OnAdded()
    {
        base.OnAdded();
        // Converts the zero-based current index to the stages' count from 1: with
        // currentStageIndex 2, stage 3 shows its coins and stages from 4 up are locked.
        var current = _diceQuestModel.currentStageIndex + 1;
        var die = new DiePainter(Die.OfSkin(_diceId), Math.Clamp(_model.index, 1, 6));
        (_indicatorOn.Painter, _indicatorOff.Painter) = (die, die);
        _prizeTxt.text = _model.index == current ? Currency.Short(Coins) : "";
        // Hidden here because ShowStartingState doesn't touch the coin.
        _prizeCoin.Active = false;
        _completedTxt.SetTextMapping("dice completed txt");
        _lock.Active = _model.index > current;
        ShowStartingState();
    }
}
