using System.Globalization;
using System.Text.Json.Nodes;

namespace Kestrune.Client.Common;

/// <summary>Reads JSON as the services write it: numbers, objects and arrays may all be texts.</summary>
internal static class JsonValues
{
    public static long Long(this JsonObject json, string key) =>
        json[key] is { } value ? Parse(value) : throw new FormatException($"There is no \"{key}\".");

    public static long Long(this JsonObject json, string key, long missing) =>
        json[key] is { } value ? Parse(value) : missing;

    public static int Int(this JsonObject json, string key, int missing = 0) => checked((int)json.Long(key, missing));

    public static float Float(this JsonObject json, string key, float missing) =>
        json[key] is { } value ? float.Parse(value.ToString(), CultureInfo.InvariantCulture) : missing;

    public static string Text(this JsonObject json, string key) => json[key]?.ToString() ?? "";

    /// <summary>Reads a flag, which is written as 1 and 0, or as true and false.</summary>
    public static bool Flag(this JsonObject json, string key) => json.Text(key) is "1" or "true";

    /// <summary>Reads the object of a key, also if it is written as a text. Returns an empty one when there is none.</summary>
    public static JsonObject Object(this JsonObject json, string key) => Nested(json, key)?.AsObject() ?? [];

    /// <summary>Reads the array of a key, also if it is written as a text. Returns an empty one when there is none.</summary>
    public static JsonArray Array(this JsonObject json, string key) => Nested(json, key)?.AsArray() ?? [];

    public static List<string> Texts(this JsonObject json, string key) => [.. json.Array(key).Select(Text)];

    private static string Text(JsonNode? value) => value?.ToString() ?? "";

    private static JsonNode? Nested(JsonObject json, string key) =>
        json[key] is not JsonValue value ? json[key]
        : value.ToString() is { Length: > 0 } text ? JsonNode.Parse(text)
        : null;

    private static long Parse(JsonNode value) =>
        (long)decimal.Parse(value.ToString(), NumberStyles.Float, CultureInfo.InvariantCulture);
}
