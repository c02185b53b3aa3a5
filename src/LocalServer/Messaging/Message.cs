using System.Text.Json.Nodes;

namespace Kestrune.LocalServer;

/// <summary>A message to players, such as a popup with offers, a banner, or both.</summary>
/// <param name="Picture">The name under which clients ask for the picture.</param>
/// <param name="Offers">What the message sells or gives; empty if it only leads somewhere.</param>
/// <param name="Template">The layout of the popup.</param>
/// <param name="View">The name of the message's own view, if it has one.</param>
/// <param name="Trigger">The occasion on which the popup opens by itself; 0 for none.</param>
/// <param name="Once">
/// Whether the popup opens by itself only once for each player, or once a week if <paramref name="IsWeekly"/>; a gift opens again
/// until it is taken.
/// </param>
/// <param name="Banner">The place of the banner; empty for none.</param>
/// <param name="Place">The place in the game where the offer appears without a popup; empty for none.</param>
/// <param name="BannerView">The name of the banner's own view; empty for a banner that shows the picture.</param>
/// <param name="Games">How many games the player must have played.</param>
/// <param name="Level">The level that the player must have reached.</param>
/// <param name="FirstDays">The days after the player's registration for which the message is there; 0 for no such limit.</param>
/// <param name="Days">The days of the week on which the message is there; null for all.</param>
/// <param name="IsCalendar">Whether each offer belongs to one day of the week, from Monday on.</param>
/// <param name="IsWeekly">Whether players can take the offers anew each week.</param>
/// <param name="Tables">The tables to which the message leads, if it sells nothing.</param>
/// <param name="Opens">
/// The number of the action that a click on the banner, or on a popup without offers, carries out; 0 for opening the popup.
/// </param>
/// <param name="Which">The value for the action that <paramref name="Opens"/> names, if it needs one.</param>
/// <param name="Month">
/// The month whose first days have one offer each; 0 if the message is no calendar of a month.
/// </param>
/// <param name="Text">
/// The key of the text on the banner or, for a message that only leads somewhere, on the popup's picture.
/// </param>
/// <param name="Pictures">The pictures on the days of the month's calendar, which take turns.</param>
/// <param name="InvitesTo">
/// The feature to which the message invites. The message doesn't open by itself for players who already know the feature.
/// </param>
/// <param name="TimesADay">How often a player can take each offer in a day; 0 for no such limit.</param>
/// <param name="CloseButton">
/// How the popup with the offers is left: "L" for the link "No thanks", "W" for neither link nor cross, empty for the cross.
/// </param>
public sealed record Message(
    string Id,
    string Picture,
    Package[] Offers,
    string Template = "",
    string View = "",
    int Trigger = 0,
    bool Once = false,
    string Banner = "",
    string Place = "",
    string BannerView = "",
    int Games = 0,
    int Level = 0,
    int FirstDays = 0,
    DayOfWeek[]? Days = null,
    bool IsCalendar = false,
    bool IsWeekly = false,
    int[]? Tables = null,
    int Opens = 0,
    string Which = "",
    int Month = 0,
    string Text = "",
    string[]? Pictures = null,
    string InvitesTo = "",
    int TimesADay = 0,
    string CloseButton = ""
)
{
    private const int Buy = 2;
    private const int OpenPopup = 4;
    private const int OpenTable = 17;
    private const int Claim = 18;
    private const int ShowVideo = 26;
    private const int Exchange = 90;

    /// <summary>Stands for a day of the week whose offer wasn't taken.</summary>
    private const string Missed = "-";

    /// <summary>Stands for a day of the week that was over when the player registered.</summary>
    private const string Passed = "x";

    /// <summary>The number of the place where the first day of the month's calendar stands.</summary>
    private const int FirstDay = 51;
    private const int DaysOfWeek = 7;

    /// <summary>The templates whose views are named without the ending <c>.bundle</c>.</summary>
    private static readonly string[] GamesOfLuck = ["RA", "RW"];

    /// <summary>Whether the message has offers, and all of them are free.</summary>
    public bool IsGift => Offers.Length > 0 && Offers.All(offer => offer.IsGift);

    public string BannerId => $"{Id}-banner";

    /// <summary>
    /// The name under which clients report that they have shown the popup: another one each week if the offers are weekly.
    /// </summary>
    public string ShownName => IsWeekly ? Offers[0].OfferId : Id;

    /// <summary>The names of the message's parts as clients know them: the popup or the days, and the banner.</summary>
    public IEnumerable<string> ZoneIds => (Month == 0 ? [Id] : Offers.Select((_, day) => DayId(day))).Append(BannerId);

    /// <summary>The message with its present offers. Some offers can be taken anew each day, week or year.</summary>
    public Message At(DateTimeOffset now)
    {
        if (TimesADay > 0)
            return this with { Offers = [.. Offers.Select(offer => offer.On(Day(now), TimesADay))] };
        if (!IsCalendar && !IsWeekly && Month == 0)
            return this;
        var round = Month == 0 ? Day(now) / DaysOfWeek : now.Year;
        return this with { Offers = [.. Offers.Select(offer => offer with { Id = $"{offer.Id}-{round}" })] };
    }

    /// <summary>The message as this player sees it, with amounts and tables that suit them.</summary>
    public Message For(Account player) =>
        this with
        {
            Offers = [.. Offers.Select(offer => offer.IsGift ? offer.GivenTo(player) : offer.For(player))],
            Tables = Tables is null
                ? null
                :
                [
                    .. Feed.Reachable(player, Tables)
                        .DefaultIfEmpty(Feed.Affordable(player, Tables).LastOrDefault(Tables[0])),
                ],
        };

    /// <summary>
    /// The index of the offer at which the player has arrived, or of the present day in a calendar. 0 if the message only leads
    /// somewhere; null when there is nothing to take now.
    /// </summary>
    /// <param name="taken">How often the player has taken each offer.</param>
    public int? Step(long[] taken, DateTimeOffset now)
    {
        if (IsCalendar)
            return taken[Today(now)] == 0 ? Today(now) : null;
        if (Month != 0)
            return taken.Take(Today(now) + 1).Contains(0) ? Today(now) : null;
        if (Tables is not null || Opens != 0 && TimesADay == 0)
            return 0;
        if (Offers.Any(offer => offer.Most == 0))
            return (int)(taken.Sum() % Offers.Length);
        var next = Offers.Zip(taken).ToList().FindIndex(offer => offer.Second < offer.First.Most);
        return next < 0 ? null : next;
    }

    /// <summary>
    /// Whether the player can take this offer now. In a week's calendar, each offer is open on its day only; in a month's, from
    /// its day until the month ends. Other offers are open until they are used up, but a message with a view of its own opens
    /// them one after the other.
    /// </summary>
    public bool IsOpen(int offer, long[] taken, DateTimeOffset now)
    {
        if (IsCalendar || Month != 0)
            return (IsCalendar ? offer == Today(now) : offer <= Today(now)) && taken[offer] == 0;
        return View == "" ? Offers[offer].Most == 0 || taken[offer] < Offers[offer].Most : offer == Step(taken, now);
    }

    /// <summary>How often the player has taken each offer. Days of a month before the registration count as taken.</summary>
    internal long[] CountTaken(Transaction work, Account player, DateTimeOffset now)
    {
        var came = player.Registered.ToOffset(now.Offset);
        var passed = Month != 0 && came <= now && (came.Year, came.Month) == (now.Year, Month) ? came.Day - 1 : 0;
        return [.. Offers.Select((offer, day) => day < passed ? 1 : offer.CountTaken(work, player.Id))];
    }

    public bool IsFor(Account account, DateTimeOffset now) =>
        account.Games.Played >= Games
        && account.Level >= Level
        && Days?.Contains(now.DayOfWeek) != false
        && (Month == 0 || now.Month == Month)
        && (End(account, now) is not { } end || now < end);

    /// <summary>The popup with the offers, in the form for clients.</summary>
    internal JsonObject Popup(Account account, long[] taken, DateTimeOffset now) =>
        new()
        {
            ["tId"] = Template,
            ["lon"] = Place,
            ["cBn"] = CloseButton,
            ["src"] =
                View == "" ? Picture
                : GamesOfLuck.Contains(Template) ? View
                : $"{View}.bundle",
            // For a bundle that the player puts together, clients ask for the chosen goods by this name.
            ["mDa"] = Offers is [{ Options: not null } bundle] ? bundle.Id : ShownName,
            ["vLt"] = Limit(account, now),
            ["uLt"] = Offers is [{ Most: > 0 } only]
                ? new JsonObject { ["cot"] = taken[0], ["max"] = only.Most }
                : null,
            ["oPs"] = new JsonObject { ["stp"] = Step(taken, now), ["tkn"] = DescribeTaken(account, taken, now) },
            ["acs"] = new JsonArray([
                .. (Tables ?? []).Select(table => new JsonObject
                {
                    ["aId"] = OpenTable,
                    ["dCt"] = new JsonObject { ["gTId"] = table },
                }),
                .. Offers.Select(offer => new JsonObject
                {
                    ["aId"] =
                        offer.Cost is not null ? Exchange
                        : offer.Price == 0 ? Claim
                        : Buy,
                    ["aVe"] = offer.ActionValue(),
                    ["dCt"] = offer.Content(),
                }),
                .. Offers.Length == 0 && Opens != 0 ? [OpenAction()] : Array.Empty<JsonObject>(),
            ]),
        };

    /// <summary>
    /// The days of the month's calendar by their names, in the form for clients. A day whose gift was taken has no content.
    /// </summary>
    internal IEnumerable<KeyValuePair<string, JsonNode?>> DayZones(long[] taken) =>
        Offers.Select(
            (offer, day) =>
                KeyValuePair.Create<string, JsonNode?>(
                    DayId(day),
                    new JsonObject
                    {
                        ["lon"] = $"L{FirstDay + day}",
                        ["src"] = Pictures![day % Pictures.Length],
                        ["mDa"] = Id,
                        ["acs"] = new JsonArray(
                            new JsonObject
                            {
                                ["aId"] = Claim,
                                ["aVe"] = offer.ActionValue(),
                                ["dCt"] = taken[day] == 0 ? offer.Content() : null,
                            }
                        ),
                    }
                )
        );

    /// <summary>
    /// The banner, in the form for clients. A click on it opens the popup or carries out the action of the message.
    /// </summary>
    /// <param name="taken">How often the player has taken each offer.</param>
    internal JsonObject BannerZone(Account account, long[] taken, DateTimeOffset now) =>
        new()
        {
            ["mTe"] = "B",
            ["lon"] = Banner,
            ["src"] = BannerView == "" ? Picture : BannerView,
            ["iBe"] = BannerView == "" ? 0 : 1,
            ["mDa"] = BannerId,
            ["vLt"] = Limit(account, now),
            ["chn"] = new JsonArray(Id),
            ["acs"] = new JsonArray(OpenAction(Offers.ElementAtOrDefault(Step(taken, now) ?? 0))),
        };

    /// <param name="offer">The offer of which a banner speaks; null if the message has none.</param>
    private JsonObject OpenAction(Package? offer = null) =>
        new()
        {
            ["aId"] = Opens == 0 ? OpenPopup : Opens,
            ["aVe"] = Which == "" ? null : new JsonObject { ["vae"] = Which },
            ["pls"] = new JsonObject { ["txt"] = Text },
            ["dCt"] = new JsonObject
            {
                ["pMe"] = offer?.More ?? 0,
                ["gds"] = offer?.Goods.GetValueOrDefault("C"),
                ["cot"] = offer?.Price,
                // A banner for an advert also says what the player gets for watching it.
                ["gLt"] = Opens == ShowVideo ? offer?.GoodsJson() : null,
            },
        };

    private string DescribeTaken(Account account, long[] taken, DateTimeOffset now)
    {
        var first = Today(now) - (Day(now) - Day(account.Registered.ToOffset(now.Offset)));
        return string.Join(
            ',',
            taken.Select(
                (count, day) =>
                    !IsCalendar || count > 0 || day >= Today(now) ? $"{count}"
                    : day < first ? Passed
                    : Missed
            )
        );
    }

    private string DayId(int day) => $"{Id}-{day + 1}";

    private JsonObject? Limit(Account account, DateTimeOffset now) =>
        End(account, now) is not { } end
            ? null
            : new()
            {
                ["exs"] = end.ToUnixTimeSeconds(),
                ["pon"] = "T",
                // A week's calendar has a gift for each day, which wouldn't wait until the week ends.
                ["iVe"] = IsCalendar ? 0 : 1,
            };

    private DateTimeOffset? End(Account account, DateTimeOffset now)
    {
        if (FirstDays > 0)
            return account.Registered.AddDays(FirstDays);
        var end = new DateTimeOffset(now.Date, now.Offset);
        if (IsCalendar || IsWeekly && Days is null)
            return end.AddDays(DaysOfWeek - Today(now));
        if (Month != 0)
            return end.AddDays(1 - now.Day).AddMonths(1);
        if (Days is null)
            return null;
        while (Days.Contains(end.DayOfWeek))
            end = end.AddDays(1);
        return end;
    }

    /// <summary>
    /// The index of the present day: in the week, which begins on Monday, or in the month for the calendar of a month.
    /// </summary>
    private int Today(DateTimeOffset now) => Month != 0 ? now.Day - 1 : Day(now) % DaysOfWeek;

    /// <summary>The number of days since 1 January of the year 1, which was a Monday.</summary>
    private static int Day(DateTimeOffset now) => DateOnly.FromDateTime(now.Date).DayNumber;
}
