/*
 * Plays a timed sequence beside the game's result: the stage in which the game began, its
 * completion if there was one, then the present progress. SetModel must come before
 * ShowDiceQuestStageProgressAnimation, which reads the quest throughout. Fill and ShowStage draw
 * the single steps, and the button for the prizes appears only at the end of a completed quest.
 */
using System.Collections;

namespace Kestrune.Client.Features.Quests;

/// <summary>
/// Shows beside a game's result the progress that the game has brought in the quest. In a completed quest, a button leads to
/// its prizes.
/// </summary>
public sealed class DiceQuestEndGameProgressView : BgViewBehaviour, IModelReceiver<QuestModel>
{
    private const float FillTime = 1;
    private const float PrizeTime = 3;

    [FromView]
    private readonly Node _stageGoods = null!;

    [FromView]
    private readonly TextField _indicatorTxt = null!,
        _progressBarTxt = null!,
        _momentumFactorTxt = null!,
        _goodsText = null!;

    [FromView]
    private readonly Picture _goodsIcon = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    [FromView]
    private readonly Button _claimBtn = null!;

    private QuestModel _model = null!;

    private static GameModel Game => Bg.M.game;

    public void SetModel(QuestModel model) => _model = model;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_claimBtn.OnClick, Claim);
    }

    /// <summary>Fills the bar up to the present progress, and shows the prize of a stage that the game has completed.</summary>
    public IEnumerator ShowDiceQuestStageProgressAnimation()
    {
        _claimBtn.Node.Active = false;
        _progressBar.SetValue(0);
        _momentumFactorTxt.Node.Active = Game.questMomentumFactor > 1;
        _momentumFactorTxt.text = FormattableString.Invariant($"X{Game.questMomentumFactor}");
        // The stage that the player was in when the game began.
        var before = _model.questStages.Find(stage => stage.index == Game.lastDiceQuestStageModel.index);
        // Read once before the waits, so that the last filling and the button follow the same
        // answer.
        var isDone = _model.isCompleted;
        ShowStage(before ?? _model.currentStage!);
        yield return Wait.Seconds(0.4);
        // The stage's index is compared with a currentStageIndex that counts from 0. With index 1,
        // the stage counts as left behind once currentStageIndex is 1, but not while it is 0. If
        // the last of three stages has index 3 and currentStageIndex stays at 2, this part is
        // skipped and the final Fill(1) completes the bar.
        if (before != null && before.index <= _model.currentStageIndex)
        {
            Fill(1);
            yield return Wait.Seconds(FillTime);
            Node.Get<Animator>()!.Play("stageCompleted");
            yield return Wait.Seconds(PrizeTime);
            ShowStage(_model.currentStage!);
            // The bar is full from the finished stage and has to start at zero for the next one.
            _progressBar.SetValue(0);
        }
        Fill(isDone ? 1 : _model.currentProgressPointByIndex.Completion);
        yield return Wait.Seconds(FillTime);
        if (!isDone)
            yield break;
        _stageGoods.Active = _indicatorTxt.Node.Active = false;
        _claimBtn.SetTextMapping(_model.questType == QuestType.Dice ? "CLAIM DICE" : "CLAIM PRIZES");
        _claimBtn.Node.Active = true;
    }

    /// <summary>
    /// Takes a share from 0 to 1. The bar and the number run for the same time, and the cast cuts
    /// off decimals: 0.756 counts up to 75%.
    /// </summary>
    private void Fill(float part)
    {
        _progressBar.SetValueAnimated(part, FillTime);
        _progressBarTxt.CountNumbers(0, (int)(part * 100), FillTime, right: "%");
    }

    /// <summary>
    /// Only the first good is shown; a stage with null or empty goods hides the prize area instead.
    /// </summary>
    private void ShowStage(QuestStageModel stage)
    {
        _indicatorTxt.SetTextMapping("quest stage", stage.index);
        _stageGoods.Active = stage.goods is { Goods.Count: > 0 };
        if (_stageGoods.Active)
            QuestPrizes.Show(stage.goods!.Goods[0], _goodsIcon, _goodsText);
    }

    /// <summary>
    /// Collects nothing itself: it closes the summary with ClaimQuest as the action to follow. The
    /// button is disabled first, so that a second click can't close it again.
    /// </summary>
    private void Claim()
    {
        _claimBtn.Interactable = false;
        Bg.C.game.GetSummary()?.CloseSummary(SummaryPopupBase.PostGameAction.ClaimQuest);
    }
}
