namespace Kestrune.Client.Economy;

/// <summary>Goods that are there at once.</summary>
public partial class GoodsController
{
    /// <summary>Adds goods to all that counts them. Each owner takes what is his; one that fails holds up nobody else.</summary>
    /// <param name="goods">What was received.</param>
    /// <param name="excludeGoods">What somebody else adds.</param>
    public void UpdateGoods(QuillmarGoodsList goods, params GoodsType[] excludeGoods)
    {
        Update(GoodsType.Coins, TryUpdateCoins);
        Try(UpdateAlbumBoosters);
        Update(GoodsType.MiniGameSecondaryCurrency, TryUpdateGems);
        Bg.M.purse.Add(
            new(goods.Goods.Where(good => Arrivals.Of(good) is not { } type || !excludeGoods.Contains(type)))
        );
        Try(TryUpdateDice);
        Try(TryUpdateBoards);
        if (goods.GetGood<GoodBoard>() != null)
            Try(_ => Bg.C.quest.SendGetBoardsDataCommand());
        TryUpdateChests(goods, excludeGoods);
        Try(_ => Bg.C.tables.UpdateVouchers());
        Update(GoodsType.Pack, UpdatePacksSoon);

        void Update(GoodsType type, Action<QuillmarGoodsList> update)
        {
            if (!excludeGoods.Contains(type))
                Try(update);
        }

        void Try(Action<QuillmarGoodsList> update) => GoodsController.Try(update, goods);
    }

    public void TryUpdateCoins(QuillmarGoodsList goods) =>
        Bg.M.player.balance += goods.GetGoodsOfType<GoodCoins>().Sum(coins => coins.Quantity);

    public void TryUpdateGems(QuillmarGoodsList goods)
    {
        var gems = goods.Goods.OfType<GoodGem>().Sum(gem => gem.Quantity);
        if (gems >= 1)
            Bg.M.player.gemBalance += gems;
    }

    /// <summary>New dice are thrown at once, and shown.</summary>
    public void TryUpdateDice(QuillmarGoodsList goods)
    {
        if (goods.GetGood<GoodDice>() is not { } dice)
            return;
        Bg.C.quest.SendGetDiceDataCommand();
        Bg.C.quest.SetFavoredDiceId(dice.ID).DoneQuietly();
        OpenTrophies(TrophiesPopup.Tab.Dice);
    }

    /// <summary>A new board is played on at once, and shown.</summary>
    public void TryUpdateBoards(QuillmarGoodsList goods)
    {
        if (goods.GetGood<GoodBoard>() is not { } board)
            return;
        Bg.C.quest.SendGetBoardsDataCommand();
        Bg.C.trophies.SetFavoredBoardId(board.ID).DoneQuietly();
        OpenTrophies(TrophiesPopup.Tab.Boards);
    }

    /// <summary>Adds what was found in the chests, and in the chests in them.</summary>
    public void TryUpdateChests(QuillmarGoodsList goods, params GoodsType[] excludeGoods)
    {
        if (excludeGoods.Contains(GoodsType.Chest))
            return;
        foreach (var chest in goods.GetGoodsOfType<GoodBag>())
            if (chest.CollectedGoods is { } collected)
                UpdateGoods(collected, excludeGoods);
    }

    private static void UpdateAlbumBoosters(QuillmarGoodsList goods)
    {
        if (goods.GetGood<GoodCollectiblesBooster>() != null)
            Bg.C.album.SendGetTableConfigCommand();
    }

    private static void OpenTrophies(TrophiesPopup.Tab tab) =>
        Bg.C.trophies.OpenTrophiesPopup(tab, PopupDisplayMode.AddNext).Catch(error => Bg.ReportError(error.Message));

    /// <summary>Goods that were won must not be lost because one of their owners has a problem.</summary>
    private static void Try(Action<QuillmarGoodsList> update, QuillmarGoodsList goods)
    {
        try
        {
            update(goods);
        }
        catch (Exception error)
        {
            Bg.HandleError($"{nameof(GoodsController)} {update.Method.Name}", error);
        }
    }
}
