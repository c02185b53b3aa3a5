namespace Kestrune.Client.Messaging;

/// <summary>A promotion with several offers. They are mostly a ladder, in which each offer opens the next.</summary>
public sealed class BBBComponent : StepOffersComponent
{
    protected override OfferViewReferences? current =>
        hasSteps ? cards.ElementAtOrDefault(view.iZone.Step) : view.asked;

    /// <summary>Whether the message says which offer comes next. If not, all offers are for sale at once.</summary>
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
