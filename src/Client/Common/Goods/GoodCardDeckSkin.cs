/*
 * Describes a card design with the addresses of its assets, read from JSON only, since reading
 * from a message throws. Add is overridden so that a design already in the list, recognised by its
 * id, is not added a second time.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Client.Common;

/// <summary>A design for playing cards. A list that is read from JSON has each design only once.</summary>
public sealed class GoodCardDeckSkin(long quantity = 0, int id = 0, string? name = null, bool isSelected = false)
    : QuillmarGood(quantity, id)
{
    public const string CODE = "CD";

    public string? Name { get; set; } = name;

    public bool IsSelected { get; set; } = isSelected;

    public string? BundleAddress { get; set; }

    public string? InventoryViewAddr { get; set; }

    public string? GoodsViewAddr { get; set; }

    public string? InventoryTitleAddr { get; set; }

    public string? BackPlayerCards { get; set; }

    public override string TypeCode => CODE;

    public override string GoodName => "cardDeckSkin";

    public override QuillmarGood ParseFromParam(CompositeParam param) =>
        throw new NotSupportedException("Currently, card deck is not supported in any socket games.");

    public override QuillmarGood ParseFromJson(JsonObject goodsItemJson)
    {
        // The quantity is fixed at 1. The name may arrive inside its own quotation marks, so
        // "Gold" with quotes becomes Gold; a missing name becomes an empty text.
        var skin = new GoodCardDeckSkin(1, goodsItemJson.Int("id"), goodsItemJson.Text("cDNe").Trim('"'));
        // Without an assets object the addresses stay null, whereas a single missing address
        // inside it becomes an empty text.
        if (goodsItemJson["cDASs"] is JsonObject assets)
        {
            skin.BundleAddress = assets.Text("bue");
            skin.InventoryViewAddr = assets.Text("iny");
            skin.GoodsViewAddr = assets.Text("gVw");
            skin.InventoryTitleAddr = assets.Text("tie");
            skin.BackPlayerCards = assets.Text("cDOBSe");
        }
        return skin;
    }

    /// <summary>
    /// The design already in the list wins, and the new one is dropped even if its name or
    /// addresses differ. Stacking is turned off for the one that is added.
    /// </summary>
    protected override void Add(QuillmarGood good, QuillmarGoodsList list)
    {
        if (!list.GetGoodsOfType<GoodCardDeckSkin>().Exists(skin => skin.ID == good.ID))
            list.AddGood(good, stack: false);
    }
}
