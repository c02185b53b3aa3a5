/*
 * Represents album stickers with their set and a mark for new ones, read from a message or from
 * JSON. The two parsers use different defaults for a missing id.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Client.Common;

/// <summary>A special sticker for the album.</summary>
public sealed class GoodSticker(long quantity = 0, int id = 0, int setId = 0, bool isNew = false)
    : QuillmarGood(quantity, id)
{
    public const string CODE = "SC";
    public const int PARAM_SET_ID = 3;
    public const int PARAM_IS_NEW = 4;

    public int SetId { get; set; } = setId;

    public bool IsNew { get; set; } = isNew;

    public override string TypeCode => CODE;

    public override string GoodName => "sticker";

    /// <summary>
    /// Any number other than 0 marks the sticker as new, and a missing one means it is not.
    /// </summary>
    public override QuillmarGood ParseFromParam(CompositeParam param) =>
        new GoodSticker(
            param.GetLong(PARAM_QUANTITY),
            param.TryGetInt(PARAM_ID, 0),
            param.TryGetInt(PARAM_SET_ID, 0),
            param.TryGetInt(PARAM_IS_NEW, 0) != 0
        );

    /// <summary>
    /// A missing quantity throws a FormatException. A missing id becomes -1 here, but 0 in a
    /// message.
    /// </summary>
    public override QuillmarGood ParseFromJson(JsonObject goodsItemJson) =>
        new GoodSticker(
            goodsItemJson.Long("quy"),
            goodsItemJson.Int("id", -1),
            goodsItemJson.Int("sId"),
            goodsItemJson.Flag("iNw")
        );
}
