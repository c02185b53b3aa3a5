namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The popup with the dice board.</summary>
public sealed class MonopolyPopup : BgFeaturePopupBase, IOpenPopupInsideFeature, IVideoAdRedeemer
{
    /// <summary>Whether a message of this template opens over the board, as offers of missing rolls and gems do.</summary>
    public bool ShouldOpenPopupInsideFeature(string templateId) =>
        templateId == BgIMSConsts.TEMPLATE_INSUFFICIENT_WITHOUT_COINS;

    /// <summary>
    /// Lets the player out of prison if a watched video has paid for that. Returns false for any other goods.
    /// </summary>
    public bool TryRedeemAd(QuillmarGoodsList goods)
    {
        if (!goods.IsMonopolyGetOutOfJail())
            return false;
        Bg.C.monopoly.OnPrisonAdWatchComplete();
        return true;
    }
}
