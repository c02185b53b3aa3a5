namespace Kestrune.Client.Messaging;

/// <summary>A gift for each day. Those of earlier days can still be taken, those of later ones can't be taken yet.</summary>
public sealed class GiftCalendarComponent : Component, IPromotionComponent
{
    private BundlePromotionPopup _popup = null!;

    public void Show(BundlePromotionPopup popup)
    {
        _popup = popup;
        var taken = (popup.iZone.OptionalParam("tkn") ?? "").Split(',');
        for (var day = 0; day < popup.offers.Count; day++)
        {
            var offer = popup.offers[day];
            offer.SetState(
                taken.ElementAtOrDefault(day) is not ("0" or "" or null) ? OfferState.Collected
                : day <= popup.step ? OfferState.Available
                : OfferState.Locked
            );
            offer.Node.Descendant("day")?.Get<TextField>()?.SetTextMapping("calendar day txt", day + 1);
        }
    }

    public bool TryCollect(QuillmarGoodsList goods)
    {
        if (_popup.asked is not { state: OfferState.Available } offer)
            return false;
        _popup.Collect(offer, goods);
        return true;
    }
}
