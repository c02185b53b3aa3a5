using System.Text.Json.Nodes;

namespace Kestrune.Embedding;

/// <summary>Reads the HTTP replies of the bingo service.</summary>
public static class BingoRestParser
{
    public static BingoPlanModel ParsePlanCommand(JsonObject json) =>
        new()
        {
            id = json.Int("pId"),
            dates = new(json.Long("sDe", 0), json.Long("eDe", 0), 0, 0),
            assetPaths = json.Paths(),
            totalTiersRequired = json.Int("nTs"),
            multiBallAmount = json.Int("nBs"),
            planJackpot = json.Goods("pGLt"),
        };

    public static BingoProgressModel ParseProgressCommand(JsonObject json)
    {
        var progress = new BingoProgressModel
        {
            planState = json.Text("pSe"),
            gemsBalance = json.Int("gBe"),
            bingoItemsBalance = json.Int("bIBae"),
            singleBallDrawCost = json.Int("sBDCt"),
            multipleBallsDrawCost = json.Int("mBDCt"),
            currentNumberOfTiers = json.Int("nATs"),
            tiers = [.. json.Objects("trs").Select(ParseTier)],
            miniTiers = [.. ParseBingoMiniTiers(json, "mTrs").Values],
            duplicationBarPoints = json.Int("dBTPs"),
            duplicationBarThreshold = json.Int("dBTd"),
            boostersInventory = ParseBoostersInventory(json) ?? [],
            completedFtue = !json.ContainsKey("fCd") || json.Flag("fCd"),
            ftueAwardedBingoItems = json.Int("fBIQuy"),
        };
        if (json["dBBS"] is JsonArray bar)
            (progress.currentBarBooster, progress.currentBarBoosterQuantity, progress.nextBarBooster) = ParseBar(bar);
        return progress;
    }

    public static BingoDrawBallModel ParseDrawBallCommand(JsonObject json)
    {
        var draw = new BingoDrawBallModel
        {
            bingoItemsBalance = json.Int("bIBae"),
            drawnBingoBalls = json.Required("dBs").Numbers(),
            tierUpdates = [.. json.Objects("trs").Select(ParseTierUpdate)],
            miniTierUpdates = [.. json.Objects("mTrs").Select(ParseMiniTierUpdate)],
            newMiniTiers = ParseBingoMiniTiers(json, "nMTrs"),
            duplicationBarPointsEarned = json.Int("dBCPs"),
            duplicationBarPointsTotal = json.Int("dBTPs"),
            duplicationBarThreshold = json.Int("dbTd"),
            boostersInventory = ParseBoostersInventory(json),
        };
        if (json["dBBs"] is JsonArray bar)
            (draw.currentDuplicationBooster, draw.currentDuplicationBoosterQuantity, draw.nextDuplicationBooster) =
                ParseBar(bar);
        return draw;
    }

    public static BingoCollectionModel ParseBingoTierCollectionCommand(JsonObject json) =>
        new() { tierIndex = json.Int("tIdx"), goods = json.ParseGoodsFromJson("gLt") };

    public static BingoCollectionModel ParseBingoPlanCollectionCommand(JsonObject json) =>
        new() { collectionType = BingoCollectionModel.eCollectionType.plan, goods = json.ParseGoodsFromJson("gLt") };

    public static BingoUseBlockBreakerBoosterModel ParseUseBlockBreakerBoosterCommand(JsonObject json) =>
        new(json.Int("trIdx"), json.Int("teIdx"), json.Int("bae"));

    public static BingoUseMagnetBoosterModel ParseUseMagnetBoosterCommand(JsonObject json)
    {
        var tiles = json.Required("teIdxs").Numbers();
        return new(json.Int("trIdx"), tiles[0], tiles[1], json.Int("bae"));
    }

    public static BingoUseJokerBoosterModel ParseUseJokerBoosterCommand(JsonObject json) =>
        new(json.Int("teIdx"), ParseTierUpdate(json["tr"]!.AsObject(), json.Int("trIdx")), json.Int("bae"));

    private static BingoTierModel ParseTier(JsonObject json, int tierIndex)
    {
        var numbers = json.Required("tTs").Numbers();
        var tier = new BingoTierModel
        {
            state = json.Text("tSe"),
            currentBingos = json.Int("nCBs"),
            requiredBingos = json.Int("nRBs"),
            numberedTiles = [.. numbers],
            markedTiles = ParseBoolListToArray(json, "dTs", numbers.Count),
            blockedTiles = ParseBoolListToArray(json, "bTs", numbers.Count),
            starTiles = ParseBoolListToArray(json, "sTs", numbers.Count),
            magnetizedTiles = [.. Enumerable.Repeat(BingoTierModel.NO_MAGNET, numbers.Count)],
            bombedTiles = new BombedTile?[numbers.Count],
            cratedTiles = new QuillmarGoodsList?[numbers.Count],
            jackpot = json.ParseGoodsFromJson("gLt"),
        };
        foreach (var pair in json.Required("mTs").Select(pair => pair!.AsObject().Required("teIdxs").Numbers()))
            (tier.magnetizedTiles[pair[0]], tier.magnetizedTiles[pair[1]]) = (pair[1], pair[0]);
        foreach (var bomb in ParseBombs(json.Required("bmTs"), tierIndex))
            tier.bombedTiles[bomb.index] = bomb;
        foreach (var crate in json.Required("cTs"))
            tier.cratedTiles[crate!.AsObject().Int("tIdx")] = ParseCrate(crate.AsObject());
        return tier;
    }

    /// <summary>Reads the small bingo cards by their positions. An empty entry stands for a position without a card.</summary>
    private static Dictionary<int, BingoMiniTierModel> ParseBingoMiniTiers(JsonObject json, string key) =>
        json.Objects(key)
            .Index()
            .Where(entry => entry.Item.Count > 0)
            .ToDictionary(entry => entry.Index, entry => ParseMiniTier(entry.Item));

    private static BingoMiniTierModel ParseMiniTier(JsonObject json)
    {
        var numbers = json.Required("tTs").Numbers();
        var tier = new BingoMiniTierModel
        {
            numberedTiles = [.. numbers],
            markedTiles = ParseBoolListToArray(json, "dTs", numbers.Count),
            jackpot = json.ParseGoodsFromJson("gLt"),
        };
        if (tier.jackpot is { } jackpot)
            tier.boostersWon.Add(jackpot.ResolveBooster(), (int)jackpot.Goods[0].Quantity);
        return tier;
    }

    private static TierUpdateDataModel ParseTierUpdate(JsonObject json, int tierIndex)
    {
        var update = new TierUpdateDataModel
        {
            tierIndex = tierIndex,
            state = json.Text("tSe"),
            currentBingos = json.Int("nCBs"),
            daubedTiles = json.Array("dTs").Numbers(),
            meltedTiles = json.Array("ubTs").Numbers(),
            randomDaubedTiles = (json["rDTs"] as JsonArray ?? []).Numbers(),
            bombTiles = [.. ParseBombs(json["bmTs"] as JsonArray ?? [], tierIndex)],
            explodedBombs = [.. ParseBombs(json["tBTs"] as JsonArray ?? [], tierIndex)],
        };
        foreach (var crate in json.Objects("cTe"))
            update.crateTiles.Add(crate.Int("tIdx"), ParseCrate(crate));
        return update;
    }

    private static TierUpdateDataModel ParseMiniTierUpdate(JsonObject json, int tierIndex) =>
        new() { tierIndex = tierIndex, daubedTiles = (json["dTs"] as JsonArray ?? []).Numbers() };

    /// <summary>
    /// Reads the bombs of a card. A bomb that can't be read is left out, so that the rest of the card can still be played.
    /// </summary>
    private static IEnumerable<BombedTile> ParseBombs(JsonArray bombs, int tierIndex) =>
        bombs.Select(bomb => ParseBombedTile(bomb, tierIndex)).OfType<BombedTile>();

    private static BombedTile? ParseBombedTile(JsonNode? node, int tierIndex)
    {
        try
        {
            var json = node!.AsObject();
            return new((int)json.Long("tIdx"))
            {
                pattern = json.Required("bPTIdxs").Numbers(),
                endDate = DateUtils.UnixTimestamp() + json.Long("expTISs"),
                id = (int)json.Long("bCId"),
                tierIndex = tierIndex,
            };
        }
        catch (Exception error)
        {
            QuillmarLogger.Error($"bingo bomb parsing failed {error.Message}");
            return null;
        }
    }

    private static QuillmarGoodsList ParseCrate(JsonObject json) =>
        QuillmarGoodsJsonParser.ParseGoodsList(json.Required("gLt"));

    private static (string Current, int Quantity, string Next) ParseBar(JsonArray boosters)
    {
        var (current, quantity) = ParseBooster(boosters[0]);
        return (current, quantity, ParseBooster(boosters[1]).Key);
    }

    private static (string Key, int Quantity) ParseBooster(JsonNode? node)
    {
        var good = node!.AsObject();
        return (BingoGoodsExtension.ResolveBooster(good.Text("gTe"), good.Int("id")), good.Int("quy"));
    }

    private static Dictionary<string, int>? ParseBoostersInventory(JsonObject json) =>
        (json["iBs"] as JsonArray)?.Select(ParseBooster).ToDictionary(one => one.Key, one => one.Quantity);

    private static bool[] ParseBoolListToArray(JsonObject json, string key, int size)
    {
        var flags = new bool[size];
        foreach (var tile in json.Required(key).Numbers())
            flags[tile] = true;
        return flags;
    }
}
