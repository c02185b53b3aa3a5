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

    /// <summary>
    /// Called for the close button. On the exclusive stage it asks whether to return to the regular board, as the Escape key does.
    /// </summary>
    public override void OnCloseClick()
    {
        if (!Bg.C.snl.isExclusiveStageActive)
            base.OnCloseClick();
        else if (closeButton?.button.Interactable == true)
            OnBackButtonClick();
    }
}
