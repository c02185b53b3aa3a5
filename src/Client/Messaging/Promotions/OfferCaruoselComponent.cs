namespace Kestrune.Client.Messaging;

/// <summary>A row of offers that moves on when the first one is taken. After the last comes the first again.</summary>
public sealed class OfferCaruoselComponent : Component, IPromotionComponent
{
    private BundlePromotionPopup _popup = null!;

    public int OfferAt(BundlePromotionPopup popup, int card) => (card + popup.step) % popup.iZone.Content.Count;

    public void Show(BundlePromotionPopup popup)
    {
        _popup = popup;
        for (var i = 0; i < popup.offers.Count; i++)
            popup.offers[i].SetState(i == 0 ? OfferState.Available : OfferState.Locked);
    }

    public bool TryCollect(QuillmarGoodsList goods)
    {
        _popup.Collect(
            _popup.offers[0],
            goods,
            () => OfferMotion.MoveOn([.. _popup.offers.Select(offer => offer.Node)])
        );
        return true;
    }
}
