namespace Kestrune.Client.Economy;

/// <summary>Shows goods side by side.</summary>
public class GoodsGroupView : GoodsGroupBase
{
    /// <summary>Whether the row is hidden when there is nothing but coins.</summary>
    public bool disactivateContainer { get; set; }

    public override void Init(QuillmarGoodsList? goods, CurrencyFormat format = CurrencyFormat.LONG)
    {
        container.Active = true;
        base.Init(goods, format);
        if (disactivateContainer)
            container.Active = goods.HasGoodsOtherThanCoins();
    }
}

/// <summary>Shows goods in a row that is too low for amounts below the pictures.</summary>
public sealed class LowGoodsGroupView : GoodsGroupView
{
    protected override GoodsTemplates templates { get; } = new OfferedGoodsTemplates();
}

/// <summary>Shows goods one below the other.</summary>
public class VoucherGroupView : GoodsGroupBase
{
    /// <summary>Whether the goods are shown in reverse order.</summary>
    public bool reversedOrder { get; set; }

    protected override GoodsTemplates templates { get; } = new PromotionGoodsTemplates_OneSizeCoinsText();

    public override void Init(QuillmarGoodsList? goods, CurrencyFormat format = CurrencyFormat.LONG)
    {
        base.Init(goods, format);
        if (goods is { Goods.Count: 0 })
            container.Active = false;
    }

    protected override void CreateItems(List<QuillmarGood> goods) =>
        base.CreateItems(reversedOrder ? [.. Enumerable.Reverse(goods)] : goods);
}

/// <summary>Can enlarge a group of goods without coins, and hide the empty place for the coins.</summary>
public class GoodsGroupViewExtensions : BgViewBehaviour
{
    [FromView(Optional = true)]
    private readonly Node? _coinsContainer = null;

    public bool scaleIfHasNoCoins { get; set; }

    public float scaleFactor { get; set; } = 1;

    public bool disactivateCoinsContainer { get; set; }

    public void Initialize(QuillmarGoodsList? goods, GoodsGroupBase goodsView)
    {
        if (goods == null || goods.GetGoodsCoinsValue() > 0)
            return;
        if (scaleIfHasNoCoins)
            goodsView.container.SetScale(scaleFactor);
        if (disactivateCoinsContainer && _coinsContainer != null)
            _coinsContainer.Active = false;
    }
}
