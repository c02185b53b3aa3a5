namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The popup with the dice board.</summary>
public sealed class MonopolyPopup : BgFeaturePopupBase, IOpenPopupInsideFeature, IVideoAdRedeemer
{
    /// <summary>
    /// Whether a message may open over the board: only offers of what the player lacks may, such as rolls and gems.
    /// </summary>
    public bool ShouldOpenPopupInsideFeature(string templateId) =>
        templateId == BgIMSConsts.TEMPLATE_INSUFFICIENT_WITHOUT_COINS;

    /// <summary>Lets the player out of prison if that is what a video pays; false for any other goods.</summary>
    public bool TryRedeemAd(QuillmarGoodsList goods)
    {
        if (!goods.IsMonopolyGetOutOfJail())
            return false;
        Bg.C.monopoly.OnPrisonAdWatchComplete();
        return true;
    }
}
