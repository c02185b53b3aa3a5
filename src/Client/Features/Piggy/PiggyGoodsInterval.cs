namespace Kestrune.Client.Features.Piggy;

/// <summary>The goods that a piggy bank holds while its filling lies between two limits, from 0 to 1.</summary>
public class PiggyGoodsInterval
{
    public float minPercent { get; set; }

    public float maxPercent { get; set; }

    public QuillmarGoodsList? goodsLists { get; set; }
}
