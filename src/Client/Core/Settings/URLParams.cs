using System.Text.Json.Serialization;

namespace Kestrune.Client.Core;

/// <summary>The addresses of each environment; ordinary players have those of production.</summary>
public sealed record URLParams
{
    public URLConfig dev { get; init; } = new();

    public URLConfig qa { get; init; } = new();

    public URLConfig prod { get; init; } = new();

    public URLConfigMap qaOverrides { get; init; } = [];
}

/// <summary>Sets of addresses by the index under which testers choose them.</summary>
[JsonConverter(typeof(SerializedDictionaryConverter<URLConfigMap, string, URLConfig>))]
public sealed class URLConfigMap : SerializedDictionary<string, URLConfig>;
