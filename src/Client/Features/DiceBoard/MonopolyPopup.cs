namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The popup with the dice board.</summary>
public sealed class MonopolyPopup : BgFeaturePopupBase, IOpenPopupInsideFeature, IVideoAdRedeemer
{
    /// <summary>Offers of rolls and gems lie on the board.</summary>
    public bool ShouldOpenPopupInsideFeature(string templateId) =>
        templateId == BgIMSConsts.TEMPLATE_INSUFFICIENT_WITHOUT_COINS;

    /// <summary>A video opens the prison.</summary>
    public bool TryRedeemAd(QuillmarGoodsList goods)
    {
        if (!goods.IsMonopolyGetOutOfJail())
            return false;
        Bg.C.monopoly.OnPrisonAdWatchComplete();
        return true;
    }
}
