namespace Kestrune.Client.Messaging;

/// <summary>A gift for each day. Those of earlier days can still be taken, those of later ones can't be taken yet.</summary>
public sealed class GiftCalendarComponent : StepOffersComponent
{
    protected override OfferViewReferences? current => view.asked;

    protected override void Show()
    {
        var taken = (view.iZone.OptionalParam("tkn") ?? "").Split(',');
        for (var day = 0; day < cards.Count; day++)
        {
            Show(
                cards[day],
                taken.ElementAtOrDefault(day) is not ("0" or "" or null) ? ANIM_STATE_COLLECTED
                    : day <= view.iZone.Step ? ANIM_STATE_AVAILABLE
                    : ANIM_STATE_LOCKED
            );
            cards[day].container.Descendant("day")?.Get<TextField>()?.SetTextMapping("calendar day txt", day + 1);
        }
    }
}
