/*
 * Turns the positional values of the bingo's messages into models. BingoSocketComms registers the
 * public methods with their message codes, and the private helpers read the nested groups such as
 * cards, bombs, crates and boosters. The positions are a contract with the sender: those that may
 * be missing are guarded by ContainsFullComp, TryGetInt or a check of the count, and the others
 * are read directly. Lists of tile numbers on a card become arrays with one entry per tile, which
 * the controller can then index by tile.
 */
namespace Kestrune.Client.Features.Bingo;

/// <summary>Reads the bingo's messages.</summary>
public static class BingoParser
{
    private const int NoDate = -1;

    public static BingoPlanModel ParsePlanCommand(MMessage msg) =>
        new()
        {
            id = msg.GetInt(1),
            dates = BaseFeatureParser.ParseFeatureDates(msg, 2, 3, NoDate, NoDate),
            assetPaths = BaseFeatureParser.ParseAssetPaths(msg.GetComp(4)),
            totalTiersRequired = msg.GetInt(5),
            multiBallAmount = msg.GetInt(6),
            planJackpot = QuillmarGoodsParamsParser.ParseGoodsList(msg.GetComp(7)),
            bingoItemsBalance = msg.TryGetInt(8),
            singleBallDrawCost = msg.TryGetInt(9),
        };

    public static BingoProgressModel ParseProgressCommand(MMessage msg)
    {
        // A missing inventory becomes an empty one here, because progress describes the whole
        // state. A message with 13 values or fewer has no position 13, and the introduction then
        // counts as completed.
        var progress = new BingoProgressModel
        {
            planState = msg.GetString(1),
            gemsBalance = msg.GetInt(2),
            bingoItemsBalance = msg.GetInt(3),
            singleBallDrawCost = msg.GetInt(4),
            multipleBallsDrawCost = msg.GetInt(5),
            currentNumberOfTiers = msg.GetInt(6),
            tiers = [.. Children(msg.GetComp(7)).Select(ParseTier)],
            miniTiers = [.. Children(msg.GetComp(8)).NoneEmpty().Select(ParseMiniTier)],
            duplicationBarPoints = msg.GetInt(9),
            duplicationBarThreshold = msg.GetInt(10),
            boostersInventory = ParseBoostersInventory(msg, 12) ?? [],
            completedFtue = msg.Count <= 13 || msg.GetBool(13),
            ftueAwardedBingoItems = msg.TryGetInt(14),
        };
        // Without a filled group at position 11, the three bar fields keep the defaults of the
        // model.
        if (msg.ContainsFullComp(11))
            (progress.currentBarBooster, progress.currentBarBoosterQuantity, progress.nextBarBooster) = ParseBar(
                msg.GetComp(11)
            );
        return progress;
    }

    public static BingoDrawBallModel ParseDrawBallCommand(MMessage msg)
    {
        // Unlike in the progress, boostersInventory stays null when the message has none, so a
        // draw that says nothing about boosters differs from one that reports an empty inventory.
        var draw = new BingoDrawBallModel
        {
            bingoItemsBalance = msg.GetInt(1),
            drawnBingoBalls = msg.GetComp(2).ToIntList(),
            tierUpdates = [.. Children(msg, 3).Select(ParseTierUpdate)],
            miniTierUpdates = [.. Children(msg, 4).Select(ParseMiniTierUpdate)],
            duplicationBarPointsEarned = msg.GetInt(6),
            duplicationBarPointsTotal = msg.GetInt(7),
            duplicationBarThreshold = msg.GetInt(8),
            boostersInventory = ParseBoostersInventory(msg, 10),
        };
        // The index is counted before empty cards are skipped, so the key is the mini card's place
        // in the group. If entry 0 is empty and entry 1 holds a card, only key 1 is set.
        foreach (var (index, card) in Children(msg, 5).Index())
            if (!card.IsEmpty())
                draw.newMiniTiers[index] = ParseMiniTier(card);
        if (msg.ContainsFullComp(9))
            (draw.currentDuplicationBooster, draw.currentDuplicationBoosterQuantity, draw.nextDuplicationBooster) =
                ParseBar(msg.GetComp(9));
        return draw;
    }

    public static BingoCollectionModel ParseBingoTierCollectionCommand(MMessage msg) =>
        new() { tierIndex = msg.GetInt(1), goods = ParseGoods(msg, 2) };

    /// <summary>
    /// Has no card index, so the goods are at position 1 instead of 2, and the collection type has
    /// to be set.
    /// </summary>
    public static BingoCollectionModel ParseBingoPlanCollectionCommand(MMessage msg) =>
        new() { collectionType = BingoCollectionModel.eCollectionType.plan, goods = ParseGoods(msg, 1) };

    public static BingoUseBlockBreakerBoosterModel ParseUseBlockBreakerBoosterCommand(MMessage msg) =>
        new(msg.GetInt(1), msg.GetInt(2), msg.GetInt(3));

    /// <summary>
    /// The two tiles are entries 0 and 1 of the group at position 2, the same shape in which the
    /// request sends them.
    /// </summary>
    public static BingoUseMagnetBoosterModel ParseUseMagnetBoosterCommand(MMessage msg) =>
        new(msg.GetInt(1), msg.GetInt(2, 0), msg.GetInt(2, 1), msg.GetInt(3));

    /// <summary>
    /// The update group doesn't carry its card's index, so it is passed in from position 1. In a
    /// draw, the place in the list serves as that index instead.
    /// </summary>
    public static BingoUseJokerBoosterModel ParseUseJokerBoosterCommand(MMessage msg) =>
        new(msg.GetInt(2), ParseTierUpdate(msg.GetComp(3), msg.GetInt(1)), msg.GetInt(4));

    /// <summary>
    /// Reads position 0, where the other messages here start at 1. Zero gives true, and any other
    /// number gives false.
    /// </summary>
    public static bool ParseFtueCompletedBoosterCommand(MMessage msg) => msg.GetInt(0) == 0;

    private static BingoTierModel ParseTier(CompositeParam card, int tierIndex)
    {
        // Read first, because the count of numbers sets the length of each array that has an entry
        // per tile.
        var numbers = card.GetComp(3).ToIntList();
        var tier = new BingoTierModel
        {
            state = card.GetString(0),
            currentBingos = card.GetInt(1),
            requiredBingos = card.GetInt(2),
            numberedTiles = [.. numbers],
            markedTiles = Flags(card, 4, numbers.Count),
            starTiles = Flags(card, 5, numbers.Count),
            blockedTiles = Flags(card, 6, numbers.Count),
            magnetizedTiles = [.. Enumerable.Repeat(BingoTierModel.NO_MAGNET, numbers.Count)],
            bombedTiles = new BombedTile?[numbers.Count],
            cratedTiles = new QuillmarGoodsList?[numbers.Count],
            jackpot = ParseGoods(card, 10),
        };
        // Each link is stored in both directions, so the partner can be found from either tile.
        // The pair 3 and 8 gives magnetizedTiles[3] = 8 and magnetizedTiles[8] = 3, and tiles
        // without a link keep NO_MAGNET.
        foreach (var pair in Children(card, 7).Select(entry => entry.GetComp(0)))
            (tier.magnetizedTiles[pair.GetInt(0)], tier.magnetizedTiles[pair.GetInt(1)]) = (
                pair.GetInt(1),
                pair.GetInt(0)
            );
        // The bombs and crates arrive as short lists that name their tile. Tiles that aren't named
        // stay null.
        foreach (var bomb in ParseBombs(card, 8, tierIndex))
            tier.bombedTiles[bomb.index] = bomb;
        foreach (var crate in Children(card, 9))
            tier.cratedTiles[crate.GetInt(0)] = QuillmarGoodsParamsParser.ParseGoodsList(crate.GetComp(1));
        return tier;
    }

    private static BingoMiniTierModel ParseMiniTier(CompositeParam card)
    {
        var numbers = card.GetComp(0).ToIntList();
        var tier = new BingoMiniTierModel
        {
            numberedTiles = [.. numbers],
            markedTiles = Flags(card, 1, numbers.Count),
            jackpot = ParseGoods(card, 2),
        };
        // Only the first good of the jackpot is counted as a booster won. The pattern fails for a
        // missing jackpot as well as for an empty one, and nothing is added then.
        if (tier.jackpot?.Goods is [var first, ..])
            tier.boostersWon.Add(first.ResolveBooster(), (int)first.Quantity);
        return tier;
    }

    private static TierUpdateDataModel ParseTierUpdate(CompositeParam update, int tierIndex)
    {
        var tier = new TierUpdateDataModel
        {
            tierIndex = tierIndex,
            state = update.GetString(0),
            currentBingos = update.GetInt(1),
            daubedTiles = Numbers(update, 2),
            meltedTiles = Numbers(update, 3),
            bombTiles = [.. ParseBombs(update, 4, tierIndex)],
            randomDaubedTiles = Numbers(update, 6),
            explodedBombs = [.. ParseBombs(update, 7, tierIndex)],
        };
        foreach (var crate in Children(update, 5))
            tier.crateTiles.Add(crate.GetInt(0), QuillmarGoodsParamsParser.ParseGoodsList(crate.GetComp(1)));
        return tier;
    }

    private static TierUpdateDataModel ParseMiniTierUpdate(CompositeParam update, int tierIndex) =>
        new() { tierIndex = tierIndex, daubedTiles = Numbers(update, 0) };

    /// <summary>
    /// Reads the bombs of a card. One that can't be read is left out, so that the rest of the card can be used.
    /// </summary>
    private static IEnumerable<BombedTile> ParseBombs(CompositeParam card, int index, int tierIndex) =>
        Children(card, index).Select(bomb => ParseBomb(bomb, tierIndex)).OfType<BombedTile>();

    private static BombedTile? ParseBomb(CompositeParam bomb, int tierIndex)
    {
        try
        {
            // The message gives the time that is left, which is turned into a point in time by
            // adding the current timestamp: 60 left at 1000 ends at 1060. The result is therefore
            // only right if the message is parsed when it arrives.
            return new(bomb.GetInt(0))
            {
                pattern = bomb.GetComp(1).ToIntList(),
                endDate = DateUtils.UnixTimestamp() + bomb.GetLong(2),
                id = bomb.GetInt(3),
                tierIndex = tierIndex,
            };
        }
        catch (Exception error)
        {
            QuillmarLogger.Error($"bingo bomb parsing failed {error.Message}");
            // OfType in ParseBombs drops the null, which is how an unreadable bomb disappears from
            // the card.
            return null;
        }
    }

    private static (string Current, int Quantity, string Next) ParseBar(CompositeParam boosters)
    {
        // Entry 0 is the current booster and entry 1 the next one, of which only the key is kept.
        var (current, quantity) = ParseBooster(boosters.GetComp(0));
        return (current, quantity, ParseBooster(boosters.GetComp(1)).Key);
    }

    /// <summary>
    /// Null means that the message has no inventory. Two entries that resolve to the same key would
    /// make ToDictionary throw, so each kind may be listed once.
    /// </summary>
    private static Dictionary<string, int>? ParseBoostersInventory(MMessage msg, int index) =>
        msg.ContainsFullComp(index)
            ? Children(msg.GetComp(index)).Select(ParseBooster).ToDictionary(one => one.Key, one => one.Quantity)
            : null;

    /// <summary>
    /// The first and third values together name the booster; the second is the quantity.
    /// </summary>
    private static (string Key, int Quantity) ParseBooster(CompositeParam good) =>
        (BingoGoodsExtension.ResolveBooster(good.GetString(0), good.GetInt(2)), good.GetInt(1));

    private static QuillmarGoodsList? ParseGoods(IReadOnlyList<Param> list, int index) =>
        list.ContainsFullComp(index) ? QuillmarGoodsParamsParser.ParseGoodsList(list.GetComp(index)) : null;

    /// <summary>
    /// Expands a list of tile numbers into one flag per tile: 0 and 3 with a count of 5 give true,
    /// false, false, true, false. A missing list gives all false, and each number must lie below
    /// the count.
    /// </summary>
    private static bool[] Flags(CompositeParam card, int index, int count)
    {
        var flags = new bool[count];
        foreach (var tile in Numbers(card, index))
            flags[tile] = true;
        return flags;
    }

    private static List<int> Numbers(CompositeParam card, int index) =>
        card.ContainsFullComp(index) ? card.GetComp(index).ToIntList() : [];

    /// <summary>
    /// A missing group counts as an empty one, so callers can loop without a check. Entries that
    /// aren't groups themselves are left out.
    /// </summary>
    private static IEnumerable<CompositeParam> Children(IReadOnlyList<Param> list, int index) =>
        list.ContainsFullComp(index) ? Children(list.GetComp(index)) : [];

    private static IEnumerable<CompositeParam> Children(CompositeParam group) => group.Params.OfType<CompositeParam>();
}
