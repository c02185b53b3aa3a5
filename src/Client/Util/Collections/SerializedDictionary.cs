using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kestrune.Client.Util;

/// <summary>
/// A dictionary that can be stored as a list of keys and a list of values. These may be written by hand: of equal keys the last
/// one counts, and keys or values without a partner are ignored.
/// </summary>
public class SerializedDictionary<TKey, TValue> : Dictionary<TKey, TValue>
    where TKey : notnull
{
    public List<TKey> keyData { get; } = [];

    public List<TValue> valueData { get; } = [];

    /// <summary>Fills the lists from the dictionary.</summary>
    public void OnBeforeSerialize()
    {
        keyData.Clear();
        valueData.Clear();
        keyData.AddRange(Keys);
        valueData.AddRange(Values);
    }

    /// <summary>Replaces the content of the dictionary by that of the lists.</summary>
    public void OnAfterDeserialize()
    {
        Clear();
        foreach (var (key, value) in keyData.Zip(valueData))
            this[key] = value;
    }
}

/// <summary>
/// Writes a dictionary to JSON as two lists. It can be read from these, or from a plain object, which is easier to write by hand.
/// </summary>
public sealed class SerializedDictionaryConverter<TMap, TKey, TValue> : JsonConverter<TMap>
    where TMap : SerializedDictionary<TKey, TValue>, new()
    where TKey : notnull
{
    public override TMap Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        using var document = JsonDocument.ParseValue(ref reader);
        var map = new TMap();
        if (
            document.RootElement.TryGetProperty(nameof(map.keyData), out var keys)
            && document.RootElement.TryGetProperty(nameof(map.valueData), out var values)
        )
        {
            map.keyData.AddRange(keys.Deserialize<List<TKey>>(options)!);
            map.valueData.AddRange(values.Deserialize<List<TValue>>(options)!);
            map.OnAfterDeserialize();
        }
        else
            foreach (var (key, value) in document.RootElement.Deserialize<Dictionary<TKey, TValue>>(options)!)
                map.Add(key, value);
        return map;
    }

    public override void Write(Utf8JsonWriter writer, TMap map, JsonSerializerOptions options)
    {
        map.OnBeforeSerialize();
        JsonSerializer.Serialize(writer, new { map.keyData, map.valueData }, options);
    }
}
