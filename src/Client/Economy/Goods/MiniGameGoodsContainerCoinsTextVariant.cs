namespace Kestrune.Client.Economy;

/// <summary>A container that shows coins as a text, and items for the other goods beside it.</summary>
public sealed class MiniGameGoodsContainerCoinsTextVariant : MiniGameGoodsContainer
{
    private GoodsCoinsAsTextContainerRefHolder? _holder;

    /// <summary>Sets the text that shows the coins. Without it, a text is created from the template for coins.</summary>
    public void SetGoodsCoinsAsText(GoodsCoinsAsTextContainerRefHolder holder) => _holder = holder;

    public override void CreateGoods(
        List<QuillmarGoodsList> goods,
        GoodsTemplates? goodsTemplates = null,
        CurrencyFormat format = CurrencyFormat.SHORT_GROUP,
        Node? container = null
    )
    {
        var parent = Begin(goodsTemplates, container);
        itemsMap.Clear();
        if (goods is not [var list, ..])
            return;
        SetGoods(list);
        if (_holder == null && list.GetGoodsCoinsValue() <= 0)
        {
            // Without coins, the other goods have all the room.
            TryCreateAllGoodsExceptCoins(list, parent);
            return;
        }
        var holder = _holder ?? Keep(templates.coinsTemplate?.Instantiate<GoodsCoinsAsTextContainerRefHolder>(parent));
        if (holder == null)
        {
            QuillmarLogger.Error($"Missing {nameof(GoodsCoinsAsTextContainerRefHolder)} on {parent}");
            return;
        }
        WriteCoins(holder, list, format);
        if (holder.layoutGoodsContainer.Get<Layout>() == null)
            holder.layoutGoodsContainer.Add(NewRow());
        TryCreateAllGoodsExceptCoins(list, holder.layoutGoodsContainer);
        holder.layoutGoodsContainer.Active = list.Goods.Exists(good => good is not GoodCoins);
        Bg.C.goods.AdjustFitForOneSizeGoods(holder.layoutGoodsContainer);
    }

    private void WriteCoins(GoodsCoinsAsTextContainerRefHolder holder, QuillmarGoodsList goods, CurrencyFormat format)
    {
        var total = goods.GetGoodsCoinsValue();
        holder.coinsContainer.Active = total > 0;
        holder.coinsText.Node.Active = total > 0;
        if (total <= 0)
            return;
        holder.coinsText.Text = Currency.Format(total, "", format);
        holder.coinGoodsItemView.alphaGroup.Alpha = 1;
        itemsMap[goods.GetGood<GoodCoins>()!] = holder.coinGoodsItemView;
    }
}
