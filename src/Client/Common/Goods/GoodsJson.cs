using System.Globalization;
using System.Text.Json.Nodes;

namespace Kestrune.Client.Common;

/// <summary>Reads the values of a good, which the services write as numbers or as texts.</summary>
internal static class GoodsJson
{
    public static long Long(this JsonObject json, string key) =>
        json[key] is { } value ? Parse(value) : throw new FormatException($"A good has no \"{key}\".");

    public static long Long(this JsonObject json, string key, long missing) =>
        json[key] is { } value ? Parse(value) : missing;

    public static int Int(this JsonObject json, string key, int missing = 0) => checked((int)json.Long(key, missing));

    public static float Float(this JsonObject json, string key, float missing) =>
        json[key] is { } value ? float.Parse(value.ToString(), CultureInfo.InvariantCulture) : missing;

    public static string Text(this JsonObject json, string key) => json[key]?.ToString() ?? "";

    /// <summary>Flags come as 1 and 0, or as true and false.</summary>
    public static bool Flag(this JsonObject json, string key) => json.Text(key) is "1" or "true";

    private static long Parse(JsonNode value) =>
        (long)decimal.Parse(value.ToString(), NumberStyles.Float, CultureInfo.InvariantCulture);
}
