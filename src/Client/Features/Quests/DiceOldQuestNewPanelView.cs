using System.Collections;

namespace Kestrune.Client.Features.Quests;

/// <summary>The quest's panel during a game: how much of the stage is done. Bags that the player finds fill it.</summary>
public sealed class DiceOldQuestNewPanelView : BgViewBehaviour
{
    private const float FillDelay = 1.5f;
    private const float FillTime = 1;

    /// <summary>Seconds that the player has to read.</summary>
    private const float panelDuration = 5;

    [FromView]
    private readonly Node _container = null!,
        _tooltipContainer = null!;

    [FromView]
    private readonly Picture _mainIcon = null!;

    [FromView]
    private readonly Label _rewardText = null!,
        _tooltipText = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    [FromView]
    private readonly Button _tooltipBtn = null!;

    private MomentumStageProgressView? _leftMomentum;
    private int _tooltips;

    protected override void OnAdded()
    {
        base.OnAdded();
        _mainIcon.Sprite = Bg.assets.content.Sprite("quests-icon");
        listeners.Add(Bg.C.quest.onBoostAwarded, boost => Run(ShowBoostFilling(boost)));
        listeners.Add(_tooltipBtn.OnClick, ToggleMomentumTooltip);
        TurnsView.Set(Node, _container, Bg.C.quest.HasRunningGameQuest(out var quest));
        if (quest == null)
            return;
        DiceQuestController.Dress(Node, DiceQuestController.ResolveInGameBundlePath(quest)).Done();
        Show(quest, animate: false);
    }

    private void Show(QuestModel quest, bool animate)
    {
        var part = quest.currentProgressPointByIndex.Completion;
        _rewardText.Text = $"{quest.currentProgressPoint.Percent}%";
        if (animate)
            _progressBar.SetValueAnimated(part, FillTime);
        else
            _progressBar.value = part;
    }

    private IEnumerator ShowBoostFilling(QuestBoostModel boost)
    {
        if (!Bg.C.quest.HasRunningGameQuest(out var quest))
            yield break;
        TurnsView.Set(Node, _container, isWanted: true, isUrgent: true);
        DiceQuestController.ShowBoostAwardedView(boost);
        yield return Wait.Seconds(FillDelay);
        if (boost.levelsPassed > 0)
        {
            _progressBar.SetValueAnimated(1, FillTime);
            yield return Wait.Seconds(FillTime);
            Node.Get<Animator>()!.Play("full");
            _progressBar.SetValue(0);
        }
        else
            Node.Get<Animator>()!.Play("pump");
        Show(quest, animate: true);
    }

    /// <summary>How the quest goes on, and how much more its points count now.</summary>
    private void ToggleMomentumTooltip()
    {
        if (_tooltipContainer.Active)
        {
            CloseLeftMomentum();
            return;
        }
        _tooltipText.Text = Bg.M.text.GetText("ingame tooltip event quest");
        _tooltipContainer.Active = true;
        if (Bg.C.quest.HasRunningGameQuest(out var quest) && quest.currentMomentumStage != null)
        {
            _leftMomentum = Bg.assets.templates.questGame.Instantiate<MomentumStageProgressView>(_container);
            _leftMomentum.SetModel(quest);
        }
        var tooltip = ++_tooltips;
        Timer.Delay(panelDuration, CloseLeftMomentum, () => IsDestroyed || tooltip != _tooltips);
    }

    private void CloseLeftMomentum()
    {
        _tooltips++;
        _tooltipContainer.Active = false;
        _leftMomentum?.Node.Destroy();
        _leftMomentum = null;
    }
}
