using System.Collections;

namespace Kestrune.Client.Messaging;

/// <summary>A row of offers that moves on when the first one is taken. After the last comes the first again.</summary>
public sealed class OfferCaruoselComponent : StepOffersComponent
{
    private const double _moveDuration = 0.6;

    protected override OfferViewReferences? current => cards.FirstOrDefault();

    protected override void Show()
    {
        var (step, count) = (view.iZone.Step, view.offerCount);
        for (var i = 0; i < cards.Count; i++)
        {
            view.SetupViewOffer(count == 0 ? i + step : (i + step) % count, cards[i]);
            Show(cards[i], i == 0 ? ANIM_STATE_AVAILABLE : ANIM_STATE_LOCKED);
        }
    }

    /// <summary>The cards move into the places before theirs, and are back at their own when they show the next offers.</summary>
    protected override IEnumerator MoveOn()
    {
        var nodes = cards.Select(card => card.container).ToList();
        var places = nodes.ConvertAll(node => node.Position);
        nodes[0].Tween().Fade(0, _moveDuration / 2);
        for (var i = 1; i < nodes.Count; i++)
            nodes[i].Tween().Move(places[i - 1], _moveDuration, Ease.OutQuad);
        yield return Wait.Seconds(_moveDuration);
        for (var i = 0; i < nodes.Count; i++)
            nodes[i].Position = places[i];
        nodes[0].Alpha = 1;
    }
}
