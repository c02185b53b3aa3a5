namespace Kestrune.Client.Features.Tiles;

/// <summary>The lounge of the tile matching. The controller leads its parts.</summary>
public sealed class TileMatchingLounge : BaseLounge<BaseTileMatchingController>
{
    protected override void OnNormalViewInjectReferencesFinish()
    {
        base.OnNormalViewInjectReferencesFinish();
        _controller.OnLoungePlaced();
    }
}
