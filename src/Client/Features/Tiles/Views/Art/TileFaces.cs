using static Kestrune.Client.Features.Tiles.TileMatchingTileTypes;

namespace Kestrune.Client.Features.Tiles;

/// <summary>The colour behind each picture, which helps to find alike tiles at a glance.</summary>
public static class TileFaces
{
    private static readonly Shades[] Fruits =
    [
        "#ffe3e3, #f0a3a8",
        "#fff6c9, #eccf6c",
        "#ece0ff, #b79de4",
        "#e6f7c4, #a4cc72",
        "#ffe0ee, #ec9cc0",
        "#ffe9cf, #f0b06c",
        "#dbe9ff, #93b4e6",
        "#d6f5e4, #7fc9a4",
    ];

    private static readonly Dictionary<string, Shades> Others = new()
    {
        [TILE_TYPE_MINIJACKPOT] = "#5a78a8, #23324f",
        [TILE_TYPE_TWINS] = "#d9f6f3, #6fc0bd",
        [TILE_TYPE_BOOSTERS] = "#74808f, #323c49",
        [TILE_TYPE_GOOD] = "#fff2c0, #e8b23c",
    };

    public static Painter Of(TileMatchingTileModel tile) =>
        tile.tileType == TILE_TYPE_FRUIT
            ? new TileFacePainter { Tones = Fruits[Math.Max(0, tile.id - 1) % Fruits.Length] }
            : new TileFacePainter { Tones = Others.GetValueOrDefault(tile.tileType) ?? Fruits[0] };
}
