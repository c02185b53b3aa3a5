/*
 * Turns the formula's server messages into models. Values are read by fixed position, so a changed
 * number here silently reads another field. The public methods share private readers for orbs,
 * miss progress and store offers, which keeps those groups in one format across messages. Groups
 * tested with ContainsFullComp may be absent and then give null or an empty list, while the others
 * are read without a test.
 */
using static Kestrune.Client.Features.Formula.FormulaOrbModel;

namespace Kestrune.Client.Features.Formula;

/// <summary>Reads the formula's messages.</summary>
public static class FormulaParser
{
    /// <summary>
    /// The end date is worked out from the seconds left at the moment of parsing. assetPaths is
    /// null when group 5 is missing or not full.
    /// </summary>
    public static FormulaPlanModel ParseGetFormulaPlanCommand(MMessage msg) =>
        new()
        {
            id = msg.GetInt(1),
            // The server says how many seconds the plan still runs.
            dates = new(0, DateUtils.EndIn(msg.GetLong(2)), 0, 0),
            mainCurrencyBalance = msg.GetLong(3),
            maxHistoryRecord = msg.GetInt(4),
            assetPaths = msg.ContainsFullComp(5) ? BaseFeatureParser.ParseAssetPaths(msg.GetComp(5)) : null,
            guessesAwardedPerFillBar = msg.GetInt(6),
        };

    /// <summary>
    /// Missing gift indexes or history give empty lists, so both can be walked without a null test.
    /// The history is a list of rows, each read in the same way as the current row.
    /// </summary>
    public static FormulaProgressModel ParseGetFormulaPlanProgressCommand(MMessage msg) =>
        new()
        {
            tierState = msg.GetString(1),
            currentTier = msg.GetInt(2),
            bankOrbs = ParseLeftoversBalls(msg.GetComp(3)),
            currentGuessRowState = ParseCurrentGuessRowState(msg.GetComp(4)),
            shopCurrencyBalance = msg.GetLong(5),
            mainCurrencyBalance = msg.GetLong(6),
            boosterMissProgress = ParseMissProgress(msg.GetComp(7)),
            giftIndexes = msg.ContainsFullComp(8) ? msg.GetComp(8).ToIntList() : [],
            storeGoods = ParseStoreGoodOffers(msg.GetComp(9)),
            tierJackpot = QuillmarGoodsParamsParser.ParseGoodsList(msg.GetComp(10)),
            tierHistory = msg.ContainsFullComp(11)
                ? [.. Groups(msg.GetComp(11)).Select(ParseCurrentGuessRowState)]
                : [],
        };

    /// <summary>
    /// The index in the guess row is at position 10, apart from the bank index at 1. Gifts and the
    /// last attempt are null when absent, unlike the empty lists of the progress message.
    /// </summary>
    public static FormulaGuessOrbModel ParseGuessBallCommand(MMessage msg) =>
        new()
        {
            bankOrbIndex = msg.GetInt(1),
            currentGuessOrbIndex = msg.GetInt(10),
            mainCurrencyBalance = msg.GetLong(2),
            currentGuessRowState = ParseCurrentGuessRowState(msg.GetComp(3)),
            bankOrbs = ParseLeftoversBalls(msg.GetComp(4)),
            boosterMissProgress = ParseMissProgress(msg.GetComp(5)),
            missesBoosterGood = msg.TryGetGoods(6),
            giftGoods = msg.ContainsFullComp(7) ? [.. Groups(msg.GetComp(7)).Select(ParseGiftGood)] : null,
            tierGoods = msg.TryGetGoods(8),
            lastFormulaAttempt = msg.ContainsFullComp(9) ? ParseCurrentGuessRowState(msg.GetComp(9)) : null,
        };

    /// <summary>
    /// The two indexes lie the other way round than in a guess: the row's is at position 1 and the
    /// bank's at 5.
    /// </summary>
    public static FormulaUndoGuessModel ParseUndoBallCommand(MMessage msg) =>
        new()
        {
            currentGuessOrbIndex = msg.GetInt(1),
            mainCurrencyBalance = msg.GetLong(2),
            guessRowState = ParseCurrentGuessRowState(msg.GetComp(3)),
            availableOrbs = ParseLeftoversBalls(msg.GetComp(4)),
            bankOrbIndex = msg.GetInt(5),
        };

    /// <summary>
    /// Carries both new balances and the whole list of offers, which has the same format as in the
    /// progress message.
    /// </summary>
    public static FormulaExchangeStorePrizeModel ParseExchangeStorePrizeCommand(MMessage msg) =>
        new()
        {
            shopCurrencyBalance = msg.GetLong(1),
            coinsBalance = msg.GetLong(2),
            storeGoods = ParseStoreGoodOffers(msg.GetComp(3)),
            goodsReward = QuillmarGoodsParamsParser.ParseGoodsList(msg.GetComp(4)),
        };

    public static AwardDataModel ParseFormulaAwardModel(MMessage msg)
    {
        var award = BaseFeatureParser.ParseAward(msg);
        // Position 10 needs a count of at least 11. A shorter message, such as one of 10, keeps
        // what ParseAward has set for both values.
        if (msg.Count > 10)
            (award.inGameEventOccuredBalance, award.inGameEventOccuredCap) = (msg.GetInt(9), msg.GetInt(10));
        return award;
    }

    /// <summary>
    /// Keeps the order of the message, so an orb's index in the list is its position in the group.
    /// </summary>
    private static List<FormulaOrbModel> ParseLeftoversBalls(CompositeParam bank) =>
        [.. Groups(bank).Select(ParseLeftOverBall)];

    private static FormulaOrbModel ParseLeftOverBall(CompositeParam orb)
    {
        // The cast accepts any number, even one without a name in the enum, so the result is
        // tested next.
        var state = (eBankOrbState)orb.GetInt(0);
        if (!Enum.IsDefined(state))
        {
            QuillmarLogger.Error(
                $"{nameof(ParseLeftOverBall)} no defined value:{orb.GetInt(0)} to enum:{typeof(eBankOrbState)}"
            );
            // An unknown state is logged and counts as available, so one odd orb doesn't stop the
            // rest of the message from being read.
            state = eBankOrbState.available;
        }
        return new() { state = state, colorId = orb.GetInt(1) };
    }

    /// <summary>
    /// Spreading into a list runs the lazy query at once, so a wrong entry fails during parsing and
    /// not later in the game.
    /// </summary>
    private static List<FormulaOrbModel> ParseCurrentGuessRowState(CompositeParam row) =>
        [.. Groups(row).Select(ParseOrbState)];

    /// <summary>
    /// The colour decides first: an empty colour id gives an empty orb whatever the flag says.
    /// Otherwise 0 means not confirmed and any other number confirmed. In a bank orb the same
    /// position holds the enum value itself.
    /// </summary>
    private static FormulaOrbModel ParseOrbState(CompositeParam orb)
    {
        var colorId = orb.GetInt(1);
        return new()
        {
            colorId = colorId,
            state =
                BaseFormulaController.IsOrbIdEmpty(colorId) ? eBankOrbState.empty
                : orb.GetInt(0) != 0 ? eBankOrbState.confirmed
                : eBankOrbState.notConfirmed,
        };
    }

    private static FormulaMissProgressModel ParseMissProgress(CompositeParam misses) =>
        new() { balance = misses.GetInt(0), cap = misses.GetInt(1) };

    /// <summary>
    /// Each offer is a group with the price first and then a nested list of goods.
    /// </summary>
    private static List<FormulaStoreGoodsModel> ParseStoreGoodOffers(CompositeParam store) =>
        [
            .. Groups(store)
                .Select(offer => new FormulaStoreGoodsModel
                {
                    price = offer.GetInt(0),
                    goods = QuillmarGoodsParamsParser.ParseGoodsList(offer.GetComp(1)),
                }),
        ];

    private static FormulaGiftGoodsModel ParseGiftGood(CompositeParam gift) =>
        new() { orbIndex = gift.GetInt(0), goods = QuillmarGoodsParamsParser.ParseGoodsList(gift.GetComp(1)) };

    /// <summary>Reads a list that may only contain groups. Anything else in it makes the message unreadable.</summary>
    private static IEnumerable<CompositeParam> Groups(CompositeParam list) =>
        Enumerable.Range(0, list.Params.Count).Select(index => list.GetComp(index));
}
