/*
 * Turns the JSON of message events into the client's objects and registers the messages with a
 * controller. ParseEvent reads a whole event: first its decisions, then its map of messages, which
 * ParseIzonesMap builds one by one through ParseInteractionZone and hands over. ParseCashierItem
 * works on a message that is already built, and joins its content and its action at one index into
 * an offer. The class holds no state; what lasts is in the controller, so messages added before a
 * malformed one stay there when parsing throws.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace Kestrune.Client.Messaging;

/// <summary>Reads the events and messages of the message service; throws when one is malformed.</summary>
public static class IMSModelParser
{
    /// <summary>Reads an event, and gives its messages to the controller.</summary>
    public static IMSEvent ParseEvent(string id, JsonObject json, IIMSController controller)
    {
        QuillmarLogger.Debug($"Parsing event {id}:");
        if (!json.ContainsKey("des"))
            throw new FormatException($"event {id} has no decisions");
        // The decisions are read before the messages, so a malformed decision throws while the
        // controller is still unchanged.
        var imsEvent = new IMSEvent(id, [.. json.Array("des").Select(decision => ParseDecision(decision!.AsObject()))]);
        if (HasMembers(json["iZMp"]))
            ParseIzonesMap(controller, json.Object("iZMp"));
        return imsEvent;
    }

    public static IMSDecision ParseDecision(JsonObject json)
    {
        var values = json.Texts("vas");
        // The single value counts only when the list is empty: with no "vas" and a "vae" of 7, the
        // values become ["7"].
        if (values.Count == 0 && json["vae"] is { } value)
            values = [value.ToString()];
        var decision = new IMSDecision(json.Int("id"), json.Int("wet"), values, json.Texts("iZs"));
        QuillmarLogger.Debug($"Decision: {decision.Id}, iZones: {string.Join(',', decision.InteractionZoneIds)}");
        return decision;
    }

    public static void ParseIzonesMap(IIMSController controller, JsonObject iZonesJson)
    {
        foreach (var (id, json) in iZonesJson)
        {
            var zone = ParseInteractionZone(id, json!.AsObject());
            // The controller also gets the id of a message without actions, with null as its zone;
            // only the steps below need a real one.
            controller.AddIZone(id, zone);
            if (zone == null)
                continue;
            if (zone.IsBanner)
                controller.AddBannerByLocation(zone);
            // Records, for buy actions that carry a value, which external package belongs to the
            // value. When two actions share a value, the later one wins.
            foreach (var action in zone.ActionsList)
                if (controller.IsBuyAction(action.Id) && action.Value is { } package)
                    controller.PackageIds[package.Value] = package.ExternalPackageId;
            QuillmarLogger.Debug($"iZone: {zone.Id}, Location: {zone.Location}, Template: {zone.TemplateId}");
        }
    }

    public static void RemoveIzonesFromMap(IIMSController controller, JsonArray iZonesList)
    {
        foreach (var id in iZonesList)
        {
            QuillmarLogger.Debug($"Removing iZone {id}");
            // Interpolation gives the text of a node without JSON quotes, so the ids "12" and 12
            // both arrive as 12.
            controller.RemoveIzoneFromMap($"{id}");
        }
    }

    /// <summary>Reads a message; null when it has no actions, and so nothing to do.</summary>
    public static IMSInteractionZone? ParseInteractionZone(string id, JsonObject json)
    {
        var tracking = json.Object("trg");
        var actions = json.Array("acs").Select(action => action!.AsObject()).ToList();
        if (actions.Count == 0)
            return null;
        // At least one action exists here, which actions[0] relies on. The first two lists of the
        // dynamic content follow the order of the actions, while the third part comes from the
        // first action alone. An action id beyond the range of int throws instead of wrapping to
        // another action's id.
        return new IMSInteractionZone
        {
            Id = id,
            Location = json.Text("lon"),
            Metadata = json.Text("mDa"),
            Source = json.Text("src"),
            TemplateId = json.Text("tId"),
            CloseBtnType = json.Text("cBn"),
            Order = json.Int("orr"),
            ActionsList =
            [
                .. actions.Select(action => new IMSAction(checked((int)action.Long("aId")), ParseActionValue(action))),
            ],
            ChildIds = json.Texts("chn"),
            DynamicContent = new IMSDynamicContent(
                [.. actions.Select(action => action.Object("dCt"))],
                [.. actions.Select(action => action.Object("ste"))],
                actions[0].Object("pls")
            ),
            Languages = json.Texts("lSs"),
            ViewLimit = ParseViewLimit(json.Object("vLt")),
            UseLimit = ParseUseLimit(json.Object("uLt")),
            TrackImpressions = tracking.Count > 0 && tracking.Long("iEe") == 1,
            TrackClicks = tracking.Count > 0 && tracking.Long("cEe") == 1,
            TrackingData = json.Object("tDa"),
            PopupIndex = json.Int("pIx"),
            IsAssetBundle = json.Int("iBe") == 1,
            IsBanner = json.Text("mTe") == "B",
            OptionalParams = json.Object("oPs").ToDictionary(entry => entry.Key, entry => $"{entry.Value}"),
        };
    }

    /// <summary>
    /// Gives null both for a missing value and for a JSON null, so callers must expect actions
    /// without one.
    /// </summary>
    public static IMSActionValue? ParseActionValue(JsonObject json)
    {
        if (json["aVe"] == null)
            return null;
        var value = json.Object("aVe");
        return new(value.Text("vae"), value.Text("ePId"), value.Text("eDa"), value.Int("pId"));
    }

    /// <summary>
    /// An empty object means no limit, and Countdown.Start then starts no timer.
    /// </summary>
    public static IMSViewLimit? ParseViewLimit(JsonObject json) =>
        json.Count == 0 ? null : new(json.Long("exs", 0), json.Text("pon"), json.Int("iVe") == 1);

    /// <summary>
    /// Null keeps a message without a limit apart from one whose numbers are zero.
    /// </summary>
    public static IMSUseLimit? ParseUseLimit(JsonObject json) =>
        json.Count == 0 ? null : new(json.Int("cot"), json.Int("max"));

    /// <summary>Reads an offer of a message. The offer is empty when the message has none with this index.</summary>
    public static CashierItem ParseCashierItem(IMSInteractionZone iZone, int offerIndex)
    {
        // Both lists are indexed below, so the shorter one decides: with three contents and two
        // actions, index 2 gives the empty offer.
        if (offerIndex < 0 || offerIndex >= iZone.Content.Count || offerIndex >= iZone.ActionsList.Count)
        {
            QuillmarLogger.Info($"{nameof(ParseCashierItem)} - Offer index is out of bounds");
            return new CashierItem
            {
                Index = offerIndex,
                Price = "0",
                CrossedPrice = "0",
                ImsActionValue = new(),
            };
        }
        var content = iZone.Content[offerIndex];
        var action = iZone.ActionsList[offerIndex];
        var goods = QuillmarGoodsJsonParser.ParseGoodsList(content.Array("gLt"));
        // IMSOfferView passes Index back when it executes the action, so it must stay the position
        // in the message's lists.
        return new CashierItem
        {
            Id = $"{action.Id}",
            ActionId = action.Id,
            ImsActionValue = action.Value,
            External_id = action.Value?.ExternalPackageId ?? "",
            GoodsList = goods,
            CostGoodsList = QuillmarGoodsJsonParser.ParseGoodsList(content.Array("cGLt")),
            Price = Number(content, "cot"),
            CrossedPrice = Number(content, "cCot"),
            CrossedQuantity = goods.GetGood<GoodCoins>()?.CrossedQuantity ?? 0,
            Percent = content.Int("pMe"),
            Bonus = content.Int("dit"),
            CostDiscount = content.Int("cDit"),
            Index = offerIndex,
        };
    }

    /// <summary>The value of an action, in the form that requests need.</summary>
    public static JsonObject? SerializeActionValue(IMSActionValue? actionValue) =>
        actionValue == null ? null : new() { ["vae"] = actionValue.Value, ["eDa"] = actionValue.ExtraData };

    /// <summary>
    /// The culture is fixed so that 4.5 gives "4.5" everywhere, never "4,5". A missing number gives
    /// "0", the text that IMSOfferView compares with to hide a crossed price or show a cost in
    /// goods.
    /// </summary>
    private static string Number(JsonObject json, string key) =>
        json.Float(key, 0).ToString(CultureInfo.InvariantCulture);

    /// <summary>Whether an object has members. The service also writes an empty one as an empty array.</summary>
    private static bool HasMembers(JsonNode? map) => map is not null && map.ToString() is not ("" or "[]" or "{}");
}
