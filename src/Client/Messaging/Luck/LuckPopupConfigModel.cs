using System.Text.Json.Nodes;

namespace Kestrune.Client.Messaging;

/// <summary>The configuration in the bundle of a game of luck or a quest.</summary>
public sealed class LuckPopupConfigModel
{
    /// <summary>The name of the view in the bundle.</summary>
    public string? templateName { get; private init; }

    /// <summary>The rules of the game: "roulette", "picker" or "route".</summary>
    public string? logic { get; private init; }

    /// <summary>The options of the game's rules, by name.</summary>
    public Dictionary<string, string> options { get; } = [];

    /// <summary>The texts of the view, by the names of their nodes and by language.</summary>
    public Dictionary<string, Dictionary<string, string>> translations { get; } = [];

    /// <returns>The configuration; null when the text isn't a JSON object.</returns>
    /// <exception cref="FormatException">The options or translations aren't lists, or a name is there twice.</exception>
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

    /// <summary>The members of all objects in an array.</summary>
    private static IEnumerable<KeyValuePair<string, JsonNode?>> Members(JsonNode? array) =>
        (array?.AsArray() ?? []).OfType<JsonObject>().SelectMany(part => part);
}
