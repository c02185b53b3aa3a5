namespace Kestrune.Client.Features.Puzzle;

/// <summary>The popup with the picture puzzle.</summary>
public sealed class PuzzlePopup : BgFeaturePopupBase, IOpenPopupInsideFeature
{
    /// <summary>True, since every message may open over the puzzle, such as an offer of pieces.</summary>
    public bool ShouldOpenPopupInsideFeature(string templateId) => true;
}
