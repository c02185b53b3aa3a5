namespace Kestrune.Client.Features.Crafting;

/// <summary>The popup with the village.</summary>
public sealed class CraftingPopup : BgFeaturePopupBase, IOpenPopupInsideFeature
{
    /// <summary>Whether a message of this template opens over the village, as offers of spins do.</summary>
    public bool ShouldOpenPopupInsideFeature(string templateId) =>
        templateId
            is BgIMSConsts.TEMPLATE_EXCHANGE_WITH_GEMS
                or BgIMSConsts.TEMPLATE_EXCHANGE_WITH_GEMS_v2
                or BgIMSConsts.TEMPLATE_INSUFFICIENT_CRAFTING_SPINS;
}
