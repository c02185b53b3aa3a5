/*
 * Represents loot boxes by quantity and id, which is all that either parser reads. PossibleRewards
 * therefore stays null after parsing, until a caller sets it.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Client.Common;

/// <summary>A box whose content is drawn when the player opens it.</summary>
public sealed class GoodLootBox(long quantity = 0, int id = 0, QuillmarGoodsList? possibleRewards = null)
    : QuillmarGood(quantity, id)
{
    public const string CODE = "LB";

    public QuillmarGoodsList? PossibleRewards { get; set; } = possibleRewards;

    public override string TypeCode => CODE;

    public override string GoodName => "lootbox";

    /// <summary>
    /// Reads the id with GetInt, without the fallback of 0 that the JSON parser has.
    /// </summary>
    public override QuillmarGood ParseFromParam(CompositeParam param) =>
        new GoodLootBox(param.GetLong(PARAM_QUANTITY), param.GetInt(PARAM_ID));

    public override QuillmarGood ParseFromJson(JsonObject goodsItemJson) =>
        new GoodLootBox(goodsItemJson.Long("quy", 0), goodsItemJson.Int("id"));
}
