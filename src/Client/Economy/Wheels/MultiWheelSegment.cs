namespace Kestrune.Client.Economy;

/// <summary>A wedge of the wheel, or a ball of the lottery, that multiplies coins after a purchase.</summary>
public class MultiWheelSegment(string? type, long quantity, float factor, QuillmarGoodsList? goods)
{
    public string? type { get; } = type;

    public long quantity { get; } = quantity;

    public float factor { get; } = factor;

    public QuillmarGoodsList? goods { get; } = goods;
}
