namespace Kestrune.Client.Features.Framework;

/// <summary>Lists what each kind of thing is worth, such as the symbols of a machine.</summary>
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
