/*
 * Fills a quest bar in the game's tray whenever a bag is found. OnAdded dims the picture,
 * subscribes to onBoostAwarded and draws the present progress without animation, if a quest is
 * running for this game. An awarded bag runs ShowBoostFilling, which waits and then calls Show
 * with animation. The tooltip works apart from this: ToggleMomentumTooltip opens it, and a click
 * or a timer closes it through CloseLeftMomentum.
 */
using System.Collections;

namespace Kestrune.Client.Features.Quests;

/// <summary>The quest's place in a game's tray: how much of the stage is done. Bags that the player finds fill it.</summary>
public sealed class DiceOldQuestNewPanelView : BgViewBehaviour
{
    private const float FillDelay = 1.5f;

    /// <summary>Opacity of the picture until a bag was found.</summary>
    private const float Asleep = 0.45f;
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
        _foundText = null!,
        _tooltipText = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    [FromView]
    private readonly Button _tooltipBtn = null!;

    private MomentumStageProgressView? _leftMomentum;
    /// <summary>
    /// Changes on each opening and closing, so that a timer can tell whether its tooltip is still
    /// the one on screen. Opening gives 1, closing by click 2, reopening 3; the first timer still
    /// holds 1 and must not close the new tooltip.
    /// </summary>
    private int _tooltips;

    protected override void OnAdded()
    {
        base.OnAdded();
        _mainIcon.Sprite = Bg.assets.content.Sprite("quests-icon");
        listeners.Add(Bg.C.quest.onBoostAwarded, boost => Run(ShowBoostFilling(boost)));
        listeners.Add(_tooltipBtn.OnClick, ToggleMomentumTooltip);
        (_mainIcon.Saturation, _mainIcon.Node.Alpha) = (0, Asleep);
        InGamePanelParentView.Set(Node, _container, Bg.C.quest.HasRunningGameQuest(out var quest));
        if (quest == null)
            return;
        DiceQuestController.Dress(Node, DiceQuestController.ResolveInGameBundlePath(quest)).Done();
        Show(quest, animate: false);
    }

    private void Show(QuestModel quest, bool animate)
    {
        var part = quest.currentProgressPointByIndex.Completion;
        _rewardText.Text = $"{quest.currentProgressPoint.Percent}%";
        // ShowFound copies _rewardText, so the percentage must be written before this call.
        if (animate)
            ShowFound();
        // A bar that isn't active in the tree gets its value at once, without the animation.
        if (animate && _progressBar.Node.IsActiveInTree)
            _progressBar.SetValueAnimated(part, FillTime);
        else
            _progressBar.SetValue(part);
    }

    private void ShowFound()
    {
        _foundText.Text = _rewardText.Text;
        (_mainIcon.Saturation, _mainIcon.Node.Alpha) = (1, 1);
        InGamePanelParentView.Reveal(Node);
    }

    private IEnumerator ShowBoostFilling(QuestBoostModel boost)
    {
        if (!Bg.C.quest.HasRunningGameQuest(out var quest))
            yield break;
        DiceQuestController.ShowBoostAwardedView(boost);
        yield return Wait.Seconds(FillDelay);
        // AwardQuestBoost sets the quest's points and levelsPassed before it raises the signal, so
        // both are final here. A bag that ends a stage has levelsPassed 1 and plays "full"; one
        // that stays within the stage has 0 and plays "pump".
        Node.Get<Animator>()!.Play(boost.levelsPassed > 0 ? "full" : "pump");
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
        InGamePanelParentView.Explain(Node, _tooltipContainer);
        if (Bg.C.quest.HasRunningGameQuest(out var quest) && quest.currentMomentumStage != null)
        {
            _leftMomentum = Bg.assets.templates.questGame.Instantiate<MomentumStageProgressView>(_container);
            _leftMomentum.SetModel(quest);
            // The bounds are mapped to the parent's coordinates for At; a tooltip whose bottom is
            // at 100 puts the momentum view at 108.
            var above = _tooltipContainer.ToParent.MapRect(_tooltipContainer.Bounds);
            _leftMomentum.Node.At(above.Left, above.Bottom + 8, _leftMomentum.Node.Width, _leftMomentum.Node.Height);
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
