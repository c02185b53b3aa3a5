namespace Kestrune.Client.Common;

/// <summary>So much of something that can be won, bought or given.</summary>
public abstract class QuillmarGood(long quantity = 0, int id = 0)
{
    public long Quantity { get; set; } = quantity;

    public int ID { get; set; } = id;

    /// <summary>By which views find its picture and its text.</summary>
    public abstract string GoodName { get; }

    /// <summary>Names the kind on the wire.</summary>
    public abstract string TypeCode { get; }

    public override string ToString() => $"C={GoodName} Q={Quantity} ID={ID}";
}
