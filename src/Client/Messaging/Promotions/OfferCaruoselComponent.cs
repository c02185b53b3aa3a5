using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Messaging;

/// <summary>
/// A row of offers that moves on in a circle when the first one is taken. The cards may have the animation states "exit",
/// "move" and "enter" for this motion.
/// </summary>
public sealed class OfferCaruoselComponent : StepOffersComponent
{
    private const string ANIMATION_EXIT = "exit";
    private const string ANIMATION_MOVE = "move";
    private const string ANIMATION_ENTER = "enter";
    private const double _moveDuration = 0.6;

    private List<SKPoint> _places = [];

    protected override OfferViewReferences? current => cards.FirstOrDefault();

    protected override void Show()
    {
        var (step, count) = (view.iZone.Step, view.offerCount);
        for (var i = 0; i < cards.Count; i++)
        {
            view.SetupViewOffer(count == 0 ? i + step : (i + step) % count, cards[i]);
            Show(cards[i], i == 0 ? ANIM_STATE_AVAILABLE : ANIM_STATE_LOCKED);
        }
        if (_places.Count > 0)
            PutBack();
    }

    /// <summary>Lets the first card fade, and moves each of the others into the place before it.</summary>
    protected override IEnumerator MoveOn()
    {
        var nodes = cards.Select(card => card.container).ToList();
        _places = nodes.ConvertAll(node => node.Position);
        if (AnimatorOf(cards[0], ANIMATION_EXIT) is { } leaving)
            yield return leaving.PlaySingleState(ANIMATION_EXIT);
        Tween motion = nodes[0].Tween().Fade(0, _moveDuration);
        for (var i = 1; i < nodes.Count; i++)
        {
            motion = nodes[i].Tween().Move(_places[i - 1], _moveDuration, Ease.OutQuad);
            AnimatorOf(cards[i], ANIMATION_MOVE)?.Play(ANIMATION_MOVE);
        }
        yield return motion;
    }

    private void PutBack()
    {
        foreach (var (card, place) in cards.Zip(_places))
            (card.container.Position, card.container.Alpha) = (place, 1);
        _places = [];
        AnimatorOf(cards[^1], ANIMATION_ENTER)?.Play(ANIMATION_ENTER);
    }
}
