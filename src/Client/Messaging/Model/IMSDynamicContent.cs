using System.Text.Json.Nodes;

namespace Kestrune.Client.Messaging;

/// <summary>What a message says of its offers, one object for each.</summary>
/// <param name="Content">Goods, prices and percentages.</param>
/// <param name="Style">How they look.</param>
/// <param name="Placeholders">Texts for the whole message.</param>
public sealed record IMSDynamicContent(List<JsonObject> Content, List<JsonObject> Style, JsonObject Placeholders);

/// <param name="Expires">The end in Unix seconds; 0 for none.</param>
/// <param name="Position">Where a popup counts down: "T", "C" or "B".</param>
/// <param name="IsVIsible">Whether a banner counts down.</param>
public sealed record IMSViewLimit(long Expires, string Position, bool IsVIsible);

/// <param name="Count">How often the player has used the offer.</param>
/// <param name="Max">How often he may; 0 when nobody counts.</param>
public sealed record IMSUseLimit(int Count, int Max);
