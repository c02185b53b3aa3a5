namespace Kestrune.Client.Features.Framework;

/// <summary>
/// A list of pictures with the goods that each stands for, such as the kinds of chests and what they can hold.
/// </summary>
public sealed class LegendView : BaseEnterExitAnimatedView
{
    [FromView]
    private readonly Node _rowsContainer = null!;

    [FromView]
    private readonly Template _legendRow = null!;

    public void Init(IEnumerable<(Sprite Image, QuillmarGoodsList Goods)> rows, IBaseFeature baseFeature)
    {
        _rowsContainer.DestroyChildren();
        foreach (var (image, goods) in rows)
        {
            var row = _legendRow.Create(_rowsContainer);
            row.Find<Picture>()!.Sprite = image;
            baseFeature.PopulateGoods(row.Child("goodsContainer")!, goods, eGoodsPrize.gacha);
        }
        PlayEnterAnimation();
    }
}
