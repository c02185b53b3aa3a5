namespace Kestrune.Client.Features.Topical;

/// <summary>The event's button in the lobby. Its badge says that something waits, not how much.</summary>
public sealed class MetaTopicalButton : MetaNewsButton;

public sealed class TopicalGamePanelView : AwardGamePanelView;

public sealed class TopicalItemIcon() : BaseQuestItemIcon("topical");

public sealed class TopicalTableIndicatorView : CashInfoCompetitorQuestTableView;
