using System.Text.Json.Nodes;

namespace Kestrune.Client.Messaging;

/// <summary>Reads the store, and bundles that the player can put together.</summary>
public sealed class BgModelParser : ModelParser
{
    private static readonly string[] CashierTemplates = ["Z1", "Z2", "Z3", "Z4", "Z5", "Z6", "Z7"];

    /// <summary>
    /// Reads the store. Without a new one, the present one stays. When there is neither, or the template is unknown, the shipped
    /// store is used.
    /// </summary>
    public override Cashier? ParseCashier(JsonObject? json)
    {
        if (json == null && Bg.M.cashier.Layout != "")
            return Bg.M.cashier;
        if (json == null)
            Bg.ReportError("ParseCashier --> json is null AND no existing cashier, using default embeded cashier");
        else if (!CashierTemplates.Contains(json.Text("tId")))
            Bg.ReportError($"ParseCashier --> there is no cashier template: {json.Text("tId")}, using default cashier");
        if (json == null || !CashierTemplates.Contains(json.Text("tId")))
            json = DefaultCashier();
        if (json == null || base.ParseCashier(json) is not { } cashier)
            return Bg.M.cashier;
        cashier.Layout = json.Text("tId");
        cashier.positionLayout = FindPosition(cashier.Layout, json.Object("ste").Text("layout"));
        MarkPackages(cashier.Cashier_packages);
        return cashier;
    }

    /// <summary>Reads a bundle that the player can put together. It has no options when the offer is missing.</summary>
    public static DiyOfferData ParseDiyOfferData(IMSInteractionZone iZone, int offerIndex)
    {
        if (iZone.Content.ElementAtOrDefault(offerIndex) is not { } offer)
        {
            Bg.ReportError($"{nameof(BgModelParser)} - Offer index is out of bounds");
            return new(0, [], new());
        }
        return new(
            offer.Int("nOs"),
            [
                .. offer
                    .Array("oGLt")
                    .OfType<JsonObject>()
                    .Select(option => new DiyOption(
                        option.Int("oId"),
                        QuillmarGoodsJsonParser.ParseGoodsList(option.Array("gLt"))
                    )),
            ],
            QuillmarGoodsJsonParser.ParseGoodsList(offer.Array("gLt"))
        );
    }

    private static JsonObject? DefaultCashier() =>
        Bg.initParams.initParamsAsset.defaultCashier.ResolveCashierString() is { Length: > 0 } text
            ? JsonNode.Parse(text)!.AsObject()
            : null;

    /// <summary>The place of the packages on the store page. Some templates have a fixed one.</summary>
    private static Cashier.PositionLayout FindPosition(string template, string layout) =>
        (template, layout) switch
        {
            ("Z3", _) or ("Z4", "R") => Cashier.PositionLayout.Center,
            ("Z5", _) or (_, "R") => Cashier.PositionLayout.Right,
            (_, "L") => Cashier.PositionLayout.Left,
            _ => Cashier.PositionLayout.Center,
        };

    private static void MarkPackages(List<CashierItem> packages)
    {
        if (packages.Count > 2 && !packages.Exists(package => package.Most_popular))
            packages[2].Most_popular = true;
        if (packages.Count > 0 && !packages.Exists(package => package.Best_value))
            packages[0].Best_value = true;
    }
}
