using System.Text.Json.Nodes;

namespace Kestrune.Client.Messaging;

/// <summary>The offers and texts of a message.</summary>
/// <param name="Content">The goods, prices and percentages of each offer.</param>
/// <param name="Style">The look of each offer.</param>
/// <param name="Placeholders">The texts of the whole message.</param>
public sealed record IMSDynamicContent(List<JsonObject> Content, List<JsonObject> Style, JsonObject Placeholders);

/// <summary>How long a message is shown, and where its countdown stands.</summary>
/// <param name="Expires">The end of the message in Unix seconds; 0 for none.</param>
/// <param name="Position">The place of a popup's countdown: "T", "C" or "B".</param>
/// <param name="IsVIsible">Whether a banner shows its countdown.</param>
public sealed record IMSViewLimit(long Expires, string Position, bool IsVIsible);

/// <summary>How often the player may use an offer.</summary>
/// <param name="Count">The number of times that the player has used the offer.</param>
/// <param name="Max">The number of times that the player may use the offer; 0 for no limit.</param>
public sealed record IMSUseLimit(int Count, int Max);
