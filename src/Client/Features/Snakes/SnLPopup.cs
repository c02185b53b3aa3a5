namespace Kestrune.Client.Features.Snakes;

/// <summary>The popup with snakes and ladders.</summary>
public sealed class SnLPopup : BgFeaturePopupBase, IOpenPopupInsideFeature
{
    /// <summary>Opens offers of rolls and gems over the board.</summary>
    public bool ShouldOpenPopupInsideFeature(string templateId) =>
        templateId
            is BgIMSConsts.TEMPLATE_INSUFFICIENT_WITHOUT_COINS
                or BgIMSConsts.TEMPLATE_EXCHANGE_WITH_GEMS
                or BgIMSConsts.TEMPLATE_EXCHANGE_WITH_GEMS_v2;

    /// <summary>Leads from the exclusive stage to the regular board first, and else out of the lounge.</summary>
    public override void OnCloseClick()
    {
        if (closeButton?.button.Interactable == true)
            OnBackButtonClick();
    }
}
