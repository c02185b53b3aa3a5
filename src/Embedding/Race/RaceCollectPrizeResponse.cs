using System.Text.Json.Serialization;

namespace Kestrune.Embedding;

/// <summary>What whoever collects his prize is told.</summary>
public sealed record RaceCollectPrizeResponse
{
    [JsonNumberHandling(JsonNumberHandling.AllowReadingFromString)]
    public long coinsBalance { get; init; }

    [JsonPropertyName("racePrizes")]
    [JsonConverter(typeof(QuillmarGoodsListJsonConverter))]
    public QuillmarGoodsList? AwardedGoodsList { get; init; }
}
