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
            card.Descendant("day")?.Get<TextField>()?.SetTextMapping($"calendar weekday {(int)DayOfWeekAt(day)}");
        }
    }

    /// <summary>
    /// The name of a card's day. The server's day begins at the same moment all over the world, so the names are counted from the
    /// player's today.
    /// </summary>
    private DayOfWeek DayOfWeekAt(int card) => Now.Local.AddDays(card - view.iZone.Step).DayOfWeek;
}
