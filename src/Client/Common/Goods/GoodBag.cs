/*
 * Represents chests, read either from a message, which can carry the picture number and the goods
 * found, or from JSON, which gives only quantity, id and rarity. GoodParsers creates an instance
 * from the constructor's default values and registers it under CODE, so each parameter needs a
 * default.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Client.Common;

/// <summary>A chest, with the goods that were found in it, if they are known.</summary>
public sealed class GoodBag(
    long quantity = 0,
    int id = 0,
    int assetId = 0,
    int rarity = 0,
    QuillmarGoodsList? collectedGoods = null
) : QuillmarGood(quantity, id)
{
    public const string CODE = "CT";
    public const int PARAM_BAG_ASSET_ID = 2;
    public const int PARAM_BAG_ID = 3;
    public const int PARAM_BAG_RARITY = 4;
    public const int PARAM_BAG_COLLECTED_GOODS = 6;

    public int Rarity { get; set; } = rarity;

    /// <summary>The number of the chest's picture.</summary>
    public int AssetId { get; set; } = assetId;

    public QuillmarGoodsList? CollectedGoods { get; set; } = collectedGoods;

    public override string TypeCode => CODE;

    /// <summary>
    /// Depends on the picture number, so a chest read from JSON is named "bag_0" until AssetId is
    /// set.
    /// </summary>
    public override string GoodName => $"bag_{AssetId}";

    protected override bool Stacks => true;

    /// <summary>
    /// Picture and collected goods are left out of the comparison, so chests that differ only in
    /// these count as equal.
    /// </summary>
    public override bool Equals(QuillmarGood? otherGood) =>
        otherGood is GoodBag other && base.Equals(other) && Rarity == other.Rarity;

    /// <summary>
    /// The collected goods are a nested list, parsed only when that part of the message is a full
    /// composite; otherwise they stay null, meaning unknown.
    /// </summary>
    public override QuillmarGood ParseFromParam(CompositeParam param) =>
        new GoodBag(
            param.GetLong(PARAM_QUANTITY),
            param.GetInt(PARAM_BAG_ID),
            param.TryGetInt(PARAM_BAG_ASSET_ID, 0),
            param.GetInt(PARAM_BAG_RARITY),
            param.IsFullComp(PARAM_BAG_COLLECTED_GOODS)
                ? QuillmarGoodsParamsParser.ParseGoodsList(param.GetComp(PARAM_BAG_COLLECTED_GOODS))
                : null
        );

    public override QuillmarGood ParseFromJson(JsonObject goodsItemJson) =>
        new GoodBag(goodsItemJson.Long("quy", 0), goodsItemJson.Int("id"), rarity: goodsItemJson.Int("ter"));
}
