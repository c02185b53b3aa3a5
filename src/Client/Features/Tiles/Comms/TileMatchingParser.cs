/*
 * Turns raw server messages into the models that the controller of tile matching handles.
 * TileMatchingSocketComms registers the message parsers by message code, and these call the
 * smaller readers for the tiles, bars and goods nested in a message. Everything is read by
 * position, from 1 in a message but from 0 in a nested composite, so the numbers must match the
 * order in which the server writes. The class keeps no state. Parts that are checked before
 * reading become null, an empty collection or a default when they are missing.
 */
namespace Kestrune.Client.Features.Tiles;

/// <summary>Reads the messages of tile matching.</summary>
public static class TileMatchingParser
{
    public static TileMatchingPlanModel ParseGetTileMatchingPlanCommand(MMessage msg) =>
        new()
        {
            id = msg.GetInt(1),
            planState = msg.GetString(2),
            dates = new(0, DateUtils.EndIn(msg.GetLong(3)), 0, 0),
            mainCurrencyBalance = msg.GetLong(4),
            currencyAwardedUponCompletingIngameBar = msg.GetInt(5),
            momentumsList = msg.GetComp(6).ToIntList(),
            assetPaths = BaseFeatureParser.ParseAssetPaths(msg.GetComp(7)),
        };

    /// <summary>
    /// Boosters come out empty when field 5 holds no full composite, while the tier, the bar and
    /// the booster bar are read without such a check. The lucky die arrives as a number from 1 to 6
    /// and is kept as an index from 0 to 5, so a 4 is stored as 3.
    /// </summary>
    public static TileMatchingProgressModel ParseGetTileMatchingPlanProgressCommand(MMessage msg) =>
        new()
        {
            planState = msg.GetString(1),
            tierState = msg.GetString(2),
            gemBalance = msg.GetLong(3),
            mainCurrencyBalance = msg.GetLong(4),
            boosters = msg.IsFullComp(5) ? ParseBoosters(msg.GetComp(5)) : [],
            currentTier = msg.GetInt(6),
            maxTier = msg.GetInt(7),
            reviveCostInGems = msg.GetInt(8),
            tierProgress = ParseProgress(msg.GetComp(9)),
            choosenLuckyDieIndex = msg.GetInt(10) - 1,
            tileContainer = ParseTilesContainer(msg.GetComp(11)),
            boosterProgress = ParseBoosterProgress(msg.GetComp(12)),
            tierGoods = msg.TryGetGoods(13),
            planGoods = msg.TryGetGoods(14),
            nextTile = ParseNextTile(msg, 15),
        };

    /// <summary>
    /// A null progress means that the message told none, and the controller's handler then keeps
    /// the values it knows.
    /// </summary>
    public static TileMatchingDrawTileModel ParseTileDrawCommand(MMessage msg)
    {
        // Read ahead of the model because the tile's type decides whether field 8 is read: a tile
        // of another type than the good one leaves tileGood null.
        var tile = ParseTile(msg.GetComp(3));
        return new()
        {
            tierState = msg.GetString(1),
            mainCurrencyBalance = msg.GetLong(2),
            flippedTile = tile,
            tileContainer = ParseTilesContainer(msg.GetComp(4)),
            tierProgress = msg.IsFullComp(5) ? ParseProgress(msg.GetComp(5)) : null,
            boosterProgress = msg.IsFullComp(6) ? ParseBoosterProgress(msg.GetComp(6)) : null,
            awardableBooster = msg.TryGetGoods(7),
            tileGood = tile.tileType == TileMatchingTileTypes.TILE_TYPE_GOOD ? msg.TryGetGoods(8) : null,
            nextTile = ParseNextTile(msg, 9),
        };
    }

    /// <returns>The number of the player's lucky die, from 1 to 6.</returns>
    public static int ParseSetInGameDieCommand(MMessage msg) => msg.GetInt(1);

    /// <summary>
    /// Serves both answers to a full bar; usedRevive tells the handler whether to show stars or the
    /// loss of the tiles.
    /// </summary>
    public static TileMatchingReviveModel ParseReviveCommand(MMessage msg) =>
        new()
        {
            usedRevive = msg.GetBool(1),
            gemBalance = msg.GetLong(2),
            tierState = msg.GetString(3),
            tierProgress = msg.IsFullComp(4) ? ParseProgress(msg.GetComp(4)) : null,
            tileContainer = ParseTilesContainer(msg.GetComp(5)),
        };

    public static TileMatchingUseHammerBoosterModel ParseUseBreakerBoosterCommand(MMessage msg) =>
        new()
        {
            tileBreakerBoosterBalanace = msg.GetInt(1),
            removedTile = ParseTile(msg.GetComp(2)),
            tileContainerData = ParseTilesContainer(msg.GetComp(3)),
        };

    public static TileMatchingUseTwinBoosterModel ParseUseTwinBoosterCommand(MMessage msg) =>
        new()
        {
            tierState = msg.GetString(1),
            tierProgress = ParseProgress(msg.GetComp(2)),
            twinBreakerBoosterBalanace = msg.GetInt(3),
            twinTile = ParseTile(msg.GetComp(4)),
            tileContainer = ParseTilesContainer(msg.GetComp(5)),
        };

    /// <returns>The number of boosters left that open the last place of the bar.</returns>
    public static int ParseUsePlusOneBoosterCommand(MMessage msg) => msg.GetInt(1);

    /// <summary>
    /// Used for the prize of a tier and of the plan alike, which differ in the handler that
    /// receives the model.
    /// </summary>
    public static TileMatchingCollectionModel ParseTileMatchingCollectionModel(MMessage msg) =>
        new() { planState = msg.GetString(1), goods = QuillmarGoodsParamsParser.ParseGoodsList(msg.GetComp(2)) };

    /// <summary>
    /// Adds field 8, the die's value, which the shared reader skips between fields 7 and 9.
    /// </summary>
    public static AwardDataModel ParseTileMatchingAwardModelBG(MMessage msg)
    {
        var award = ParseTileMatchingAwardModel(msg);
        award.luckyDieValue = msg.GetInt(8);
        return award;
    }

    public static AwardDataModel ParseTileMatchingAwardModel(MMessage msg) =>
        new()
        {
            gameId = msg.TryGetString(1),
            awardedItemsAmount = msg.GetInt(2),
            gameItemsBalance = msg.GetInt(3),
            stageThreshold = msg.GetInt(4),
            awardedCurrencyPerBarFill = msg.GetInt(5),
            inGameEventOccuredBalance = msg.GetInt(6),
            inGameEventOccuredCap = msg.GetInt(7),
            gameEvent = msg.GetInt(9),
        };

    /// <summary>Reads the next tile; null from servers that don't tell it.</summary>
    private static TileMatchingTileModel? ParseNextTile(MMessage msg, int position) =>
        msg.Count > position && msg.IsFullComp(position) ? ParseTile(msg.GetComp(position)) : null;

    public static TileMatchingTileModel ParseTile(CompositeParam tile) =>
        new()
        {
            tileType = tile.GetString(0),
            id = tile.GetInt(1),
            quantity = tile.GetInt(2),
        };

    public static List<TileMatchingTileModel> ParseTiles(CompositeParam tiles) => [.. tiles.Select(ParseTile)];

    /// <summary>
    /// Each snapshot is a whole bar. The show of a draw takes the first as the bar with the new
    /// tile in place, and the second, if there is one, as the bar after a twin has turned.
    /// </summary>
    public static List<List<TileMatchingTileModel>> ParseSnapshots(CompositeParam snapshots) =>
        [.. snapshots.Select(ParseTiles)];

    public static ProgressModel ParseProgress(CompositeParam bar) =>
        new() { balance = bar.GetInt(0), cap = bar.GetInt(1) };

    public static BoosterProgressModel ParseBoosterProgress(CompositeParam bar) =>
        new()
        {
            balance = bar.GetInt(0),
            cap = bar.GetInt(1),
            boosterGood = QuillmarGoodsParamsParser.ParseGoodsList(bar.GetComp(2)),
        };

    /// <summary>
    /// The last four fields have fallbacks. Without snapshots, the show of a draw skips the placing
    /// of the tile and goes on to its end. Without field 4 the insert index is 0, which is also the
    /// first place of the bar.
    /// </summary>
    public static TilesContainerModel ParseTilesContainer(CompositeParam bar) =>
        new()
        {
            momentumIndex = bar.GetInt(0),
            momentumEndDate = bar.GetLong(1),
            tiles = ParseTiles(bar.GetComp(2)),
            snapshots = bar.IsFullComp(3) ? ParseSnapshots(bar.GetComp(3)) : null,
            tileInsertIndex = bar.TryGetInt(4, 0),
            isBarFull = bar.TryGetBool(5, false),
            isExtraTileEnabled = bar.TryGetBool(6, false),
        };

    /// <summary>Reads how many of each booster the player has, by the code of its good.</summary>
    public static Dictionary<string, int> ParseBoosters(CompositeParam boosters) =>
        boosters.Select(pair => (pair.GetString(0), pair.GetInt(1))).ToDictionary();
}
