namespace Kestrune.Client.Features.Piggy;

/// <summary>Goods that a piggy bank holds while it is full to a degree from 0 to 1.</summary>
public class PiggyGoodsInterval
{
    public float minPercent { get; set; }

    public float maxPercent { get; set; }

    public QuillmarGoodsList? goodsLists { get; set; }
}
