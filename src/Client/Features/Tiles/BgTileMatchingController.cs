namespace Kestrune.Client.Features.Tiles;

/// <summary>Tile matching; no plan is active.</summary>
public class BgTileMatchingController { }
