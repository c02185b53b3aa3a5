using System.Text.Json.Nodes;

namespace Kestrune.Client.Common;

/// <summary>The base of most kinds of goods, which need little more than a quantity and an id.</summary>
public abstract class SimpleGood(string typeCode, string goodName, long quantity, int id) : QuillmarGood(quantity, id)
{
    private const int Unknown = -1;

    public override string TypeCode => typeCode;

    public override string GoodName => goodName;

    /// <summary>Creates another good of the same kind.</summary>
    public SimpleGood Create(long quantity, int id)
    {
        var good = (SimpleGood)MemberwiseClone();
        (good.Quantity, good.ID) = (quantity, id);
        return good;
    }

    public override QuillmarGood ParseFromParam(CompositeParam param) =>
        Create(param.GetLong(PARAM_QUANTITY), param.TryGetInt(PARAM_ID, 0));

    public override QuillmarGood ParseFromJson(JsonObject goodsItemJson) =>
        Create(goodsItemJson.Long("quy"), goodsItemJson.Int("id", Unknown));
}
