using SkiaSharp;

namespace Kestrune.Client.Features.Tiles;

/// <summary>The front of a tile: its picture, and the stars that it is worth.</summary>
public sealed class TileMatchingFrontView : Component
{
    [FromView]
    private readonly Panel _card = null!;

    [FromView]
    private readonly Picture _tileIcon = null!;

    [FromView]
    private readonly TileMatchingStarView _starView = null!;

    public SKPoint starsPosition => _starView.Node.WorldCenter;

    public void Show(BaseTileMatchingController controller, TileMatchingTileModel tile)
    {
        _starView.SetupStars(tile);
        if (tile.isEmpty)
            return;
        _tileIcon.Sprite = controller.GetTileSprite(tile);
        _card.Painter = TileFaces.Of(tile);
    }
}
