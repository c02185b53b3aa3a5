using static Kestrune.Client.Features.Tiles.TileMatchingTileTypes;

namespace Kestrune.Client.Features.Tiles;

/// <summary>The bar in which drawn tiles wait to be matched, and the momentum of the matches.</summary>
public sealed class TilesContainerModel
{
    /// <summary>The step that the momentum has reached; 0 for none.</summary>
    public int momentumIndex { get; set; }

    /// <summary>The Unix time in seconds at which the momentum ends, as the server has told it; 0 or less for none.</summary>
    public long momentumEndDate { get; set; }

    /// <summary>The tiles by their places, from the left. The last place is locked until a booster opens it.</summary>
    public List<TileMatchingTileModel> tiles { get; set; } = [];

    /// <summary>
    /// The states of the bar to show one after the other. The first has the new tile in its place; if that is a twin, the second
    /// has the fruit that it becomes. Null if no tile has come.
    /// </summary>
    public List<List<TileMatchingTileModel>>? snapshots { get; set; }

    /// <summary>The place of the new tile, or of the one that the hammer has broken.</summary>
    public int tileInsertIndex { get; set; }

    /// <summary>Whether the bar is full, so that nothing can be drawn until the player pays, breaks a tile or gives up.</summary>
    public bool isBarFull { get; set; }

    public bool isExtraTileEnabled { get; set; }

    public bool isEmpty => tiles is not [{ isEmpty: false }, ..];
}

/// <summary>A tile, or a free place in the bar.</summary>
public sealed class TileMatchingTileModel
{
    public string tileType { get; set; } = TILE_TYPE_EMPTY;

    /// <summary>The number that tells which fruit the tile is, from 1; 0 for all other tiles.</summary>
    public int id { get; set; }

    /// <summary>The stars of a fruit or a mini jackpot, or the points that a booster tile adds to the booster bar.</summary>
    public int quantity { get; set; }

    public bool isEmpty => tileType == TILE_TYPE_EMPTY;
}
