namespace Kestrune.Client.Features.Tiles;

/// <summary>Tile matching's button in the lobby. Its badge says that there are tiles to draw.</summary>
public sealed class MetaTileMatchingButton : MetaNewsButton;

public sealed class TileMatchingTableView : CashInfoCompetitorQuestTableView;

public sealed class TileMatchingGamePanelView : AwardGamePanelView;

public sealed class TileMatchingItemIcon() : BaseQuestItemIcon("tiles");
