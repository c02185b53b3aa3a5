namespace Kestrune.Client.Features.Tiles;

/// <summary>The popup with tile matching.</summary>
public sealed class TileMatchingPopup : BgFeaturePopupBase, IOpenPopupInsideFeature
{
    /// <summary>Whether a message may open over the lounge: all may, among them offers of draws and boosters.</summary>
    public bool ShouldOpenPopupInsideFeature(string templateId) => true;
}
