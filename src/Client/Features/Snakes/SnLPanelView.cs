namespace Kestrune.Client.Features.Snakes;

/// <summary>The panel of snakes and ladders in games. It says when the items on all four marked points are collected.</summary>
public sealed class SnLPanelView : AwardGamePanelView
{
    private const int Most = 4;

    protected override bool hasEventCap => true;

    protected override bool isEventCapReached => _awardModel?.currentTurnLightningBalance == Most;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(controller.onPlanTimerEnd, Close);
    }
}

public sealed class SnLTableView : CashInfoCompetitorQuestTableView;

public sealed class MetaSnLButton : MetaButtonBase;

public sealed class SnLItemIcon() : BaseQuestItemIcon("snakes");
