using System.Collections;

namespace Kestrune.Client.Features.Milestone;

/// <summary>The road in the lobby. It says that something waits, not how much.</summary>
public sealed class MetaMilestoneButton : MetaNewsButton
{
    protected override void OnAdded()
    {
        base.OnAdded();
        var milestone = Bg.C.milestone;
        Signal[] news =
        [
            milestone.onPlanProgressChanged,
            milestone.onAwardDataChanged,
            milestone.onStageComplete,
            milestone.onTierComplete,
            milestone.onPlanComplete,
        ];
        foreach (var signal in news)
            listeners.Add(signal, UpdateView);
    }
}

/// <summary>The road during a game: how many times as much its wheel gives, and whether it was turned.</summary>
public sealed class MilestoneGamePanelView : AwardGamePanelView
{
    /// <summary>Seconds after the wheel has come.</summary>
    private const float CheckmarkDelay = 1;

    [FromView]
    private readonly Label _factorText = null!;

    [FromView]
    private readonly Node _checkmark = null!;

    protected override bool showOnBoardEventComets => false;

    protected override bool hasEventCap => false;

    private static BgMilestoneController Milestone => Bg.C.milestone;

    /// <summary>What the wheel has given, once it has been seen.</summary>
    protected override int found => _checkmark.Active ? Milestone.awardDataModel?.eventAwardedItems ?? 0 : 0;

    private float factor => tableConfig?.itemsFactor ?? 1;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Milestone.onPlanChanged, OnModelChanged);
        listeners.Add(Milestone.onTableConfigsChanged, OnModelChanged);
        listeners.Add(Milestone.onInGameWheelEntered, () => Run(OnInGameWheelEntered()));
        listeners.Add(Milestone.onInGameWheelLeft, OnWheelLeft);
    }

    protected override void OnModelChanged()
    {
        base.OnModelChanged();
        _factorText.Text = FormattableString.Invariant($"x{factor}");
        ShowCheckmark();
        ShowFound();
    }

    /// <summary>It has no bar, and marks nothing on the board.</summary>
    protected override void InitPanel() { }

    private IEnumerator OnInGameWheelEntered()
    {
        yield return Wait.Seconds(CheckmarkDelay);
        ShowCheckmark();
    }

    /// <summary>What it gave has landed here.</summary>
    private void OnWheelLeft()
    {
        ShowFound();
        Node.Get<Animator>()!.Play("pump");
    }

    protected override void SetTooltipText(Label text)
    {
        if (_checkmark.Active)
            text.AddTextFieldAndLocalise(
                "ingame collected tooltip event milestone",
                Milestone.awardDataModel?.eventAwardedItems ?? 0
            );
        else
            text.AddTextFieldAndLocalise("ingame tooltip event milestone", FormattableString.Invariant($"x{factor}"));
    }

    private void ShowCheckmark() => _checkmark.Active = Milestone.lastWheelShownGameId == $"{Bg.M.game.gameId}";
}

public sealed class MilestoneTableView : CashInfoCompetitorQuestTableView;

public sealed class MilestoneItemIcon() : BaseQuestItemIcon("milestone");
