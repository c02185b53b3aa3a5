namespace Kestrune.Client.Features.Snakes;

/// <summary>The panel of snakes and ladders in games. It says when the items on all four marked points are collected.</summary>
public sealed class SnLPanelView : AwardGamePanelView
{
    private const int Most = 4;

    protected override bool hasEventCap => true;

    protected override bool isEventCapReached => _awardModel?.currentTurnLightningBalance == Most;
}

/// <summary>Marks a table whose games count for snakes and ladders.</summary>
public sealed class SnLTableView : CashInfoCompetitorQuestTableView;

/// <summary>The lobby's button for snakes and ladders.</summary>
public sealed class MetaSnLButton : MetaButtonBase;

/// <summary>The picture of the items that games bring for snakes and ladders.</summary>
public sealed class SnLItemIcon() : BaseQuestItemIcon("snakes");
