namespace Kestrune.Client.Features.Tiles;

/// <summary>Shows how many stars a tile is worth, or how many fly to the tier.</summary>
public sealed class TileMatchingStarView : Component
{
    private const string STARS_TEXT_SUFFIX = "X";

    [FromView]
    private readonly Node _starsContainer = null!;

    [FromView]
    private readonly Label _starsAmount = null!;

    /// <summary>Shows the stars of a tile. Only fruits and mini jackpots have some.</summary>
    public void SetupStars(TileMatchingTileModel tile)
    {
        _starsContainer.Active =
            tile.tileType is TileMatchingTileTypes.TILE_TYPE_FRUIT or TileMatchingTileTypes.TILE_TYPE_MINIJACKPOT;
        if (_starsContainer.Active)
            SetAmount(tile.quantity);
    }

    /// <summary>Shows the number of stars if there is more than one.</summary>
    public void SetAmount(int amount)
    {
        _starsAmount.Node.Active = amount > 1;
        _starsAmount.Text = $"{amount}{STARS_TEXT_SUFFIX}";
    }
}
