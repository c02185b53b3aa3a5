using System.Text.Json.Nodes;

namespace Kestrune.Client.Features.RestEdition;

/// <summary>Reads what the answers of features over HTTP have in common.</summary>
public static class RestAnswers
{
    /// <summary>Where the content of a plan lies: its bundles in <c>bAs</c>, its pictures in <c>iAs</c>.</summary>
    public static AssetsPaths Paths(this JsonObject json) =>
        new()
        {
            loungePath = json.PathAt("bAs", 0),
            ingamePath = json.PathAt("bAs", 1),
            iconImagePath = json.PathAt("iAs", 0),
            buttonImagePath = json.PathAt("iAs", 1),
        };

    /// <exception cref="FormatException">There is no such list.</exception>
    public static JsonArray Required(this JsonObject json, string key) =>
        json[key] as JsonArray ?? throw new FormatException($"There is no \"{key}\".");

    public static List<int> Numbers(this JsonArray numbers) => [.. numbers.Select(number => (int)number!)];

    /// <summary>None when there is no list of goods.</summary>
    public static QuillmarGoodsList Goods(this JsonObject json, string key) =>
        json[key] is JsonArray goods ? QuillmarGoodsJsonParser.ParseGoodsList(goods) : new();

    private static string? PathAt(this JsonObject json, string key, int index) =>
        json.Required(key).ElementAtOrDefault(index)?.ToString();
}
