namespace Kestrune.Client.Economy;

/// <summary>Adds received goods at once, without letting them fly over the screen.</summary>
public partial class GoodsController
{
    /// <summary>
    /// Adds received goods to everything that counts them: the balances, the goods of features, the album and others.
    /// </summary>
    /// <param name="goods">The goods that were received.</param>
    /// <param name="excludeGoods">The kinds that the caller adds itself.</param>
    public void UpdateGoods(QuillmarGoodsList goods, params GoodsType[] excludeGoods)
    {
        Update(GoodsType.Coins, TryUpdateCoins);
        Try(UpdateAlbumBoosters);
        Update(GoodsType.MiniGameSecondaryCurrency, TryUpdateGems);
        Bg.M.goods.Add(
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

    /// <summary>Makes newly received dice the player's current ones, and opens the trophies to show them.</summary>
    public void TryUpdateDice(QuillmarGoodsList goods)
    {
        if (goods.GetGood<GoodDice>() is not { } dice)
            return;
        Bg.C.quest.SendGetDiceDataCommand();
        Bg.C.quest.SetFavoredDiceId(dice.ID).DoneQuietly();
        OpenTrophies(TrophiesPopup.Tab.Dice);
    }

    /// <summary>Makes a newly received board the player's current one, and opens the trophies to show it.</summary>
    public void TryUpdateBoards(QuillmarGoodsList goods)
    {
        if (goods.GetGood<GoodBoard>() is not { } board)
            return;
        Bg.C.quest.SendGetBoardsDataCommand();
        Bg.C.trophies.SetFavoredBoardId(board.ID).DoneQuietly();
        OpenTrophies(TrophiesPopup.Tab.Boards);
    }

    /// <summary>Adds the goods that were found in chests, and in chests inside them.</summary>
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

    /// <summary>
    /// Runs one update for received goods. An error in it is only reported, so that the other updates still run.
    /// </summary>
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
