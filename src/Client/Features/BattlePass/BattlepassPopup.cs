/*
 * Passes the goods of a premium purchase or an advert on to the battle pass controller.
 */
namespace Kestrune.Client.Features.BattlePass;

/// <summary>The popup that shows the lounge of a battle pass.</summary>
public sealed class BattlepassPopup : BgFeaturePopupBase, IVideoAdRedeemer
{
    public override bool TryPurchase(QuillmarGoodsList goods, int raffleWinnigIndex)
    {
        // True only between Purchase and EndPurchase, so goods bought in any other way take the
        // base popup's path.
        if (!Bg.C.battlepass.isPurchasing)
            return base.TryPurchase(goods, raffleWinnigIndex);
        Bg.C.battlepass.OnPurchaseSuccessfullFromLounge(goods);
        return true;
    }

    public bool TryRedeemAd(QuillmarGoodsList goods)
    {
        Bg.C.battlepass.OnAdRedeemed(goods);
        return true;
    }
}
