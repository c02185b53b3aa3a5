using System.Text.Json.Serialization;

namespace Kestrune.Client.Core;

/// <summary>The addresses of all environments. Ordinary players use those of production.</summary>
public sealed record URLParams
{
    public URLConfig dev { get; init; } = new();

    public URLConfig qa { get; init; } = new();

    public URLConfig prod { get; init; } = new();

    public URLConfigMap qaOverrides { get; init; } = [];
}

/// <summary>The environments for testers, by the index with which they choose one.</summary>
[JsonConverter(typeof(SerializedDictionaryConverter<URLConfigMap, string, URLConfig>))]
public sealed class URLConfigMap : SerializedDictionary<string, URLConfig>;
