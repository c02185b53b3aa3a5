namespace Kestrune.Client.Messaging;

/// <summary>A ladder of offers: each one opens the next.</summary>
public sealed class BBBComponent : Component, IPromotionComponent
{
    private BundlePromotionPopup _popup = null!;

    public void Show(BundlePromotionPopup popup)
    {
        _popup = popup;
        for (var i = 0; i < popup.offers.Count; i++)
            popup
                .offers[i]
                .SetState(
                    i < popup.step ? OfferState.Collected
                    : i == popup.step ? OfferState.Available
                    : OfferState.Locked
                );
    }

    public bool TryCollect(QuillmarGoodsList goods)
    {
        if (_popup.offers.FirstOrDefault(offer => offer.state == OfferState.Available) is not { } current)
            return false;
        _popup.Collect(current, goods);
        return true;
    }
}
