using System.Text.Json.Nodes;

namespace Kestrune.Client.Economy;

/// <summary>Reads the store's packages, and the offers of messages, from JSON.</summary>
public class ModelParser
{
    private const string BestValue = "B";
    private const string MostPopular = "C";

    public virtual Cashier? ParseCashier(JsonObject? json)
    {
        if (json == null)
            return null;
        var tracking = json.Object("trg");
        return new Cashier
        {
            CashierVersion = json.Text("ver"),
            Custom_bundle_path = json.Text("src"),
            Optimum_group = json.Text("oPId"),
            ImsMetadata = json.Text("mDa"),
            TrackingData = json["tDa"] == null ? null : json.Object("tDa"),
            TrackImpressions = tracking.Int("iEe") == 1,
            TrackClicks = tracking.Int("cEe") == 1,
            Cashier_packages = [.. json.Array("pks").Select(package => ParseCashierPackage(package!.AsObject()))],
        };
    }

    /// <summary>
    /// Reads the offer of a message in which the player buys one of several prizes, such as a turn of a wheel.
    /// </summary>
    public virtual SpinOffer ParseSpinPo(IMSInteractionZone interactionZone)
    {
        var offer = interactionZone.Content.FirstOrDefault() ?? [];
        var package = interactionZone.ActionsList.FirstOrDefault()?.Value;
        List<QuillmarGoodsList> prizes =
        [
            .. offer.Array("gSLt").Select(goods => QuillmarGoodsJsonParser.ParseGoodsList(goods!.AsArray())),
        ];
        return new(
            offer.Float("fQy", 0),
            offer.Float("cot", 0),
            prizes.Select(goods => goods.GetGoodsCoinsValue()).DefaultIfEmpty().Max(),
            package?.Value,
            package?.ExternalPackageId,
            prizes
        );
    }

    /// <summary>Reads an offer of a message. Its goods may come as one list or as several.</summary>
    public static IMSPODynamicContent ParsePODynamicContent(JsonObject json)
    {
        var goods = new QuillmarGoodsList();
        var prizes = json.Array("gSLt") is { Count: > 0 } several ? several : json.Array("gLt");
        foreach (var good in prizes.SelectMany(prize => prize as JsonArray ?? Enumerable.Repeat(prize, 1)))
            QuillmarGoodsJsonParser.ParseGoods(good!.AsObject(), goods);
        return new(
            goods,
            json.Float("cot", 0),
            json.Int("pMe"),
            json.Float("cCot", 0),
            goods.GetGood<GoodCoins>()?.CrossedQuantity ?? 0
        );
    }

    public CashierItem ParseCashierPackage(JsonObject json) =>
        new()
        {
            Id = json.Text("pId"),
            Price = json.Text("cot"),
            External_id = json.Text("aSd"),
            Bonus = json.Int("dit"),
            Best_value = json.Text("tag") == BestValue,
            Most_popular = json.Text("tag") == MostPopular,
            ImsActionValue = IMSModelParser.ParseActionValue(json),
            Percent = json.Int("pMe"),
            GoodsList = QuillmarGoodsJsonParser.ParseGoodsList(json.Array("gLt")),
            Index = -1,
        };
}

/// <summary>The offer of one of several prizes, which is drawn when the player has paid.</summary>
/// <param name="multiplier">The factor by which the prize is larger than usual.</param>
/// <param name="price">The price in dollars.</param>
/// <param name="maxWinAmount">The coins of the best prize.</param>
/// <param name="internalPackageId">The package that is bought.</param>
/// <param name="externalPackageId">The name of the package at the platform's store.</param>
/// <param name="prizes">The prizes in the server's order.</param>
public sealed record SpinOffer(
    float multiplier,
    float price,
    long maxWinAmount,
    string? internalPackageId,
    string? externalPackageId,
    List<QuillmarGoodsList> prizes
);
