/*
 * Picks the two colours of a tile's hollow by its type and, for fruits, by its id, and returns a
 * painter that uses them.
 */
using static Kestrune.Client.Features.Tiles.TileMatchingTileTypes;

namespace Kestrune.Client.Features.Tiles;

/// <summary>The colours behind the pictures on tiles, which make matching tiles easy to find.</summary>
public static class TileFaces
{
    private static readonly Shades[] Fruits =
    [
        "#fff6c9, #eccf6c",
        "#dbe9ff, #93b4e6",
        "#ece0ff, #b79de4",
        "#ffe3e3, #f0a3a8",
        "#e6f7c4, #a4cc72",
    ];

    private static readonly Dictionary<string, Shades> Others = new()
    {
        [TILE_TYPE_MINIJACKPOT] = "#5a78a8, #23324f",
        [TILE_TYPE_TWINS] = "#d9f6f3, #6fc0bd",
        [TILE_TYPE_BOOSTERS] = "#74808f, #323c49",
        [TILE_TYPE_GOOD] = "#fff2c0, #e8b23c",
    };

    /// <summary>
    /// Ids count from 1, so id 1 takes the first colours and id 6 wraps round to them again. Max
    /// keeps id 0 from giving a negative index. Types without an entry also get the first colours.
    /// </summary>
    public static Painter Of(TileMatchingTileModel tile) =>
        tile.tileType == TILE_TYPE_FRUIT
            ? new TileFacePainter { Tones = Fruits[Math.Max(0, tile.id - 1) % Fruits.Length] }
            : new TileFacePainter { Tones = Others.GetValueOrDefault(tile.tileType) ?? Fruits[0] };
}
