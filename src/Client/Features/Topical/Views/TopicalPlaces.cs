namespace Kestrune.Client.Features.Topical;

/// <summary>The topical event's button in the lobby. Its badge shows that a chest or a prize waits.</summary>
public sealed class MetaTopicalButton : MetaNewsButton;

/// <summary>The topical event's place in the tray beside the board.</summary>
public sealed class TopicalGamePanelView : AwardGamePanelView;

/// <summary>The picture of the items that games bring for the topical event.</summary>
public sealed class TopicalItemIcon() : BaseQuestItemIcon("topical");

/// <summary>Marks the tables whose games bring items for the topical event.</summary>
public sealed class TopicalTableIndicatorView : CashInfoCompetitorQuestTableView;
