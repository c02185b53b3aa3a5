using System.Text.Json.Nodes;

namespace Kestrune.Client.Messaging;

/// <summary>A message of the message service: a popup, a banner or an offer.</summary>
public sealed class IMSInteractionZone
{
    public string Id { get; init; } = "";

    /// <summary>The code of the message's place, such as "L1"; see <see cref="BgIMSConsts"/>.</summary>
    public string Location { get; init; } = "";

    /// <summary>Data that goes back to the service with whatever the player does in the message.</summary>
    public string Metadata { get; init; } = "";

    /// <summary>The metadata of the message that opened this one.</summary>
    public string OriginMetadata { get; set; } = "";

    /// <summary>
    /// Where the message's picture or view is: the name of one that ships with the game, or a path below the root of the
    /// remote assets.
    /// </summary>
    public string Source { get; init; } = "";

    /// <summary>The id of the template, which decides how the message looks or what its offers do.</summary>
    public string TemplateId { get; init; } = "";

    /// <summary>
    /// The kind of close button: "L" for a "no, thanks" in its place, "W" for none at all, anything else for the usual one.
    /// </summary>
    public string CloseBtnType { get; init; } = "";

    /// <summary>The number by which rotating banners are sorted; the lowest comes first.</summary>
    public int Order { get; init; }

    /// <summary>The actions of the message's buttons. The action of an offer has the same index as the offer.</summary>
    public List<IMSAction> ActionsList { get; init; } = [];

    /// <summary>The ids of the messages that this one can open.</summary>
    public List<string> ChildIds { get; init; } = [];

    public IMSDynamicContent? DynamicContent { get; init; }

    public List<string> Languages { get; init; } = [];

    public IMSViewLimit? ViewLimit { get; init; }

    public IMSUseLimit? UseLimit { get; init; }

    public bool TrackImpressions { get; init; }

    public bool TrackClicks { get; init; }

    /// <summary>The values that are sent with reports about the message; each report adds to them.</summary>
    public JsonObject TrackingData { get; init; } = [];

    public int PopupIndex { get; set; }

    public bool IsAssetBundle { get; set; }

    public bool IsBanner { get; init; }

    /// <summary>The event that was current when the message was opened.</summary>
    public IMSEvent? OpeningEvent { get; set; }

    /// <summary>The time at which the message's popup began to load; null when that wasn't measured.</summary>
    public DateTime? LoadingStartTime { get; set; }

    public Dictionary<string, string>? OptionalParams { get; init; }

    /// <summary>What each button of the message offers, in the order of the buttons; an empty object for nothing.</summary>
    public List<JsonObject> Content => DynamicContent?.Content ?? [];

    /// <summary>The goods of the message's first offer.</summary>
    public QuillmarGoodsList Goods =>
        Content is [var offer, ..] ? ModelParser.ParsePODynamicContent(offer).Goods : new();

    /// <summary>The ids of the tables that the message can open.</summary>
    public List<int> TableIds => [.. Content.Select(offer => offer.Int("gTId")).Where(id => id != 0)];

    /// <summary>The id of the event that opened the message; that of the login when the event is unknown.</summary>
    public int OpeningEventId => int.TryParse(OpeningEvent?.Id, out var id) ? id : BgIMSConsts.TRIGGER_LOGIN;

    /// <summary>The index of the offer that the player has reached; 0 when the message doesn't say.</summary>
    public int Step => int.TryParse(OptionalParam("stp"), out var step) ? Math.Max(step, 0) : 0;

    public IMSAction? ActionAt(int index) => ActionsList.ElementAtOrDefault(index);

    public string? OptionalParam(string key) => OptionalParams?.GetValueOrDefault(key);

    public override string ToString() =>
        $"[IMSInteractionZone: Id={Id} Location={Location} TemplateId={TemplateId} Source={Source}]";
}
