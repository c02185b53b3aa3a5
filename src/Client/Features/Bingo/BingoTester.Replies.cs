/*
 * Computes the bingo's answers on the client from a progress that the caller passes in.
 * CreateMockPlan gives the starting state, and the other methods turn a progress or a plan and the
 * player's action into the matching reply. Draws and jokers both go through GetTierUpdateModel,
 * which decides what happens on a card and uses GetBingos to see whether it is complete. The
 * passed progress is only read, so marks and balances change only once the receiver applies the
 * reply.
 */
namespace Kestrune.Client.Features.Bingo;

/// <summary>
/// The part of the bingo's cheats that answers requests without a server, with four cards that are always the same.
/// </summary>
public sealed partial class BingoTester
{
    /// <summary>
    /// Rows and columns of a card. A tile's index is row * Side + column, so tile 7 is in row 1,
    /// column 2.
    /// </summary>
    private const int Side = 5;

    public static BingoPlanModel CreateMockPlan() =>
        new()
        {
            id = 1,
            dates = new(0, long.MaxValue, 0, 0),
            assetPaths = AssetsPaths.Of("bingo"),
            planJackpot = new(new GoodCoins(25000), new GoodGem(20)),
            totalTiersRequired = 10,
            multiBallAmount = 10,
            progress = new()
            {
                planState = BingoTierModel.STATE_IN_PROGRESS,
                bingoItemsBalance = 100,
                singleBallDrawCost = 1,
                multipleBallsDrawCost = 10,
                currentNumberOfTiers = 2,
                duplicationBarThreshold = 10,
                currentBarBooster = GoodBingoBooster.NAME_BOOSTER_JOKER,
                currentBarBoosterQuantity = 1,
                nextBarBooster = GoodBingoBooster.NAME_BOOSTER_MAGNET,
                completedFtue = true,
                boostersInventory = new()
                {
                    [GoodBingoBooster.NAME_BOOSTER_JOKER] = 2,
                    [GoodBingoBooster.NAME_BOOSTER_BLOCK_BREAKER] = 3,
                    [GoodBingoBooster.NAME_BOOSTER_MAGNET] = 4,
                },
                tiers = CreateMockTiers(),
            },
        };

    /// <summary>
    /// Applies the numbers to all cards and fills the bar with the repeated ones. The price depends
    /// only on whether there is more than one number: with the mock plan, 2 balls cost 10, just as
    /// 10 balls do.
    /// </summary>
    public static BingoDrawBallModel GetMockDrawBallModel(BingoProgressModel progress, List<int> numbers)
    {
        var duplicates = 0;
        var draw = new BingoDrawBallModel
        {
            drawnBingoBalls = numbers,
            bingoItemsBalance =
                progress.bingoItemsBalance
                - (numbers.Count > 1 ? progress.multipleBallsDrawCost : progress.singleBallDrawCost),
            tierUpdates =
            [
                .. progress.tiers.Select((_, index) => GetTierUpdateModel(progress, index, numbers, ref duplicates)),
            ],
            duplicationBarThreshold = progress.duplicationBarThreshold,
            boostersInventory = new(progress.boostersInventory),
        };
        // The tier updates above must be computed first, since they raise the duplicates. These
        // are added up over all cards: a number that is marked on three cards gives 3 points.
        var points = progress.duplicationBarPoints + duplicates;
        draw.duplicationBarPointsEarned = duplicates;
        // What exceeds the threshold stays in the bar. With a threshold of 10, 8 points and 3
        // duplicates give 11, so a booster is won and 1 point remains.
        draw.duplicationBarPointsTotal = points % progress.duplicationBarThreshold;
        if (points < progress.duplicationBarThreshold)
            return draw;
        // The next booster is picked from the kinds listed before the win is added. The inventory
        // is a copy, so the win doesn't alter the progress.
        var boosters = draw.boostersInventory.Keys.ToArray();
        var won = progress.currentBarBooster!;
        draw.boostersInventory[won] = draw.boostersInventory.GetValueOrDefault(won) + 1;
        draw.nextDuplicationBooster = boosters[Random.Shared.Next(boosters.Length)];
        return draw;
    }

    /// <summary>
    /// Treats the tile's own number as if it had been drawn, so ice and magnets act as they do for
    /// a ball. The duplicates are counted only because the shared method asks for them, and are
    /// then dropped.
    /// </summary>
    public static BingoUseJokerBoosterModel GetMockUseJokerBoosterModel(
        BingoProgressModel progress,
        int tierIndex,
        int tileIndex
    )
    {
        var duplicates = 0;
        return new(
            tileIndex,
            GetTierUpdateModel(
                progress,
                tierIndex,
                [progress.tiers[tierIndex].numberedTiles[tileIndex]],
                ref duplicates
            ),
            LeftOf(progress, GoodBingoBooster.NAME_BOOSTER_JOKER)
        );
    }

    /// <summary>
    /// Repeats the two tiles and the reduced number of boosters. Unlike the joker's reply, it has
    /// no tier update.
    /// </summary>
    public static BingoUseMagnetBoosterModel GetMockUseMagnetBoosterModel(
        BingoProgressModel progress,
        int tierIndex,
        int tileIndex_1,
        int tileIndex_2
    ) => new(tierIndex, tileIndex_1, tileIndex_2, LeftOf(progress, GoodBingoBooster.NAME_BOOSTER_MAGNET));

    public static BingoUseBlockBreakerBoosterModel GetMockUseBlockBreakerBoosterModel(
        BingoProgressModel progress,
        int tierIndex,
        int tileIndex
    ) => new(tierIndex, tileIndex, LeftOf(progress, GoodBingoBooster.NAME_BOOSTER_BLOCK_BREAKER));

    public static BingoCollectionModel GetMockCollectTierModel(BingoProgressModel progress, int tierIndex) =>
        new() { tierIndex = tierIndex, goods = progress.tiers[tierIndex].jackpot };

    public static BingoCollectionModel GetMockCollectPlanModel(BingoPlanModel plan) =>
        new() { collectionType = BingoCollectionModel.eCollectionType.plan, goods = plan.planJackpot };

    /// <summary>
    /// Computes which tiles of a card are marked by drawn numbers, and which lose their ice instead. Two tiles that a magnet has
    /// linked are hit together.
    /// </summary>
    /// <param name="dupPoints">Is raised by one for each drawn number that was already marked on the card.</param>
    public static TierUpdateDataModel GetTierUpdateModel(
        BingoProgressModel progress,
        int tierIndex,
        List<int> numbers,
        ref int dupPoints
    )
    {
        var tier = progress.tiers[tierIndex];
        // A set, because two linked tiles can both be drawn and must still be listed once.
        var hit = new SortedSet<int>();
        foreach (var (tile, number) in tier.numberedTiles.Index())
            if (!numbers.Contains(number))
                continue;
            else if (tier.markedTiles[tile])
                dupPoints++;
            else
                hit.UnionWith(tier.magnetizedTiles[tile] is >= 0 and var partner ? [tile, partner] : [tile]);
        // Ice takes the hit in place of the mark, so a frozen tile needs a second hit to be
        // marked. On the first mock card, drawing 2 only melts tile 1.
        var update = new TierUpdateDataModel
        {
            tierIndex = tierIndex,
            daubedTiles = [.. hit.Where(tile => !tier.blockedTiles[tile])],
            meltedTiles = [.. hit.Where(tile => tier.blockedTiles[tile])],
        };
        // Counts the bingos as they will be after this hit; melted tiles don't count yet.
        update.currentBingos = GetBingos([
            .. tier.markedTiles.Select((isMarked, tile) => isMarked || update.daubedTiles.Contains(tile)),
        ]);
        // Only a card in progress can become complete; any other state is kept.
        update.state =
            tier.state == BingoTierModel.STATE_IN_PROGRESS && update.currentBingos >= tier.requiredBingos
                ? BingoTierModel.STATE_COMPLETE
                : tier.state;
        return update;
    }

    /// <returns>The number of full rows, columns and diagonals.</returns>
    public static int GetBingos(bool[] marked)
    {
        // On the diagonals, the index grows by 6 (0, 6, 12, 18, 24) or by 4 (4, 8, 12, 16, 20). A
        // full card has 5 + 5 + 2 = 12 bingos.
        var steps = Enumerable.Range(0, Side).ToArray();
        return steps.Count(row => steps.All(column => marked[row * Side + column]))
            + steps.Count(column => steps.All(row => marked[row * Side + column]))
            + (steps.All(step => marked[step * (Side + 1)]) ? 1 : 0)
            + (steps.All(step => marked[(step + 1) * (Side - 1)]) ? 1 : 0);
    }

    /// <summary>How many boosters of a kind are left after one was used.</summary>
    private static int LeftOf(BingoProgressModel progress, string boosterKey) =>
        progress.boostersInventory[boosterKey] - 1;

    private static List<BingoTierModel> CreateMockTiers()
    {
        int[] usual = [.. Enumerable.Range(1, Side * Side)];
        // 13 numbers that the usual card lacks, then 14 to 25 on the same tiles as there. Together
        // they must fill all 25 tiles.
        int[] other = [31, 32, 33, 34, 53, 36, 73, 83, 39, 50, 51, 52, 35, .. Enumerable.Range(14, 12)];
        List<BingoTierModel> tiers = [.. new[] { usual, usual, usual, other }.Select(CreateMockTier)];
        // Only the first card gets a crate, ice and a magnet link. The link is stored on both
        // tiles, so that a hit on either one reaches the other.
        var first = tiers[0];
        first.cratedTiles[15] = new(new GoodGem(1));
        foreach (var tile in new[] { 1, 2, 4, 6, 8, 9 })
            first.blockedTiles[tile] = true;
        (first.magnetizedTiles[22], first.magnetizedTiles[23]) = (23, 22);
        return tiers;
    }

    /// <summary>
    /// Copies the numbers, so the three cards made from the same array don't share a list.
    /// </summary>
    private static BingoTierModel CreateMockTier(int[] numbers) =>
        new()
        {
            state = BingoTierModel.STATE_IN_PROGRESS,
            requiredBingos = 3,
            numberedTiles = [.. numbers],
            markedTiles = new bool[numbers.Length],
            starTiles = new bool[numbers.Length],
            blockedTiles = new bool[numbers.Length],
            magnetizedTiles = [.. Enumerable.Repeat(BingoTierModel.NO_MAGNET, numbers.Length)],
            cratedTiles = new QuillmarGoodsList?[numbers.Length],
            bombedTiles = new BombedTile?[numbers.Length],
        };
}
