namespace Kestrune.Client.Features.Quests;

/// <summary>Shows and delivers the prizes of quests, and tells the player when one can't be collected.</summary>
internal static class QuestPrizes
{
    public static void Show(QuillmarGood good, Picture picture, TextField amount)
    {
        if (Bg.C.goods.TryGetSprite(good is GoodCoins ? "coins" : good.GoodName, out var sprite))
            picture.Sprite = sprite;
        amount.text = GoodsController.WriteAmount(good);
    }

    /// <summary>
    /// Gives goods to the player, and lets them fly from their pictures, which stand in the same order. Goods without a picture
    /// don't fly.
    /// </summary>
    public static void Deliver(QuillmarGoodsList goods, params IEnumerable<Node> pictures)
    {
        var flying = goods
            .Goods.Zip(pictures.Where(picture => picture is { IsDestroyed: false, Active: true }))
            .ToDictionary(pair => pair.First, pair => pair.Second.GetOrAdd<GoodsItemView>());
        if (flying.Count == 0)
            Bg.C.goods.UpdateGoods(goods);
        else
            Bg.C.goods.DeliverGoods(goods, flying);
    }

    /// <summary>Tells the player that a prize couldn't be collected, over the popup that is open, if there is one.</summary>
    public static void Apologise()
    {
        // Prizes that were asked for together mostly fail together.
        if (Bg.C.popups.activePopup?.Node.Find<MessagePopup>() != null)
            return;
        var message = MessagePopup.Create(Bg.M.text.GetText("an error occured. Please try again later."));
        if (Bg.C.popups.activePopup is { isDisplayed: true, isLeaving: false } quest)
            Bg.C.popups.OpenPopupOnTop(message, quest.Node, 100, addCanvas: true);
        else
            Bg.C.popups.ShowPopup(message, removeCurrent: false, fifo: true);
    }
}
