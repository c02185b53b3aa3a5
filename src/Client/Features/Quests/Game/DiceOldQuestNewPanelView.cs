using System.Collections;

namespace Kestrune.Client.Features.Quests;

/// <summary>The quest's panel in the tray of a game. When a bag is found, the panel shows how much of the stage is done.</summary>
public sealed class DiceOldQuestNewPanelView : BgViewBehaviour
{
    private const float FillDelay = 1.5f;
    private const float TooltipHeight = 72;

    /// <summary>The opacity of the panel's picture until a bag was found.</summary>
    private const float Asleep = 0.45f;

    /// <summary>The seconds for which the explanation of the quest is shown.</summary>
    private const float panelDuration = 5;

    /// <summary>
    /// The name under which the device keeps the id of the last game in which a bag was found, since a game goes on after a restart of
    /// the program.
    /// </summary>
    private const string GameWithBag = "questBagGame";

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

    private DiceQuestPanelView? _panel;
    private MomentumStageProgressView? _leftMomentum;
    private int _tooltips;

    protected override void OnAdded()
    {
        base.OnAdded();
        _mainIcon.Sprite = Bg.assets.content.Sprite("quests-icon");
        // The view that opens on a click shows the player's progress.
        _progressBar.Node.Active = _rewardText.Node.Active = false;
        _tooltipContainer.Height = TooltipHeight;
        listeners.Add(Bg.C.quest.onBoostAwarded, boost => Run(ShowBoostFilling(boost)));
        listeners.Add(_tooltipBtn.OnClick, ToggleTooltip);
        (_mainIcon.Saturation, _mainIcon.Node.Alpha) = (0, Asleep);
        InGamePanelParentView.Set(Node, _container, Bg.C.quest.HasRunningGameQuest(out var quest));
        if (quest == null)
            return;
        DiceQuestController.Dress(Node, DiceQuestController.ResolveInGameBundlePath(quest)).Done();
        Show(quest, hasFound: Bg.M.localData.LoadString(GameWithBag) == $"{Bg.M.game.gameId}");
    }

    private void Show(QuestModel quest, bool hasFound)
    {
        _rewardText.Text = $"{quest.currentProgressPoint.Percent}%";
        if (hasFound)
            ShowFound();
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
        Bg.M.localData.SaveString(GameWithBag, $"{Bg.M.game.gameId}");
        if (_panel != null)
            Run(_panel.ShowBoostFilling(boost));
        else
            DiceQuestController.ShowBoostAwardedView(boost);
        yield return Wait.Seconds(FillDelay);
        Node.Get<Animator>()!.Play(boost.levelsPassed > 0 ? "full" : "pump");
        Show(quest, hasFound: true);
    }

    /// <summary>Shows or hides the explanation of the quest, with the player's progress.</summary>
    private void ToggleTooltip()
    {
        if (_tooltipContainer.Active)
        {
            CloseTooltip();
            return;
        }
        _tooltipText.Text = Bg.M.text.GetText("ingame tooltip event quest");
        InGamePanelParentView.Explain(Node, _tooltipContainer);
        if (Bg.C.quest.HasRunningGameQuest(out var quest))
        {
            _panel = new SceneObjectRef("quests/panel").Instantiate<DiceQuestPanelView>(_container);
            _panel.SetModel(quest);
            PlaceBelow(_tooltipContainer, _panel.Node);
            _panel.momentumBtn.OnClick.Add(ToggleMomentumTooltip);
        }
        CloseLater();
    }

    /// <summary>Shows or hides the factor that now multiplies the quest's points, and the time for which it lasts.</summary>
    private void ToggleMomentumTooltip()
    {
        if (_leftMomentum != null)
            CloseLeftMomentum();
        else if (Bg.C.quest.HasRunningGameQuest(out var quest) && quest.currentMomentumStage != null)
        {
            _leftMomentum = Bg.assets.templates.questGame.Instantiate<MomentumStageProgressView>(_container);
            _leftMomentum.SetModel(quest);
            PlaceBelow(_panel!.Node, _leftMomentum.Node);
        }
        CloseLater();
    }

    private static void PlaceBelow(Node above, Node panel)
    {
        var place = above.ToParent.MapRect(above.Bounds);
        panel.At(place.Left, place.Bottom + 8, panel.Width, panel.Height);
    }

    private void CloseLater()
    {
        var tooltip = ++_tooltips;
        Timer.Delay(panelDuration, CloseTooltip, () => IsDestroyed || tooltip != _tooltips);
    }

    private void CloseTooltip()
    {
        _tooltips++;
        _tooltipContainer.Active = false;
        _panel?.Node.Destroy();
        _panel = null;
        CloseLeftMomentum();
    }

    private void CloseLeftMomentum()
    {
        _leftMomentum?.Node.Destroy();
        _leftMomentum = null;
    }
}
