namespace Kestrune.Client.Features.Snakes;

/// <summary>The popup that holds the lounge of snakes and ladders.</summary>
public sealed class SnLPopup : BgFeaturePopupBase, IOpenPopupInsideFeature
{
    /// <summary>Whether a message of this template opens over the board: true for offers of rolls and gems.</summary>
    public bool ShouldOpenPopupInsideFeature(string templateId) =>
        templateId
            is BgIMSConsts.TEMPLATE_INSUFFICIENT_WITHOUT_COINS
                or BgIMSConsts.TEMPLATE_EXCHANGE_WITH_GEMS
                or BgIMSConsts.TEMPLATE_EXCHANGE_WITH_GEMS_v2;

    /// <summary>Called for the close button, which does the same as the Escape key.</summary>
    public override void OnCloseClick()
    {
        if (closeButton?.button.Interactable == true)
            OnBackButtonClick();
    }
}
