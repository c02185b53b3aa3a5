using System.Text.Json.Nodes;

namespace Kestrune.Client.Messaging;

/// <summary>What the bundle of a game of luck, or of a quest, says of itself: its <c>config.json</c>.</summary>
public sealed class LuckPopupConfigModel
{
    /// <summary>The view in the bundle.</summary>
    public string? templateName { get; private init; }

    /// <summary>Which rules it follows: "roulette", "picker" or "route".</summary>
    public string? logic { get; private init; }

    /// <summary>What these rules can be told, by name.</summary>
    public Dictionary<string, string> options { get; } = [];

    /// <summary>Texts by the names of their nodes, and by language.</summary>
    public Dictionary<string, Dictionary<string, string>> translations { get; } = [];

    /// <returns>None, and a line in the log, when the text isn't JSON.</returns>
    /// <exception cref="FormatException">Something isn't where it belongs, or is there twice.</exception>
    public static LuckPopupConfigModel? FromJson(string json)
    {
        JsonObject document;
        try
        {
            document = JsonNode.Parse(json)!.AsObject();
        }
        catch (Exception error)
        {
            QuillmarLogger.Error($"LuckPopupConfigModel: Bad config could not parse to json. ex: {error.Message}");
            return null;
        }
        try
        {
            var config = new LuckPopupConfigModel
            {
                templateName = Text(document, "prefabName"),
                logic = Text(document, "logic"),
            };
            foreach (var (name, value) in Members(document[nameof(options)]))
                config.options.Add(name, $"{value}");
            foreach (var (name, texts) in Members(document[nameof(translations)]))
                config.translations.Add(name, Members(texts).ToDictionary(text => text.Key, text => $"{text.Value}"));
            return config;
        }
        catch (Exception error) when (error is ArgumentException or InvalidOperationException)
        {
            throw new FormatException($"LuckPopupConfigModel: {error.Message}", error);
        }
    }

    private static string? Text(JsonObject document, string key)
    {
        if (document[key] is { } value)
            return $"{value}";
        QuillmarLogger.Error($"LuckPopupConfigModel: constructor failed to find {key} in json");
        return null;
    }

    /// <summary>All that the objects of an array say.</summary>
    private static IEnumerable<KeyValuePair<string, JsonNode?>> Members(JsonNode? array) =>
        (array?.AsArray() ?? []).OfType<JsonObject>().SelectMany(part => part);
}
