using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kestrune.Client.Util;

/// <summary>
/// A map that can be kept where only lists can: as one of its keys and one of its values. Whoever writes it by hand may be
/// careless; the last of two equal keys counts, and what has no partner doesn't.
/// </summary>
public class SerializedDictionary<TKey, TValue> : Dictionary<TKey, TValue>
    where TKey : notnull
{
    public List<TKey> keyData { get; } = [];

    public List<TValue> valueData { get; } = [];

    /// <summary>Fills the lists.</summary>
    public void OnBeforeSerialize()
    {
        keyData.Clear();
        valueData.Clear();
        keyData.AddRange(Keys);
        valueData.AddRange(Values);
    }

    /// <summary>Takes what the lists hold in the place of everything else.</summary>
    public void OnAfterDeserialize()
    {
        Clear();
        foreach (var (key, value) in keyData.Zip(valueData))
            this[key] = value;
    }
}

/// <summary>Writes such a map as its two lists. It reads them too, and a plain map, which is easier to write by hand.</summary>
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
