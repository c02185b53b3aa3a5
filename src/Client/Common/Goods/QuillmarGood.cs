using System.Text.Json.Nodes;

namespace Kestrune.Client.Common;

/// <summary>An amount of something that can be won, bought or given. Each kind reads itself from messages or JSON.</summary>
public abstract class QuillmarGood(long quantity = 0, int id = 0)
{
    public const int PARAM_TYPE = 0;
    public const int PARAM_QUANTITY = 1;
    public const int PARAM_ID = 2;

    public long Quantity { get; set; } = quantity;

    public int ID { get; set; } = id;

    /// <summary>The name by which views find the good's picture.</summary>
    public abstract string GoodName { get; }

    /// <summary>The code of this kind of goods in messages.</summary>
    public abstract string TypeCode { get; }

    /// <summary>Whether equal goods of this kind are added up when a list is read, instead of being listed one by one.</summary>
    protected virtual bool Stacks => false;

    /// <summary>Reads a good from its group in a message, such as <c>{C,500,0}</c>.</summary>
    public abstract QuillmarGood ParseFromParam(CompositeParam param);

    /// <summary>Reads a good from the JSON object that describes it.</summary>
    public abstract QuillmarGood ParseFromJson(JsonObject goodsItemJson);

    public void ParseIntoQuillmarGoodsList(CompositeParam param, QuillmarGoodsList list) =>
        Add(ParseFromParam(param), list);

    public void ParseIntoQuillmarGoodsList(JsonObject goodsItemJson, QuillmarGoodsList list) =>
        Add(ParseFromJson(goodsItemJson), list);

    /// <summary>
    /// Whether another good has the same kind and id; some kinds compare more. In dictionaries, goods are still compared by
    /// reference.
    /// </summary>
    public virtual bool Equals(QuillmarGood? otherGood) =>
        otherGood != null && otherGood.ID == ID && otherGood.TypeCode == TypeCode;

    public override string ToString() => $"C={GoodName} Q={Quantity} ID={ID}";

    protected virtual void Add(QuillmarGood good, QuillmarGoodsList list) => list.AddGood(good, Stacks);
}
