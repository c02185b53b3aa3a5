using System.Text.Json.Nodes;

namespace Kestrune.Embedding;

/// <summary>Reads from JSON how many items of a feature the player gets for games, and at which tables.</summary>
public static class InGameConfigModelJsonConverter
{
    /// <returns>The rewards for games at the tables; null when the JSON isn't a list.</returns>
    public static TablePlanConfigModel? ReadJson(JsonNode? node)
    {
        if (node is not JsonArray entries)
        {
            QuillmarLogger.Error("Failed to parse TablePlanConfigModel");
            return null;
        }
        var objects = entries.OfType<JsonObject>().ToList();
        return new()
        {
            configs = [.. objects.Select(Read)],
            tableFilterDatas = [.. objects.Select(entry => TableFilterData.Parse(entry["dFr"] as JsonObject))],
        };
    }

    private static TableConfigData Read(JsonObject entry) =>
        new()
        {
            itemsFactor = (entry["dFr"] as JsonObject)?.Float("ftr", 0) ?? 0,
            gameEvents =
            [
                .. (entry["eGs"] as JsonArray ?? [])
                    .OfType<JsonObject>()
                    .Select(one => new GameEvent { gameEvent = one.Int("eId"), itemValue = one.Int("itms") }),
            ],
        };
}
