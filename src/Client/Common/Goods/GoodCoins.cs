using System.Text.Json.Nodes;

namespace Kestrune.Client.Common;

/// <summary>Coins, with which players pay their stakes.</summary>
public sealed class GoodCoins(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "C";
    public const string NAME = "coins";

    /// <summary>The former amount, which an offer shows crossed out; 0 for none.</summary>
    public long CrossedQuantity { get; set; }

    public float Factor { get; set; } = 1;

    public override QuillmarGood ParseFromJson(JsonObject goodsItemJson)
    {
        var coins = (GoodCoins)base.ParseFromJson(goodsItemJson);
        coins.CrossedQuantity = goodsItemJson.Long("cQuy", 0);
        coins.Factor = goodsItemJson.Float("far", 1);
        return coins;
    }
}
