using static Kestrune.Client.Features.Tiles.TileMatchingTileTypes;

namespace Kestrune.Client.Features.Tiles;

/// <summary>The bar in which tiles wait for others like them, and how it came to look like that.</summary>
public sealed class TilesContainerModel
{
    /// <summary>The step that the momentum has reached; 0 for none.</summary>
    public int momentumIndex { get; set; }

    /// <summary>In Unix seconds; below 1 without a momentum.</summary>
    public long momentumEndDate { get; set; }

    /// <summary>One for each place, from the left. The last one is locked until it was opened by a booster.</summary>
    public List<TileMatchingTileModel> tiles { get; set; } = [];

    /// <summary>The bar after each step of a move: first with the new tile in its place, then with the twin turned.</summary>
    public List<List<TileMatchingTileModel>>? snapshots { get; set; }

    /// <summary>Where the new tile went, or which one the hammer has broken.</summary>
    public int tileInsertIndex { get; set; }

    /// <summary>Nothing goes on until the player has paid or given up.</summary>
    public bool isBarFull { get; set; }

    public bool isExtraTileEnabled { get; set; }

    public bool isEmpty => tiles is not [{ isEmpty: false }, ..];
}

/// <summary>A tile.</summary>
public sealed class TileMatchingTileModel
{
    public string tileType { get; set; } = TILE_TYPE_EMPTY;

    /// <summary>Tells fruits apart.</summary>
    public int id { get; set; }

    /// <summary>The stars that it is worth.</summary>
    public int quantity { get; set; }

    public bool isEmpty => tileType == TILE_TYPE_EMPTY;
}
