using System.Text.Json.Nodes;

namespace Kestrune.Client.Common;

/// <summary>So much of something that can be won, bought or given; each kind reads itself from a message and from JSON.</summary>
public abstract class QuillmarGood(long quantity = 0, int id = 0)
{
    public const int PARAM_TYPE = 0;
    public const int PARAM_QUANTITY = 1;
    public const int PARAM_ID = 2;

    public long Quantity { get; set; } = quantity;

    public int ID { get; set; } = id;

    /// <summary>By which views find its picture and its text.</summary>
    public abstract string GoodName { get; }

    /// <summary>Names the kind on the wire.</summary>
    public abstract string TypeCode { get; }

    /// <summary>Whether an equal good that is listed already takes the quantity of one that is read.</summary>
    protected virtual bool Stacks => false;

    /// <summary>Reads a good from the group that describes it.</summary>
    public abstract QuillmarGood ParseFromParam(CompositeParam param);

    /// <inheritdoc cref="ParseFromParam"/>
    public abstract QuillmarGood ParseFromJson(JsonObject goodsItemJson);

    public void ParseIntoQuillmarGoodsList(CompositeParam param, QuillmarGoodsList list) =>
        Add(ParseFromParam(param), list);

    public void ParseIntoQuillmarGoodsList(JsonObject goodsItemJson, QuillmarGoodsList list) =>
        Add(ParseFromJson(goodsItemJson), list);

    /// <summary>The same thing, whatever its quantity. As keys, goods stay the very objects that they are.</summary>
    public virtual bool Equals(QuillmarGood? otherGood) =>
        otherGood != null && otherGood.ID == ID && otherGood.TypeCode == TypeCode;

    public override string ToString() => $"C={GoodName} Q={Quantity} ID={ID}";

    protected virtual void Add(QuillmarGood good, QuillmarGoodsList list) => list.AddGood(good, Stacks);
}
