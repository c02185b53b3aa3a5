namespace Kestrune.Client.Features.Tiles;

/// <summary>The popup with the tile matching.</summary>
public sealed class TileMatchingPopup : BgFeaturePopupBase, IOpenPopupInsideFeature
{
    /// <summary>Offers of draws and boosters lie on the lounge.</summary>
    public bool ShouldOpenPopupInsideFeature(string templateId) => true;
}
