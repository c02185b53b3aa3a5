using System.Text.Json.Nodes;

namespace Kestrune.Client.Common;

/// <summary>
/// A booster that raises what the player earns for a feature in games. The quantity is its duration in seconds.
/// </summary>
public sealed class GoodInGameBooster(
    long quantity = 0,
    int id = 0,
    float factor = 0,
    int serviceType = 0,
    long expiration = 0
) : SimpleGood(CODE, CODE, quantity, id)
{
    public const string CODE = "BD";
    public const int PARAM_FACTOR = 3;
    public const int PARAM_SERVICE_TYPE = 4;
    public const int PARAM_EXPIRATION = 5;

    private const float UsualFactor = 2;

    public float Factor { get; set; } = factor;

    /// <summary>The number of the feature in <see cref="ServiceTypeHelper"/>.</summary>
    public int ServiceType { get; set; } = serviceType;

    public long Expiration { get; set; } = expiration;

    public override string GoodName => $"{CODE}_{ServiceType}";

    public override QuillmarGood ParseFromParam(CompositeParam param) =>
        new GoodInGameBooster(
            param.GetLong(PARAM_QUANTITY),
            param.TryGetInt(PARAM_ID, 0),
            param.GetFloat(PARAM_FACTOR),
            param.TryGetInt(PARAM_SERVICE_TYPE, 0),
            param.TryGetLong(PARAM_EXPIRATION, 0)
        );

    public override QuillmarGood ParseFromJson(JsonObject goodsItemJson) =>
        new GoodInGameBooster(
            goodsItemJson.Long("quy"),
            goodsItemJson.Int("id", -1),
            goodsItemJson.Float("far", UsualFactor),
            goodsItemJson.Int("sTe"),
            goodsItemJson.Long("exn", 0)
        );
}
