/*
 * Holds the coins of an offer as a total with its two parts. Only JSON supplies the parts, from
 * which ParseFromJson computes the total; a message supplies the total alone, and the parts stay
 * 0.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Client.Common;

/// <summary>The coins of an offer: the usual amount and some additional ones.</summary>
public sealed class GoodAdditionalCoins(long quantity = 0, int id = 0) : QuillmarGood(quantity, id)
{
    public const string CODE = "AC";

    public long originalQuantity { get; set; }

    public long additionalQuantity { get; set; }

    public override string TypeCode => CODE;

    public override string GoodName => "additionalCoins";

    public override QuillmarGood ParseFromParam(CompositeParam param) =>
        new GoodAdditionalCoins(param.GetLong(PARAM_QUANTITY), param.TryGetInt(PARAM_ID, 0));

    public override QuillmarGood ParseFromJson(JsonObject goodsItemJson)
    {
        // The quantity starts at 0 and stays so when "eDa" is missing or is not an object.
        var coins = new GoodAdditionalCoins(0, goodsItemJson.Int("id"));
        if (goodsItemJson["eDa"] is JsonObject extra)
        {
            coins.originalQuantity = extra.Long("oc", 0);
            coins.additionalQuantity = extra.Long("ac", 0);
            // The total is derived here once: "oc" 1000 and "ac" 250 give 1250. Setting a part
            // later does not update it.
            coins.Quantity = coins.originalQuantity + coins.additionalQuantity;
        }
        return coins;
    }
}
