using System.Collections;

namespace Kestrune.Client.Messaging;

/// <summary>A row of offers that moves on when the first one is taken. After the last comes the first again.</summary>
public sealed class OfferCaruoselComponent : Component, IPromotionComponent
{
    private const double MoveDuration = 0.6;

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
        _popup.Collect(_popup.offers[0], goods, MoveOn);
        return true;
    }

    /// <summary>The cards move into the places before theirs, and are back at their own when they show the next offers.</summary>
    private IEnumerator MoveOn()
    {
        var cards = _popup.offers.Select(offer => offer.Node).ToList();
        var places = cards.ConvertAll(card => card.Position);
        cards[0].Tween().Fade(0, MoveDuration / 2);
        for (var i = 1; i < cards.Count; i++)
            cards[i].Tween().Move(places[i - 1], MoveDuration, Ease.OutQuad);
        yield return Wait.Seconds(MoveDuration);
        for (var i = 0; i < cards.Count; i++)
            cards[i].Position = places[i];
        cards[0].Alpha = 1;
    }
}
