namespace Kestrune.Client.Features.Bingo;

/// <summary>The popup with the bingo.</summary>
public sealed class BingoPopup : BgFeaturePopupBase, IOpenPopupInsideFeature
{
    /// <summary>Whether a message of this template opens over the bingo: true for offers of balls, boosters and gems.</summary>
    public bool ShouldOpenPopupInsideFeature(string templateId) =>
        templateId
            is BgIMSConsts.TEMPLATE_INSUFFICIENT_WITHOUT_COINS
                or BgIMSConsts.TEMPLATE_EXCHANGE_WITH_GEMS
                or BgIMSConsts.TEMPLATE_EXCHANGE_WITH_GEMS_v2;
}
