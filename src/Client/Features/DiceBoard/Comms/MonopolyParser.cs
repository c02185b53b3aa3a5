/*
 * Turns the numbered parameters of the dice board's server messages into models.
 * MonopolySocketComms registers these methods for its message codes and hands their results to the
 * controller. Where a message has a status, the fields read here start at index 1; the roll award
 * has none and starts at 0. Goods go through ParseGoods and ParseLists, which give null when the
 * message holds none, so users of the models must expect null.
 */
namespace Kestrune.Client.Features.DiceBoard;

/// <summary>Reads the dice board's messages.</summary>
public static class MonopolyParser
{
    /// <summary>
    /// Passed as the position of the two dates that a plan message doesn't carry; -1 can't be a
    /// real index.
    /// </summary>
    private const int NoDate = -1;

    /// <summary>
    /// goLegend stays null when the message describes no chests; the controller's Open then hands
    /// the gumball machine an empty list.
    /// </summary>
    public static MonopolyPlanModel ParsePlanCommand(MMessage msg) =>
        new()
        {
            id = msg.GetInt(1),
            dates = BaseFeatureParser.ParseFeatureDates(msg, 2, 3, NoDate, NoDate),
            diceBalance = msg.GetInt(4),
            assetPaths = BaseFeatureParser.ParseAssetPaths(msg.GetComp(5)),
            goLegend = msg.ContainsFullComp(6) ? [.. ParseLegend(msg.GetComp(6))] : null,
            diceAmountToBeAwarded = msg.TryGetInt(7),
        };

    public static AwardDataModel ParseAwardItemsCommand(MMessage msg)
    {
        var award = BaseFeatureParser.ParseAward(msg);
        // Parameter 9 comes either as a composite with points or as a plain string. The second
        // branch rules out composites, so an empty one is skipped instead of being read as a
        // string, and the count check covers messages that end earlier.
        if (msg.ContainsFullComp(9))
            BaseFeatureParser.ReadPoints(award, msg.GetComp(9));
        else if (msg.Count > 9 && !msg.ContainsComp(9))
            award.goodPositionRawString = msg.GetString(9);
        return award;
    }

    public static MonopolyProgressModel ParseProgressCommand(MMessage msg) =>
        new()
        {
            planState = msg.GetString(1),
            tierState = msg.GetString(2),
            outOfPrisonRequiredRoll = msg.GetInt(3),
            diceAmount = msg.GetInt(4),
            playerCurrentTile = msg.GetInt(5),
            currentTier = msg.GetInt(6),
            planPrizes = ParseGoods(msg, 7),
            tierPrizes = ParseGoods(msg, 8),
            bossMaxHealth = msg.GetInt(9),
            bossAccumulatedDamage = msg.GetInt(10),
            prisonEndDate = msg.GetLong(11),
            outOfPrisonPrice = msg.GetInt(12),
            doublePrizeEndDate = msg.GetLong(13),
            tiersAmount = msg.GetInt(14),
            goThreshold = msg.GetInt(15),
            goBalance = msg.GetInt(16),
            spinGoods = ParseLists(msg, 17),
            gemBalance = msg.GetInt(18),
            tiles = ParseLists(msg, 19),
            diceAmountToBeAwarded = msg.GetInt(20),
        };

    /// <summary>
    /// The two tiles differ when the first one sends the token on: with 12 and 5, the token walks
    /// to 12 and is then taken to 5.
    /// </summary>
    public static MonopolyRollDiceModel ParseMonopolyRollDiceCommand(MMessage msg) =>
        new()
        {
            dice1 = msg.GetInt(1),
            coinsBalance = msg.GetLong(2),
            diceBalance = msg.GetInt(3),
            goods = ParseGoods(msg, 4),
            bossAccumulatedDamage = msg.GetInt(5),
            newPlayerTile = msg.GetInt(6),
            nextNewPlayerTile = msg.TryGetInt(7),
            prisonEndDate = msg.TryGetLong(8),
            outOfPrisonPrice = msg.TryGetInt(9),
            doublePrizeEndDate = msg.TryGetLong(10),
            goBalance = msg.GetInt(11),
            spinIndex = msg.GetInt(12),
        };

    public static MonopolyCollectionModel ParseMonopolyCollectionCommand(MMessage msg)
    {
        var action = msg.GetInt(1);
        // A cast accepts any number, so it is checked here. UpdateCollectionData treats whatever
        // isn't a plan as a tier, and an unknown number would otherwise play the prize of a tier.
        if (!Enum.IsDefined((MonopolyCollectionModel.eCollectionType)action))
            throw new FormatException("invalid number in action id");
        return new()
        {
            collectionType = (MonopolyCollectionModel.eCollectionType)action,
            coinsBalance = msg.TryGetLong(2),
            goods = ParseGoods(msg, 3),
        };
    }

    public static MonopolyGoCollectModel ParseMonopolyGoCollectCommand(MMessage msg) =>
        new()
        {
            chestRarity = msg.GetInt(1),
            awarededGoods = ParseGoods(msg, 2),
            goBalance = msg.GetInt(3),
        };

    public static MonopolyPrisonPayGemModel ParseMonopolyPayPrisonGemsCommand(MMessage msg) => new(msg.GetInt(1));

    public static MonopolyFtueModel ParseMonopolyFtueCommand(MMessage msg) => new(msg.TryGetInt(1));

    /// <summary>
    /// The count is at index 0 because this message is registered without a status.
    /// </summary>
    public static MonopolyAwardedRollModel ParseAwardedMonopolyRollCommand(MMessage msg) => new(msg.GetInt(0));

    /// <summary>Reads what the chests can hold. A chest without goods is left out.</summary>
    private static IEnumerable<ChestGoods> ParseLegend(CompositeParam legend) =>
        from chest in legend.Params.OfType<CompositeParam>()
        where chest.ContainsFullComp(1)
        select new ChestGoods(chest.GetInt(0), QuillmarGoodsParamsParser.ParseGoodsList(chest.GetComp(1)));

    private static QuillmarGoodsList? ParseGoods(MMessage msg, int index) =>
        msg.ContainsFullComp(index) ? QuillmarGoodsParamsParser.ParseGoodsList(msg.GetComp(index)) : null;

    private static List<QuillmarGoodsList>? ParseLists(MMessage msg, int index) =>
        msg.ContainsFullComp(index) ? QuillmarGoodsParamsParser.ParseMultipleGoodsLists(msg.GetComp(index)) : null;
}
