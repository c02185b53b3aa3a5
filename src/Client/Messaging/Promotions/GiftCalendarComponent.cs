namespace Kestrune.Client.Messaging;

/// <summary>
/// A promotion with a gift for each day of the week, from Monday on. Gifts of later days can't be taken yet; the message says
/// which gifts of earlier days can still be taken.
/// </summary>
public sealed class GiftCalendarComponent : StepOffersComponent
{
    private const string ANIM_STATE_MISSED = "missed";
    private const string ANIM_STATE_PASSED = "passed";
    private const string Missed = "-";

    /// <summary>Stands for a day that was over when the player registered.</summary>
    private const string Passed = "x";

    protected override OfferViewReferences? current => view.asked;

    protected override void Show()
    {
        var taken = (view.iZone.OptionalParam("tkn") ?? "").Split(',');
        for (var day = 0; day < cards.Count; day++)
        {
            Show(
                cards[day],
                taken.ElementAtOrDefault(day) switch
                {
                    Missed when AnimatorOf(cards[day], ANIM_STATE_MISSED) != null => ANIM_STATE_MISSED,
                    Passed when AnimatorOf(cards[day], ANIM_STATE_PASSED) != null => ANIM_STATE_PASSED,
                    "0" or "" or null => day <= view.iZone.Step ? ANIM_STATE_AVAILABLE : ANIM_STATE_LOCKED,
                    _ => ANIM_STATE_COLLECTED,
                }
            );
            var card = cards[day].container;
            card.Descendant("today")?.Active = day == view.iZone.Step && cards[day].isOpen;
            // By the player's own date, two gifts would have the same name far from UTC, where they don't change at midnight.
            card.Descendant("day")?.Get<TextField>()?.SetTextMapping($"calendar weekday {(day + 1) % cards.Count}");
        }
    }
}
