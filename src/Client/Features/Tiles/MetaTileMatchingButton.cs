namespace Kestrune.Client.Features.Tiles;

/// <summary>Tile matching's button in the lobby. Its badge shows that the player has draws left.</summary>
public sealed class MetaTileMatchingButton : MetaNewsButton;

/// <summary>Marks a table whose games count for tile matching.</summary>
public sealed class TileMatchingTableView : CashInfoCompetitorQuestTableView;

/// <summary>Shows during a game how many items it has brought for tile matching.</summary>
public sealed class TileMatchingGamePanelView : AwardGamePanelView;

/// <summary>The picture of the items that games bring for tile matching.</summary>
public sealed class TileMatchingItemIcon() : BaseQuestItemIcon("tiles");
