using System.Text.Json.Nodes;

namespace Kestrune.Client.Economy;

/// <summary>Reads the packages of the store.</summary>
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
