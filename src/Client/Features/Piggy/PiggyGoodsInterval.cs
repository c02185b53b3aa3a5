namespace Kestrune.Client.Features.Piggy;

/// <summary>The goods that a piggy bank holds while it is filled between a lower and an upper part, from 0 to 1.</summary>
public class PiggyGoodsInterval
{
    public float minPercent { get; set; }

    public float maxPercent { get; set; }

    public QuillmarGoodsList? goodsLists { get; set; }
}
