namespace Kestrune.Client.Features.Tiles;

/// <summary>Tile matching's button in the lobby. Its badge says that there are tiles to draw.</summary>
public sealed class MetaTileMatchingButton : MetaNewsButton;

/// <summary>Marks a table whose games count for tile matching.</summary>
public sealed class TileMatchingTableView : CashInfoCompetitorQuestTableView;

/// <summary>Tile matching's panel in games.</summary>
public sealed class TileMatchingGamePanelView : AwardGamePanelView;

/// <summary>Shows what tile matching collects in games.</summary>
public sealed class TileMatchingItemIcon() : BaseQuestItemIcon("tiles");
