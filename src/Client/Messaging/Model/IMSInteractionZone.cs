using System.Text.Json.Nodes;

namespace Kestrune.Client.Messaging;

/// <summary>One message as the service describes it: a popup, a banner or an offer.</summary>
public sealed class IMSInteractionZone
{
    public string Id { get; init; } = "";

    /// <summary>The place of a banner, one of those of <see cref="BgIMSConsts"/>.</summary>
    public string Location { get; init; } = "";

    /// <summary>Goes back to the service with whatever the player does with the message.</summary>
    public string Metadata { get; init; } = "";

    /// <summary>The metadata of the message that opened this one.</summary>
    public string OriginMetadata { get; set; } = "";

    /// <summary>Path of its picture, or of a bundle with its view, below the root of the remote assets.</summary>
    public string Source { get; init; } = "";

    /// <summary>The layout into which it is put.</summary>
    public string TemplateId { get; init; } = "";

    /// <summary>"L" for a link instead of the close button, "W" for neither.</summary>
    public string CloseBtnType { get; init; } = "";

    /// <summary>Banners of one place stand in ascending order.</summary>
    public int Order { get; init; }

    /// <summary>What its buttons do: the action of an offer has the place of the offer.</summary>
    public List<IMSAction> ActionsList { get; init; } = [];

    /// <summary>Messages that this one can open.</summary>
    public List<string> ChildIds { get; init; } = [];

    public IMSDynamicContent? DynamicContent { get; init; }

    public List<string> Languages { get; init; } = [];

    public IMSViewLimit? ViewLimit { get; init; }

    public IMSUseLimit? UseLimit { get; init; }

    public bool TrackImpressions { get; init; }

    public bool TrackClicks { get; init; }

    /// <summary>What reports about it say; each report adds to it.</summary>
    public JsonObject TrackingData { get; init; } = [];

    public int PopupIndex { get; set; }

    public bool IsAssetBundle { get; set; }

    public bool IsBanner { get; init; }

    /// <summary>The event that was current when it was opened.</summary>
    public IMSEvent? OpeningEvent { get; set; }

    /// <summary>When its picture began to load.</summary>
    public DateTime? LoadingStartTime { get; set; }

    public Dictionary<string, string>? OptionalParams { get; init; }

    /// <summary>One object for each offer.</summary>
    public List<JsonObject> Content => DynamicContent?.Content ?? [];

    /// <summary>What its first offer gives.</summary>
    public QuillmarGoodsList Goods =>
        Content is [var offer, ..] ? ModelParser.ParsePODynamicContent(offer).Goods : new();

    /// <summary>The tables that it wants to open.</summary>
    public List<int> TableIds => [.. Content.Select(offer => offer.Int("gTId")).Where(id => id != 0)];

    /// <summary>The event to which purchases and claims belong; the one of the login when nobody knows.</summary>
    public int OpeningEventId => int.TryParse(OpeningEvent?.Id, out var id) ? id : BgIMSConsts.TRIGGER_LOGIN;

    /// <summary>Which offer the player has come to; 0 when the message doesn't say.</summary>
    public int Step => int.TryParse(OptionalParam("stp"), out var step) ? Math.Max(step, 0) : 0;

    public IMSAction? ActionAt(int index) => ActionsList.ElementAtOrDefault(index);

    public string? OptionalParam(string key) => OptionalParams?.GetValueOrDefault(key);

    public override string ToString() =>
        $"[IMSInteractionZone: Id={Id} Location={Location} TemplateId={TemplateId} Source={Source}]";
}
