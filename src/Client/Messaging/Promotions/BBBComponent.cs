namespace Kestrune.Client.Messaging;

/// <summary>A ladder of offers: each one opens the next.</summary>
public sealed class BBBComponent : StepOffersComponent
{
    protected override OfferViewReferences? current =>
        hasSteps ? cards.ElementAtOrDefault(view.iZone.Step) : view.asked;

    /// <summary>A message that doesn't say how far the player is sells all of them.</summary>
    private bool hasSteps => int.TryParse(view.iZone.OptionalParam("stp"), out var step) && step >= 0;

    protected override bool IsNewRound(IMSInteractionZone next) => next.Step == 0 && view.iZone.Step > 0;

    protected override void Show()
    {
        if (!hasSteps)
            return;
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
