namespace Kestrune.Client.Features.Puzzle;

/// <summary>The popup with the picture puzzle.</summary>
public sealed class PuzzlePopup : BgFeaturePopupBase, IOpenPopupInsideFeature
{
    /// <summary>Opens offers of pieces over the lounge.</summary>
    public bool ShouldOpenPopupInsideFeature(string templateId) => true;
}
