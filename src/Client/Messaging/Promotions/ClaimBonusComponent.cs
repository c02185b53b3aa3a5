using System.Collections;

namespace Kestrune.Client.Messaging;

/// <summary>A promotion that gives something away. The goods fly to where they are counted, and the popup closes.</summary>
public sealed class ClaimBonusComponent : Component, IPromotionComponent
{
    private BundlePromotionView _parentPopup = null!;

    public void Init(BundlePromotionView parent) => _parentPopup = parent;

    public bool OnBonusComplete(QuillmarGoodsList goods)
    {
        var card = _parentPopup.viewRefs.offers.FirstOrDefault(offer =>
            offer.containerGoods is { Children.Count: > 0 }
        );
        if (card == null)
        {
            // The view doesn't show the goods, so they are left to another popup.
            QuillmarLogger.Warn(
                $"{nameof(ClaimBonusComponent)} OnBonusComplete failed to find any goods container that had gooods populated inside it"
            );
            return false;
        }
        Run(Collect(card, goods));
        return true;
    }

    public bool OnPurchaseComplete(QuillmarGoodsList goods) => false;

    public void OnPurchaseCancelled() { }

    public void UpdateIZone(IMSInteractionZone zone) { }

    private IEnumerator Collect(OfferViewReferences card, QuillmarGoodsList goods)
    {
        card.isOpen = false;
        yield return _parentPopup.Deliver(card, goods);
        _parentPopup.onCloseRequest.Raise();
    }
}
