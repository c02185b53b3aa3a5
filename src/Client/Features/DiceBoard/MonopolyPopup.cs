namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The popup with the dice board.</summary>
public sealed class MonopolyPopup : BgFeaturePopupBase, IOpenPopupInsideFeature, IVideoAdRedeemer
{
    /// <summary>Opens offers of rolls and gems over the board.</summary>
    public bool ShouldOpenPopupInsideFeature(string templateId) =>
        templateId == BgIMSConsts.TEMPLATE_INSUFFICIENT_WITHOUT_COINS;

    /// <summary>Lets the player out of prison after a video.</summary>
    public bool TryRedeemAd(QuillmarGoodsList goods)
    {
        if (!goods.IsMonopolyGetOutOfJail())
            return false;
        Bg.C.monopoly.OnPrisonAdWatchComplete();
        return true;
    }
}
