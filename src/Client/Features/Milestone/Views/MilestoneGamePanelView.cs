using System.Collections;

namespace Kestrune.Client.Features.Milestone;

/// <summary>The milestone road's button in the lobby. Its badge says that a prize waits.</summary>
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

/// <summary>The milestone road's panel in games. It tells the table's factor, and whether the wheel was turned.</summary>
public sealed class MilestoneGamePanelView : AwardGamePanelView
{
    /// <summary>The seconds between the wheel's appearance and the mark that it was turned.</summary>
    private const float CheckmarkDelay = 1;

    [FromView]
    private readonly Node _checkmark = null!;

    protected override bool showOnBoardEventComets => false;

    protected override bool hasEventCap => false;

    private static BgMilestoneController Milestone => Bg.C.milestone;

    /// <summary>The steps from the wheel, once it was shown; 0 before.</summary>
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
        ShowCheckmark();
        ShowFound();
    }

    /// <summary>Does nothing, since the panel has no bar and marks nothing on the board.</summary>
    protected override void InitPanel() { }

    private IEnumerator OnInGameWheelEntered()
    {
        yield return Wait.Seconds(CheckmarkDelay);
        ShowCheckmark();
    }

    /// <summary>Called when the wheel has gone, and its steps have landed in this panel.</summary>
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

    /// <summary>Marks whether the wheel was turned in this game.</summary>
    private void ShowCheckmark() => _checkmark.Active = Milestone.lastWheelShownGameId == $"{Bg.M.game.gameId}";
}

/// <summary>Marks a table whose games bring steps on the milestone road.</summary>
public sealed class MilestoneTableView : CashInfoCompetitorQuestTableView;

/// <summary>The picture of the items that games bring for the milestone road.</summary>
public sealed class MilestoneItemIcon() : BaseQuestItemIcon("milestone");
