namespace Kestrune.Client.Features.Tiles;

/// <summary>The popup with tile matching.</summary>
public sealed class TileMatchingPopup : BgFeaturePopupBase, IOpenPopupInsideFeature
{
    /// <summary>Opens offers of draws and boosters over the lounge.</summary>
    public bool ShouldOpenPopupInsideFeature(string templateId) => true;
}
