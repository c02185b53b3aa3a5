namespace Kestrune.Client.Features.Snakes;

/// <summary>The popup with the board.</summary>
public sealed class SnLPopup : BgFeaturePopupBase, IOpenPopupInsideFeature
{
    /// <summary>Offers of rolls and gems lie on the board.</summary>
    public bool ShouldOpenPopupInsideFeature(string templateId) =>
        templateId
            is BgIMSConsts.TEMPLATE_INSUFFICIENT_WITHOUT_COINS
                or BgIMSConsts.TEMPLATE_EXCHANGE_WITH_GEMS
                or BgIMSConsts.TEMPLATE_EXCHANGE_WITH_GEMS_v2;

    /// <summary>From the exclusive stage, it leads back to the regular board first.</summary>
    public override void OnCloseClick()
    {
        if (closeButton?.button.Interactable == true)
            OnBackButtonClick();
    }
}
