namespace Kestrune.Client.Features.Quests;

/// <summary>What all views of a quest do with prizes.</summary>
internal static class QuestPrizes
{
    /// <summary>Lets the first good fly from its picture; the others are counted with it.</summary>
    public static void Deliver(QuillmarGoodsList goods, Node picture)
    {
        if (picture.IsDestroyed || goods.Goods.Count == 0)
            Bg.C.goods.UpdateGoods(goods);
        else
            Bg.C.goods.DeliverGoods(goods, new() { [goods.Goods[0]] = picture.GetOrAdd<GoodsItemView>() });
    }

    /// <summary>A prize wasn't paid, and can be collected again.</summary>
    public static void Apologise() =>
        Bg.C.popups.ShowPopup(
            MessagePopup.Create(Bg.M.text.GetText("an error occured. Please try again later.")),
            removeCurrent: false,
            fifo: true
        );
}
