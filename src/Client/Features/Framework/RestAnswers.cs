using System.Text.Json.Nodes;

namespace Kestrune.Client.Features.Framework;

/// <summary>Reads what the features' answers over HTTP have in common.</summary>
public static class RestAnswers
{
    /// <summary>Reads the paths of a plan's bundles (<c>bAs</c>) and pictures (<c>iAs</c>).</summary>
    public static AssetsPaths Paths(this JsonObject json)
    {
        var (bundles, images) = (json["bAs"] as JsonArray, json["iAs"] as JsonArray);
        return new()
        {
            loungePath = GetRemotePathIfAble(bundles, 0),
            ingamePath = GetRemotePathIfAble(bundles, 1),
            iconImagePath = GetRemotePathIfAble(images, 0),
            buttonImagePath = GetRemotePathIfAble(images, 1),
        };
    }

    /// <exception cref="FormatException">The object has no list with this key.</exception>
    public static JsonArray Required(this JsonObject json, string key) =>
        json[key] as JsonArray ?? throw new FormatException($"There is no \"{key}\".");

    /// <summary>Reads a list of objects; an empty one when there is no such list.</summary>
    public static IEnumerable<JsonObject> Objects(this JsonObject json, string key) =>
        (json[key] as JsonArray ?? []).Select(entry => entry!.AsObject());

    public static List<int> Numbers(this JsonArray numbers) => [.. numbers.Select(number => (int)number!)];

    /// <summary>Reads a list of goods; an empty one when there is none.</summary>
    public static QuillmarGoodsList Goods(this JsonObject json, string key) => json.ParseGoodsFromJson(key) ?? new();

    /// <summary>Reads a list of goods; null when there is none.</summary>
    public static QuillmarGoodsList? ParseGoodsFromJson(this JsonObject json, string key) =>
        json[key] is JsonArray goods ? QuillmarGoodsJsonParser.ParseGoodsList(goods) : null;

    private static string? GetRemotePathIfAble(JsonArray? paths, int index) =>
        paths?.ElementAtOrDefault(index)?.ToString();
}
