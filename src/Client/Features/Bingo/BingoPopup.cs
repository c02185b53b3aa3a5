namespace Kestrune.Client.Features.Bingo;

/// <summary>The popup with the bingo. Its cross puts a chosen booster back first, as the key does.</summary>
public sealed class BingoPopup : BgFeaturePopupBase, IOpenPopupInsideFeature
{
    /// <summary>Offers of balls and boosters lie on the bingo.</summary>
    public bool ShouldOpenPopupInsideFeature(string templateId) =>
        templateId
            is BgIMSConsts.TEMPLATE_INSUFFICIENT_WITHOUT_COINS
                or BgIMSConsts.TEMPLATE_EXCHANGE_WITH_GEMS
                or BgIMSConsts.TEMPLATE_EXCHANGE_WITH_GEMS_v2;

    public override void OnCloseClick()
    {
        if (closeButton?.button.Interactable == true)
            OnBackButtonClick();
    }
}
