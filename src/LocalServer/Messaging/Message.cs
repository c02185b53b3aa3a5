using System.Text.Json.Nodes;

namespace Kestrune.LocalServer;

/// <summary>An offer that players get on an occasion, and perhaps a banner that keeps it in sight.</summary>
/// <param name="Id">Its name.</param>
/// <param name="Template">The layout of its popup.</param>
/// <param name="Picture">A name from the table of all pictures.</param>
/// <param name="Offer">What it sells.</param>
/// <param name="Trigger">The occasion on which the popup appears by itself; 0 for none.</param>
/// <param name="Once">Whether a player sees it by itself only once.</param>
/// <param name="Banner">The place of its banner, if it has one.</param>
/// <param name="Games">How many games the player must have behind him.</param>
/// <param name="FirstDays">How long after his first login it ends; 0 for never.</param>
/// <param name="Weekend">Whether it is only there from Saturday to Sunday.</param>
public sealed record Message(
    string Id,
    string Template,
    string Picture,
    Package Offer,
    int Trigger = 0,
    bool Once = false,
    string Banner = "",
    int Games = 0,
    int FirstDays = 0,
    bool Weekend = false
)
{
    private const int Buy = 2;
    private const int OpenPopup = 4;

    public string BannerId => $"{Id}-banner";

    public bool IsFor(Account account, long bought, DateTimeOffset now) =>
        account.Games.Played >= Games
        && (Offer.Most == 0 || bought < Offer.Most)
        && (!Weekend || now.DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday)
        && (End(account, now) is not { } end || now < end);

    /// <summary>The popup with the offer.</summary>
    internal JsonObject Popup(Account account, long bought, DateTimeOffset now) =>
        new()
        {
            ["tId"] = Template,
            ["src"] = Picture,
            ["mDa"] = Id,
            ["vLt"] = Limit(account, now),
            ["uLt"] = Offer.Most == 0 ? null : new JsonObject { ["cot"] = bought, ["max"] = Offer.Most },
            ["acs"] = new JsonArray(
                new JsonObject
                {
                    ["aId"] = Buy,
                    ["aVe"] = Offer.ActionValue(),
                    ["dCt"] = new JsonObject
                    {
                        ["gLt"] = Offer.GoodsJson(),
                        ["cot"] = Offer.Price,
                        ["pMe"] = Offer.More,
                    },
                }
            ),
        };

    /// <summary>The banner, which opens the popup.</summary>
    internal JsonObject BannerZone(Account account, DateTimeOffset now) =>
        new()
        {
            ["mTe"] = "B",
            ["lon"] = Banner,
            ["src"] = Picture,
            ["mDa"] = BannerId,
            ["vLt"] = Limit(account, now),
            ["chn"] = new JsonArray(Id),
            ["acs"] = new JsonArray(
                new JsonObject
                {
                    ["aId"] = OpenPopup,
                    ["dCt"] = new JsonObject { ["cot"] = Offer.Price, ["pMe"] = Offer.More },
                }
            ),
        };

    private JsonObject? Limit(Account account, DateTimeOffset now) =>
        End(account, now) is not { } end
            ? null
            : new()
            {
                ["exs"] = end.ToUnixTimeSeconds(),
                ["pon"] = "T",
                ["iVe"] = 1,
            };

    private DateTimeOffset? End(Account account, DateTimeOffset now) =>
        FirstDays > 0 ? account.Registered.AddDays(FirstDays)
        : Weekend ? new DateTimeOffset(now.Date, now.Offset).AddDays(now.DayOfWeek == DayOfWeek.Saturday ? 2 : 1)
        : null;
}
