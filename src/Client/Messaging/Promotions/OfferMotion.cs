using System.Collections;

namespace Kestrune.Client.Messaging;

/// <summary>How a row of offers moves on when the first one is taken.</summary>
internal static class OfferMotion
{
    private const double MoveDuration = 0.6;

    /// <summary>The cards move into the places before theirs, and are back at their own when they show the next offers.</summary>
    public static IEnumerator MoveOn(List<Node> cards)
    {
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
