namespace Kestrune.Client.Messaging;

/// <summary>A ladder of offers: each one opens the next.</summary>
public sealed class BBBComponent : StepOffersComponent
{
    protected override OfferViewReferences? current => cards.ElementAtOrDefault(view.iZone.Step);

    protected override void Show()
    {
        var step = view.iZone.Step;
        for (var i = 0; i < cards.Count; i++)
            Show(
                cards[i],
                i < step ? ANIM_STATE_COLLECTED
                    : i == step ? ANIM_STATE_AVAILABLE
                    : ANIM_STATE_LOCKED
            );
    }
}
