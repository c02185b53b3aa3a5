/*
 * Turns the picker's messages into models by fixed positions, so each index has to match the
 * server's layout. The methods keep no state; the feature commands call them and pass the results
 * to the controller. Some absent parts become empty lists, whereas a box without content or an
 * unknown kind of prize raises a FormatException.
 */
namespace Kestrune.Client.Features.Picker;

/// <summary>Reads the picker's messages.</summary>
public static class PickerParser
{
    /// <summary>
    /// The two amounts are read as long and narrowed, so they have to fit an int.
    /// </summary>
    public static PickerPlanModel ParsePlanCommand(MMessage msg) =>
        new()
        {
            id = msg.GetInt(1),
            dates = BaseFeatureParser.ParseFeatureDates(msg, 2, 3, 4, 5),
            assetPaths = BaseFeatureParser.ParseAssetPaths(msg.GetComp(6)),
            pickersAmount = (int)msg.TryGetLong(7),
            pickerAmountToBeAwarded = (int)msg.TryGetLong(8),
        };

    /// <summary>
    /// Reads the player's whole progress in one go. Unlike in ParseOpenBoxCommand, the boxes are
    /// read here without testing whether they are present.
    /// </summary>
    public static PickerProgressModel ParseProgressCommand(MMessage msg) =>
        new()
        {
            planState = msg.GetString(1),
            tierState = msg.GetString(2),
            pickerItemThreshold = msg.GetInt(3),
            pickerItemCollected = msg.GetInt(4),
            pickersAmount = msg.GetInt(5),
            maxPickerMultiplier = msg.GetInt(6),
            pickerAmountToBeAwarded = msg.GetInt(7),
            sessionId = msg.GetString(8),
            boxesState = msg.GetComp(9).ToIntList(),
            tiersAmount = msg.GetInt(10),
            currentTier = msg.GetInt(11),
            miniJackpots = ParseMiniJackpots(msg, 12),
            tierJackpotGoods = msg.GetGoods(13),
            planJackpotGoods = msg.GetGoods(14),
            gemBalance = msg.GetLong(15),
        };

    /// <summary>
    /// No status precedes the value, hence index 0.
    /// </summary>
    public static int ParseNotifyAwardedPickersCommand(MMessage msg) => msg.GetInt(0);

    /// <summary>
    /// Without a full part at index 5 boxesState is empty, which tells the receiver nothing about
    /// the boxes. Index 6 is required, and its absence throws.
    /// </summary>
    public static PickerActionModel ParseOpenBoxCommand(MMessage msg) =>
        new(PickerActionType.OpenBox)
        {
            totalPickers = msg.GetInt(2),
            miniJackpots = ParseMiniJackpots(msg, 3),
            miniJackpotAwardedGoods = msg.GetGoods(4),
            boxesState = msg.IsFullComp(5) ? msg.GetComp(5).ToIntList() : [],
            awardedGoods = msg.IsFullComp(6)
                ? msg.GetGoods(6)
                : throw new FormatException("A box holds something, if only the mark of an empty one."),
        };

    /// <summary>
    /// Index 1 repeats the number that the request sent, 0 for a tier and 1 for the plan; it
    /// decides the action's type, while the goods are at index 3 in both cases.
    /// </summary>
    public static PickerActionModel ParseCollectCommand(MMessage msg) =>
        msg.GetInt(1) switch
        {
            0 => new(PickerActionType.CollectTier) { awardedGoods = msg.GetGoods(3) },
            1 => new(PickerActionType.CollectPlan) { awardedGoods = msg.GetGoods(3) },
            var other => throw new FormatException($"Something is wrong, expecting 0 or 1, not {other}"),
        };

    public static string ParseCloseLoungeCommand(MMessage msg) => msg.GetString(1);

    /// <summary>
    /// Parameters that aren't composite are skipped, so the list can be shorter than the part it
    /// comes from. An absent part gives an empty list.
    /// </summary>
    private static List<PickerMiniJackpot> ParseMiniJackpots(MMessage msg, int index) =>
        msg.IsFullComp(index)
            ?
            [
                .. msg.GetComp(index)
                    .Params.OfType<CompositeParam>()
                    .Select(comp => new PickerMiniJackpot
                    {
                        type = comp.GetInt(0),
                        currentItems = comp.GetInt(1),
                        totalItems = comp.GetInt(2),
                        goods = QuillmarGoodsParamsParser.ParseGoodsList(comp.GetComp(3)),
                    }),
            ]
            : [];
}
