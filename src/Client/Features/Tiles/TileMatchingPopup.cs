namespace Kestrune.Client.Features.Tiles;

/// <summary>The popup that shows the lounge of tile matching.</summary>
public sealed class TileMatchingPopup : BgFeaturePopupBase, IOpenPopupInsideFeature
{
    /// <summary>True, since every message may open over the lounge, among them offers of draws and boosters.</summary>
    public bool ShouldOpenPopupInsideFeature(string templateId) => true;
}
