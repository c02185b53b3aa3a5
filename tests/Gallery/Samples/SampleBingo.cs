/*
 * Feeds the client's bingo controller hand-built messages, so that the popup can be shown as if a
 * server had answered. Open prepares the lobby, calls Fill and opens the popup; Fill sends the
 * plan first and then the progress, with the caller's change applied in between. The two big cards
 * come from Card and get their special tiles in FirstCard and SecondCard.
 */
namespace Kestrune.Gallery;

/// <summary>A bingo with fixed numbers on its cards, which is shown without a server.</summary>
public static class SampleBingo
{
    private const int Minute = 60;

    /// <summary>
    /// Five rows of five are flattened into one list, so a tile's index is row * 5 + column, both
    /// counted from 0: the 38 has index 2 * 5 + 2 = 12. The columns keep to 1-15, 16-30, 31-45,
    /// 46-60 and 61-75.
    /// </summary>
    private static readonly int[] First =
    [
        .. (int[])[4, 19, 33, 52, 66],
        .. (int[])[11, 24, 40, 47, 71],
        .. (int[])[7, 16, 38, 58, 62],
        .. (int[])[2, 28, 45, 50, 74],
        .. (int[])[13, 21, 31, 55, 69],
    ];

    private static readonly int[] Second =
    [
        .. (int[])[9, 17, 36, 48, 61],
        .. (int[])[3, 26, 42, 53, 70],
        .. (int[])[14, 22, 35, 60, 65],
        .. (int[])[6, 30, 44, 49, 75],
        .. (int[])[1, 18, 39, 57, 64],
    ];

    /// <summary>Gives the client a plan of the bingo, and the progress of a player who has come halfway.</summary>
    /// <param name="change">Changes the player's progress before the client gets it.</param>
    public static void Fill(Action<BingoProgressModel>? change = null)
    {
        Bg.C.goods.LoadCommonBundle();
        // The time is in seconds. The plan began a minute ago and ends in 4,000 minutes, so it is
        // running whenever it is shown.
        var now = DateUtils.UnixTimestamp();
        Bg.C.bingo.OnPlanMessageReceived(
            new()
            {
                id = 1,
                assetPaths = new() { loungePath = "bingo", buttonImagePath = "bingo" },
                dates = new() { startDate = now - Minute, endDate = now + 4_000 * Minute },
                totalTiersRequired = 5,
                multiBallAmount = 10,
                planJackpot = SamplePrizes.BingoEnd,
                bingoItemsBalance = 42,
                singleBallDrawCost = 1,
            }
        );
        var progress = new BingoProgressModel
        {
            planState = BingoTierModel.STATE_IN_PROGRESS,
            gemsBalance = 120,
            bingoItemsBalance = 42,
            singleBallDrawCost = 1,
            multipleBallsDrawCost = 10,
            currentNumberOfTiers = 3,
            tiers = [FirstCard(), SecondCard()],
            miniTiers =
            [
                MiniCard([8, 23, 41, 12, 29, 56, 5, 37, 63], "010110001", GoodBingoBooster.BOOSTER_MAGNET_ID),
                MiniCard([15, 32, 67, 10, 20, 46, 27, 59, 72], "100010110", GoodBingoBooster.BOOSTER_JOKER_ID),
            ],
            duplicationBarPoints = 6,
            duplicationBarThreshold = 10,
            currentBarBooster = GoodBingoBooster.NAME_BOOSTER_JOKER,
            currentBarBoosterQuantity = 1,
            nextBarBooster = GoodBingoBooster.NAME_BOOSTER_BLOCK_BREAKER,
            boostersInventory = new()
            {
                [GoodBingoBooster.NAME_BOOSTER_BLOCK_BREAKER] = 2,
                [GoodBingoBooster.NAME_BOOSTER_JOKER] = 1,
            },
            completedFtue = true,
        };
        // The change reaches only the progress; the plan has been delivered by now and keeps its
        // own balance of 42.
        change?.Invoke(progress);
        Bg.C.bingo.OnPlanProgressMessageReceived(progress);
    }

    public static void Open(Action<BingoProgressModel>? change = null)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Fill(change);
        Bg.C.bingo.OpenPopup(show: true, fifo: true).Done();
    }

    /// <summary>Marks all hints as seen, so that none is shown.</summary>
    public static void KnowAll()
    {
        // The booster names come from the controller, so a further booster there is covered
        // without a change here.
        foreach (
            var name in (string[])
                [
                    BaseBingoController.FTUE_NAME_DUPLICATION,
                    BaseBingoController.FTUE_NAME_ICE_TILE,
                    BaseBingoController.FTUE_NAME_PLUS_ONE,
                    BaseBingoController.FTUE_NAME_BOMB_TILE,
                    .. Bg.C.bingo.boosterControllers.Select(booster => booster.type),
                ]
        )
            Bg.C.bingo.SetLocalFTUEState(BaseBingoController.FTUE_BOOSTER + name, true);
    }

    /// <summary>
    /// The marks need one character for each number, in the same order; any character but 1 means
    /// unmarked. Bingos aren't counted from the marks, so the caller must pass a number that fits
    /// them. The kind is an index from 0 into the plan's cards, so 1 takes the second card's prize.
    /// </summary>
    public static BingoTierModel Card(int[] numbers, string marks, int bingos, int required, int kind = 1) =>
        new()
        {
            state = BingoTierModel.STATE_IN_PROGRESS,
            currentBingos = bingos,
            requiredBingos = required,
            numberedTiles = [.. numbers],
            markedTiles = [.. marks.Select(mark => mark == '1')],
            starTiles = new bool[numbers.Length],
            blockedTiles = new bool[numbers.Length],
            magnetizedTiles = [.. numbers.Select(_ => BingoTierModel.NO_MAGNET)],
            cratedTiles = new QuillmarGoodsList?[numbers.Length],
            bombedTiles = new BombedTile?[numbers.Length],
            jackpot = SamplePrizes.BingoCard(kind),
        };

    private static BingoTierModel FirstCard()
    {
        // By rows the marks are 10101 11111 01110 01100 10001: the second row and the diagonal
        // from the top right are full, which makes the 2 bingos.
        var card = Card(First, "1010111111011100110010001", bingos: 2, required: 3);
        // The star is on a marked tile, the blocked, magnetized and crated tiles are unmarked. Two
        // magnets hold each other's index, here 10 and 21, so they must be changed as a pair.
        card.starTiles[2] = card.blockedTiles[3] = card.blockedTiles[15] = true;
        (card.magnetizedTiles[10], card.magnetizedTiles[21]) = (21, 10);
        card.cratedTiles[14] = new(new GoodGem(1));
        return card;
    }

    private static BingoTierModel SecondCard()
    {
        // By rows the marks are 01001 00110 10101 11111 10010, so the fourth row and the diagonal
        // from the top right make the 2 bingos.
        var card = Card(Second, "0100100110101011111110010", bingos: 2, required: 4, kind: 3);
        card.starTiles[11] = card.blockedTiles[5] = card.blockedTiles[6] = true;
        (card.magnetizedTiles[21], card.magnetizedTiles[24]) = (24, 21);
        // The pattern lists the three neighbours of the corner tile 0: 1 beside it, 5 below and 6
        // diagonally. The tierIndex of 1 matches this card's place in the progress's tiers,
        // counted from 0.
        card.bombedTiles[0] = new(0)
        {
            endDate = DateUtils.UnixTimestamp() + 275,
            id = 1,
            tierIndex = 1,
            pattern = [1, 5, 6],
        };
        return card;
    }

    private static BingoMiniTierModel MiniCard(int[] numbers, string marks, int booster) =>
        new()
        {
            numberedTiles = numbers,
            markedTiles = [.. marks.Select(mark => mark == '1')],
            jackpot = new(new GoodBingoBooster(1, booster)),
        };
}
