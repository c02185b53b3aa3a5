namespace Kestrune.Client.Features.Tiles;

/// <summary>The letters that stand for the kinds of tiles in messages.</summary>
public static class TileMatchingTileTypes
{
    /// <summary>A free place in the bar.</summary>
    public const string TILE_TYPE_EMPTY = "E";

    /// <summary>A fruit. Three alike match; the tile's id says which fruit it is.</summary>
    public const string TILE_TYPE_FRUIT = "C";

    /// <summary>A mini jackpot, which pays its stars without a match.</summary>
    public const string TILE_TYPE_MINIJACKPOT = "I";

    /// <summary>A twin, which turns into a copy of a fruit in the bar, or into any fruit if the bar is empty.</summary>
    public const string TILE_TYPE_TWINS = "W";

    /// <summary>A booster tile, which adds points to the booster bar.</summary>
    public const string TILE_TYPE_BOOSTERS = "B";

    /// <summary>A gift, which opens at once and brings goods.</summary>
    public const string TILE_TYPE_GOOD = "G";
}
