/*
 * Turns the numbered fields of incoming messages into the models that the controller works with.
 * Each public method reads one kind of message by fixed positions, so a number here may change
 * only together with the message's layout. Both kinds of roll share RollResultsParser, and the
 * regular one then passes the finished list to ParseSpins, which adds the wheel stops. No state is
 * kept between calls.
 */
namespace Kestrune.Client.Features.Snakes;

/// <summary>Reads the messages of snakes and ladders.</summary>
public static class SnLParser
{
    public static SnLPlanModel ParsePlanCommand(MMessage msg)
    {
        var now = DateUtils.UnixTimestamp();
        // Flags arrive as integers, and anything but 0 counts as true.
        var isFtueFinished = msg.GetInt(5) != 0;
        // Reaches the model only while the introduction is unfinished: 5 dice with a finished flag
        // of 1 become 0.
        var ftueAwardedDice = msg.GetInt(6);
        return new()
        {
            id = msg.GetInt(1),
            // The message has the seconds that are left, and no dates.
            dates = new(now, DateUtils.EndIn(msg.GetLong(2)), 0, 0),
            regularDiceBalance = msg.GetInt(3),
            isExclusiveStageActive = msg.GetInt(4) != 0,
            isFtueFinished = isFtueFinished,
            ftueAwardedDice = isFtueFinished ? 0 : ftueAwardedDice,
            rollsAmountToBeAwarded = msg.GetInt(7),
            assetPaths = BaseFeatureParser.ParseAssetPaths(msg.GetComp(8)),
        };
    }

    public static AwardDataModel ParseAwardItemsCommand(MMessage msg)
    {
        var award = BaseFeatureParser.ParseAward(msg);
        award.currentTurnLightningBalance = msg.GetInt(10);
        // The points are optional, and are written into the award that already exists, so this
        // step has to follow ParseAward.
        if (msg.IsFullComp(9))
            BaseFeatureParser.ReadPoints(award, msg.GetComp(9));
        return award;
    }

    public static SnLPlanProgressModel ParseProgressCommand(MMessage msg) =>
        new()
        {
            planState = msg.GetString(1),
            tierState = msg.GetString(2),
            regularDiceBalance = msg.GetInt(3),
            playerCurrentTile = msg.GetInt(4),
            currentTier = msg.GetInt(5),
            planPrizes = msg.TryGetGoods(6),
            tierPrizes = msg.TryGetGoods(7),
            doublePrizeDuration = msg.GetLong(8),
            numberOfTiersToNextJackpot = msg.GetInt(9),
            diceManiaThreshold = msg.GetInt(10),
            diceManaBalance = msg.GetInt(11),
            spinGoods = ParseLists(msg, 12),
            gemBalance = msg.GetInt(13),
            boardTiles = ParseLists(msg, 14),
            isExclusiveStageActive = msg.GetInt(15) != 0,
        };

    /// <summary>
    /// The number of results has a meaning later: the controller treats more than one as a dice
    /// mania, which costs no roll.
    /// </summary>
    public static SnlRollDiceModel ParseSnLRollDiceCommand(MMessage msg)
    {
        var roll = new SnlRollDiceModel
        {
            rollResults = RollResultsParser(msg.GetComp(1)),
            coinsBalance = msg.GetLong(2),
            diceBalance = msg.GetInt(3),
            doublePrizeDuration = msg.GetLong(4),
            diceManiaBalance = msg.GetInt(5),
        };
        // Writes into the results by their position, so the list must be complete first.
        ParseSpins(msg.GetComp(6), roll.rollResults);
        return roll;
    }

    /// <summary>
    /// This model can stand in for a regular roll's, which lets the controller show both kinds of
    /// turn by the same path. The message has no double prize or dice mania fields, so those aren't
    /// set here.
    /// </summary>
    public static SnLExclusiveRollDiceModel ParseSnLRollExclusiveDiceCommand(MMessage msg) =>
        new()
        {
            rollResults = RollResultsParser(msg.GetComp(1)),
            coinsBalance = msg.GetLong(2),
            gemBalance = msg.GetInt(3),
            nextExclusiveSpinGemCost = msg.GetInt(4),
        };

    public static SnLExclusiveStageModel ParseSnLExclusiveStageDataCommand(MMessage msg) =>
        new()
        {
            tierPrizes = msg.TryGetGoods(1),
            boardTiles = ParseLists(msg, 2),
            tierState = msg.GetString(3),
            playerCurrentTile = msg.GetInt(4),
            gemBalance = msg.GetInt(5),
            nextExclusiveSpinGemCost = msg.GetInt(6),
            tier = msg.GetInt(7),
        };

    public static SnLCollectionModel ParseCollectPrizeCommand(MMessage msg)
    {
        // A cast accepts any integer, so the check below is what stops an unknown type, before a
        // model is built.
        var type = (SnLCollectionModel.eCollectionType)msg.GetInt(1);
        if (!Enum.IsDefined(type))
            throw new FormatException("invalid number in action id");
        return new()
        {
            collectionType = type,
            coinsBalance = msg.GetLong(2),
            goods = msg.TryGetGoods(3),
        };
    }

    /// <summary>
    /// Keeps the order of the dice, which is the order in which the controller moves the token. A
    /// die without locations gets an empty list, not null, because the controller reads the list's
    /// Count to see whether to stop moving. The controller tests awardedGoods for null itself.
    /// </summary>
    private static List<RollResultModel> RollResultsParser(CompositeParam results) =>
        [
            .. results
                .Params.OfType<CompositeParam>()
                .Where(result => !result.IsEmpty())
                .Select(result => new RollResultModel
                {
                    diceValue = result.GetInt(0),
                    throwDiceLocations = result.IsFullComp(1) ? result.GetComp(1).ToIntList() : [],
                    awardedGoods = result.TryGetGoods(2),
                }),
        ];

    /// <summary>Reads which dice have led to a wheel, and the wedge at which each wheel stops.</summary>
    private static void ParseSpins(CompositeParam spins, List<RollResultModel> results)
    {
        // Each entry pairs a zero-based position in the results with a wedge: (2, 5) sets
        // spinIndex to 5 on the third result. A position outside the list throws.
        foreach (var spin in spins.Params.OfType<CompositeParam>().Where(spin => !spin.IsEmpty()))
            results[spin.GetInt(0)].spinIndex = spin.GetInt(1);
    }

    /// <summary>
    /// A field that isn't filled gives an empty list, so callers can go through the result without
    /// a null check.
    /// </summary>
    private static List<QuillmarGoodsList> ParseLists(MMessage msg, int index) =>
        msg.IsFullComp(index) ? QuillmarGoodsParamsParser.ParseMultipleGoodsLists(msg.GetComp(index)) : [];
}
