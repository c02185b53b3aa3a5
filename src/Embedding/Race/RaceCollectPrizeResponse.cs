using System.Text.Json.Serialization;

namespace Kestrune.Embedding;

/// <summary>The reply to a player who collects their prize in the race.</summary>
public sealed record RaceCollectPrizeResponse
{
    [JsonNumberHandling(JsonNumberHandling.AllowReadingFromString)]
    public long coinsBalance { get; init; }

    [JsonPropertyName("racePrizes")]
    [JsonConverter(typeof(QuillmarGoodsListJsonConverter))]
    public QuillmarGoodsList? AwardedGoodsList { get; init; }
}
