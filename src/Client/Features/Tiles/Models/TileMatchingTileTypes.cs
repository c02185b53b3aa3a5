namespace Kestrune.Client.Features.Tiles;

/// <summary>What a tile is, by the letter that stands for it on the wire.</summary>
public static class TileMatchingTileTypes
{
    /// <summary>A free place in the bar.</summary>
    public const string TILE_TYPE_EMPTY = "E";

    /// <summary>Three alike match; which fruit it is, its id says.</summary>
    public const string TILE_TYPE_FRUIT = "C";

    /// <summary>Pays its stars alone.</summary>
    public const string TILE_TYPE_MINIJACKPOT = "I";

    /// <summary>Turns into another tile.</summary>
    public const string TILE_TYPE_TWINS = "W";

    /// <summary>Fills the bar that brings boosters.</summary>
    public const string TILE_TYPE_BOOSTERS = "B";

    /// <summary>A gift.</summary>
    public const string TILE_TYPE_GOOD = "G";
}
