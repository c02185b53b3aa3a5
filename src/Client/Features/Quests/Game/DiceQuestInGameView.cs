using System.Collections;

namespace Kestrune.Client.Features.Quests;

/// <summary>Shows the quest beside a game's result: first the momentum, and then the progress in the stage.</summary>
public sealed class DiceQuestInGameView : BgViewBehaviour
{
    private const float Delay = 1;
    private const float Pause = 0.7f;

    /// <summary>The seconds in which the momentum can be read.</summary>
    private const double ReadingTime = 2.5;

    [FromView]
    private readonly MomentumStageProgressView _rightMomentum = null!;

    [FromView]
    private readonly DiceQuestEndGameProgressView _rightProgress = null!;

    protected override void Init()
    {
        base.Init();
        _rightMomentum.Node.Active = _rightProgress.Node.Active = false;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        if (Bg.C.quest.GetDiceQuestById(Bg.M.game.currentDiceQuestId) is not { } quest)
            return;
        Bg.ReportEvent(BgTrackedEvent.LoadGameQuest, $"skinId:{quest.skinId}");
        DiceQuestController.Dress(Node, DiceQuestController.ResolveInGameBundlePath(quest)).Done();
        Run(OnEndGame(quest));
    }

    private IEnumerator OnEndGame(QuestModel quest)
    {
        yield return Wait.Seconds(Delay);
        if (quest.currentMomentumStage != null && !_rightProgress.Node.Active)
        {
            _rightMomentum.SetModel(quest);
            _rightMomentum.Node.Active = true;
            Node.Get<Animator>()!.Play("momentum");
            yield return Wait.Seconds(Pause);
            yield return _rightMomentum.AnimateProgressBar();
            yield return WaitUntilRead();
            _rightMomentum.Node.Active = false;
        }
        _rightProgress.SetModel(quest);
        _rightProgress.Node.Active = true;
        Node.Get<Animator>()!.Play("progress");
    }

    /// <summary>Waits until the momentum was in sight for long enough. The views beside a game's result take turns.</summary>
    private IEnumerator WaitUntilRead()
    {
        for (var left = ReadingTime; left > 0; left -= Node.Alpha == 1 ? Scene.Clock.Delta : 0)
            yield return null;
    }
}
