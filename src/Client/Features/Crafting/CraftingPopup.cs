namespace Kestrune.Client.Features.Crafting;

/// <summary>The popup with the village.</summary>
public sealed class CraftingPopup : BgFeaturePopupBase, IOpenPopupInsideFeature
{
    /// <summary>Offers of spins lie on the village.</summary>
    public bool ShouldOpenPopupInsideFeature(string templateId) => true;
}
