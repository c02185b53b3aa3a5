namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The dice board's button in the lobby, whose badge tells whether the player has rolls.</summary>
public sealed class MetaMonopolyButton : MetaNewsButton;

/// <summary>The dice board's panel in games.</summary>
public sealed class MonopolyPanelView : AwardGamePanelView
{
    protected override bool hasEventCap => true;

    protected override bool isEventCapReached => _awardModel?.goodsTrianglesPositions.Count == 0;
}

/// <summary>Marks a table whose games bring items for the dice board.</summary>
public sealed class MonopolyTableView : CashInfoCompetitorQuestTableView;

/// <summary>The picture of the items that the player collects for the dice board in games.</summary>
public sealed class MonopolyItemIcon() : BaseQuestItemIcon("diceboard");
