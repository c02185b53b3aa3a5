/*
 * Runs the quest sequence beside a game's result when the view is added. OnAdded looks up the
 * quest of the current game, dresses the node for it and starts OnEndGame, which plays the two
 * child views one after the other: the momentum view is filled, left readable and hidden before
 * the progress view appears.
 */
using System.Collections;

namespace Kestrune.Client.Features.Quests;

/// <summary>Shows the quest beside a game's result: first the momentum, and then the progress in the stage.</summary>
public sealed class DiceQuestInGameView : GainShowView
{
    private const double Delay = 0.4;

    /// <summary>The seconds for which the momentum can be read once its bar is filled.</summary>
    private const double ReadingTime = 0.8;

    [FromView]
    private readonly MomentumStageProgressView _rightMomentum = null!;

    [FromView]
    private readonly DiceQuestEndGameProgressView _rightProgress = null!;

    protected override void OnAdded()
    {
        base.OnAdded();
        if (Bg.C.quest.GetDiceQuestById(Bg.M.game.currentDiceQuestId) is not { } quest)
            return;
        Bg.ReportEvent(BgTrackedEvent.LoadGameQuest, $"skinId:{quest.skinId}");
        DiceQuestController.Dress(Node, DiceQuestController.ResolveInGameBundlePath(quest)).Done();
        BeginShow(OnEndGame(quest));
    }

    private IEnumerator OnEndGame(QuestModel quest)
    {
        // A quest without a momentum stage goes straight to the progress, as does a view whose
        // progress node is already active.
        if (quest.currentMomentumStage != null && !_rightProgress.Node.Active)
        {
            // The model has to be set before the node is activated, because the momentum view's
            // OnAdded reads it and turns its own node off when it finds no stage.
            _rightMomentum.SetModel(quest);
            _rightMomentum.Node.Active = true;
            yield return InSight;
            yield return Wait.Seconds(Delay);
            yield return _rightMomentum.AnimateProgressBar();
            yield return Wait.Seconds(ReadingTime);
            _rightMomentum.Node.Active = false;
        }
        _rightProgress.SetModel(quest);
        _rightProgress.Node.Active = true;
        yield return InSight;
        Node.Get<Animator>()!.Play("progress");
        yield return _rightProgress.ShowDiceQuestStageProgressAnimation();
    }
}
