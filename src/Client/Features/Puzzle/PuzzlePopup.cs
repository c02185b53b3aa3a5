namespace Kestrune.Client.Features.Puzzle;

/// <summary>The popup with the picture puzzle.</summary>
public sealed class PuzzlePopup : BgFeaturePopupBase, IOpenPopupInsideFeature
{
    /// <summary>Whether a message may open over the lounge: all may, among them offers of pieces.</summary>
    public bool ShouldOpenPopupInsideFeature(string templateId) => true;
}
