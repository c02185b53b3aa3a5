using static Kestrune.Client.Features.Tiles.TileMatchingTileTypes;

namespace Kestrune.Gallery;

/// <summary>Tile matching in the middle of its second tier, shown without a server.</summary>
public static class SampleTiles
{
    private const int Minute = 60;
    private const int Places = 8;

    private static BaseTileMatchingController Tiles => Bg.C.tileMatching;

    /// <param name="change">Changes the player's progress before the client gets it.</param>
    /// <param name="isNew">Whether the player has never seen the tiles.</param>
    public static void Open(Action<TileMatchingProgressModel>? change = null, bool isNew = false)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        Fill(change);
        if (!isNew)
            foreach (
                var key in (string[])
                    [
                        BaseTileMatchingController.SAVE_KEY_MAIN_FTUE,
                        BaseTileMatchingController.SAVE_KEY_FTUE_MATCH_THREE,
                        BaseTileMatchingController.SAVE_KEY_FTUE_TILE_BOOSTER,
                        BaseTileMatchingController.SAVE_KEY_FTUE_TILE_TWIN,
                        BaseTileMatchingController.SAVE_KEY_FTUE_TILE_MINI_JACKPOT,
                    ]
            )
                Tiles.SaveFtueShownKey(key);
        Tiles.OpenPopup(show: true, fifo: true).Done();
    }

    public static void Fill(Action<TileMatchingProgressModel>? change = null)
    {
        var now = DateUtils.UnixTimestamp();
        Tiles.OnPlanMessageReceived(
            new()
            {
                id = 1,
                assetPaths = new()
                {
                    loungePath = "tiles",
                    iconImagePath = "tiles-icon",
                    buttonImagePath = "tiles-button",
                },
                dates = new() { startDate = now - Minute, endDate = now + 3_133 * Minute },
                mainCurrencyBalance = 48,
                momentumsList = [1, 2, 3, 5],
            }
        );
        var progress = new TileMatchingProgressModel
        {
            tierState = TileMatchingProgressModel.STATE_PLAYING,
            planState = TileMatchingProgressModel.STATE_PLAYING,
            mainCurrencyBalance = 48,
            boosters = new()
            {
                [GoodTileMatchingBoosterHammer.CODE] = 2,
                [GoodTileMatchingBoosterTwin.CODE] = 1,
                [GoodTileMatchingBoosterPlusOne.CODE] = 0,
            },
            currentTier = 2,
            maxTier = 5,
            reviveCostInGems = 15,
            tierProgress = new() { balance = 34, cap = 50 },
            choosenLuckyDieIndex = 5,
            tileContainer = new()
            {
                tiles = Bar("C1 C4 C4x2 C3 C3x2"),
                momentumIndex = 2,
                momentumEndDate = now + 25,
            },
            boosterProgress = new()
            {
                balance = 6,
                cap = 10,
                boosterGood = new(new GoodTileMatchingBoosterHammer(1)),
            },
            tierGoods = SamplePrizes.TilesTier,
            planGoods = SamplePrizes.TilesEnd,
            gemBalance = 120,
            nextTile = Tile("C4x2"),
        };
        change?.Invoke(progress);
        Tiles.OnPlanProgressMessageReceived(progress);
    }

    /// <summary>Reads a bar such as "C1 C4x2 W": the kind, id and number of stars of each tile.</summary>
    public static List<TileMatchingTileModel> Bar(string tiles)
    {
        var bar = tiles.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Tile).ToList();
        while (bar.Count < Places)
            bar.Add(new());
        return bar;
    }

    /// <summary>The server's answer when the player draws a tile.</summary>
    /// <param name="place">The place of the drawn tile in the bar, counted from 0.</param>
    /// <param name="placed">The bar with the drawn tile.</param>
    /// <param name="after">The bar after matching tiles have left; null when none do.</param>
    /// <param name="stars">The stars that the draw adds to the tier.</param>
    public static TileMatchingDrawTileModel Draw(int place, string placed, string? after = null, int stars = 0)
    {
        var known = Tiles.progress!;
        return new()
        {
            tierState = known.tierState,
            mainCurrencyBalance = known.mainCurrencyBalance - 1,
            flippedTile = Bar(placed)[place],
            tileContainer = new()
            {
                tiles = Bar(after ?? placed),
                snapshots = [Bar(placed)],
                tileInsertIndex = place,
                momentumIndex = known.tileContainer.momentumIndex,
                momentumEndDate = known.tileContainer.momentumEndDate,
                isExtraTileEnabled = known.tileContainer.isExtraTileEnabled,
            },
            tierProgress = new() { balance = known.tierProgress.balance + stars, cap = known.tierProgress.cap },
            nextTile = Tile("C1"),
        };
    }

    private static TileMatchingTileModel Tile(string text)
    {
        var (what, stars) = text.Split('x') is [var first, var amount] ? (first, int.Parse(amount)) : (text, 1);
        return new()
        {
            tileType = what[..1],
            id = what[..1] == TILE_TYPE_FRUIT ? int.Parse(what[1..]) : 0,
            quantity = stars,
        };
    }
}
