/*
 * Turns the service's JSON replies into the models that the board works with. MonopolyRestComms
 * passes these methods along with its requests, and their results go to the board's callbacks. No
 * state is kept between calls. Keys belong to one kind of reply: the dice balance is "dBl" in the
 * plan, "dBe" in the progress and "dBa" after a roll, so a key can't be carried over from one
 * method to another unchecked.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Embedding;

/// <summary>Reads the HTTP replies of the dice board's service.</summary>
public static class MonopolyRestParser
{
    /// <summary>
    /// Compared with "fSs" in the progress reply. With any other value, an introduction is built
    /// from "iMRs".
    /// </summary>
    private const int FtueIsDone = 1;

    /// <summary>
    /// Only the first two dates come from the reply; the other two are set to 0. The chests are the
    /// properties of one object, "chs", and are sorted by the ordering of ChestGoods. Without "chs"
    /// the legend is empty, not null.
    /// </summary>
    public static MonopolyPlanModel ParsePlanModel(JsonObject json) =>
        new()
        {
            id = json.Int("pId"),
            dates = new(json.Long("sDe", 0), json.Long("eDe", 0), 0, 0),
            assetPaths = json.Paths(),
            diceBalance = json.Int("dBl"),
            goLegend = json["chs"] is { } chests ? [.. chests.AsObject().Select(ParseChest).Order()] : [],
        };

    /// <returns>The player's progress and the introduction. The introduction is null once the player has seen it.</returns>
    public static (MonopolyProgressModel Progress, MonopolyFtueModel? Ftue) ParsePlanProgress(JsonObject json) =>
        (
            new()
            {
                planState = json.Text("pSs"),
                tierState = json.Text("tSe"),
                currentTier = json.Int("cTOd"),
                tiersAmount = json.Int("nTPJt"),
                diceAmount = json.Int("dBe"),
                diceAmountToBeAwarded = json.Int("nRAd"),
                playerCurrentTile = json.Int("pTLn"),
                tiles = [.. json.Objects("gBd").Select(ParseTile)],
                bossMaxHealth = json.Int("bHTd"),
                bossAccumulatedDamage = json.Int("bHBe"),
                tierPrizes = json.Goods("tJPs"),
                planPrizes = json.Goods("pJPs"),
                prisonEndDate = json.Long("pEDe", 0),
                outOfPrisonRequiredRoll = json.Int("oOPDe"),
                outOfPrisonPrice = json.Int("oOPPe"),
                doublePrizeEndDate = json.Long("bLDEe", 0),
                goThreshold = json.Int("gITd"),
                goBalance = json.Int("gIBe"),
                spinGoods = [.. json.Goods("sGs").Goods.Select(good => new QuillmarGoodsList(good))],
                gemBalance = json.Int("gBe"),
            },
            json.Int("fSs") == FtueIsDone ? null : new(json.Int("iMRs"))
        );

    public static TablePlanConfigModel ParseTablePlanConfig(JsonObject json)
    {
        // A null result becomes a model with an empty list, so that the plan's id can still be set
        // and the board receives a model.
        var tables = InGameConfigModelJsonConverter.ReadJson(json["iGCn"]) ?? new() { configs = [] };
        // The id stands beside "iGCn" in the reply, not inside it, so it is added afterwards.
        tables.planId = json.Int("pId");
        return tables;
    }

    /// <summary>
    /// Some values share a key with the progress reply, such as "bHBe", but others don't: the end
    /// of prison is "pEd" here and "pEDe" there.
    /// </summary>
    public static MonopolyRollDiceModel ParseDiceModel(JsonObject json) =>
        new()
        {
            dice1 = json.Int("dRe"),
            diceBalance = json.Int("dBa"),
            coinsBalance = json.Long("cBa", 0),
            goods = json.Goods("tPr"),
            bossAccumulatedDamage = json.Int("bHBe"),
            newPlayerTile = json.Int("tLn"),
            nextNewPlayerTile = json.Int("nTLn"),
            prisonEndDate = json.Long("pEd", 0),
            outOfPrisonPrice = json.Int("pRc"),
            doublePrizeEndDate = json.Long("dPEd", 0),
            goBalance = json.Int("gIb"),
            spinIndex = json.Int("fSSGIx"),
        };

    public static MonopolyCollectionModel ParseCollectionModel(JsonObject json) =>
        new()
        {
            collectionType = ParseCollectionType(json.Text("jTe")),
            coinsBalance = json.Long("cBe", 0),
            goods = json.Goods("gLt"),
        };

    public static MonopolyGoCollectModel ParseGOCollectionModel(JsonObject json) =>
        new()
        {
            chestRarity = json.Int("rty"),
            goBalance = json.Int("gIb"),
            awarededGoods = json.ParseGoodsFromJson("gJt"),
        };

    /// <summary>
    /// Reads what was collected. An unknown type counts as a tier's prize, so that the player sees what they were given.
    /// </summary>
    private static MonopolyCollectionModel.eCollectionType ParseCollectionType(string type)
    {
        // The comparison is case-sensitive, so "p" is logged as unknown and then returned as a
        // tier's prize, just as "T" is without the log entry.
        if (type is not ("P" or "T"))
            QuillmarLogger.Error("No acceptable collection type was given");
        return type == "P"
            ? MonopolyCollectionModel.eCollectionType.plan
            : MonopolyCollectionModel.eCollectionType.tier;
    }

    /// <summary>
    /// Only the property's value is used, not its name. A chest that is null or no object throws,
    /// which fails the whole plan.
    /// </summary>
    private static ChestGoods ParseChest(KeyValuePair<string, JsonNode?> chest)
    {
        var json = chest.Value!.AsObject();
        return new(json.Int("rarity"), json.Goods("potentialGoods"));
    }

    private static QuillmarGoodsList ParseTile(JsonObject entry)
    {
        // ParseGoods fills a list that it is given, so the list is created first. An entry without
        // "monopolyTile" throws instead of being skipped, so a board is never built with a tile
        // silently left out.
        var goods = new QuillmarGoodsList();
        QuillmarGoodsJsonParser.ParseGoods(entry["monopolyTile"]!.AsObject(), goods);
        return goods;
    }
}
