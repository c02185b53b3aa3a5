/*
 * Copies the server's answer about the piggy bank into the shared model Bg.M.piggy. Execute either
 * resets the model or has Read overwrite it, then raises onPiggyModelUpdate and lets the
 * controller work out the state. Listeners to that first signal therefore run before piggyState
 * has been worked out from the new values.
 */
namespace Kestrune.Client.Features.Piggy;

/// <summary>Reads the state of the player's piggy bank.</summary>
public class GetPiggyDataCommand : CommandBase
{
    /// <summary>
    /// These are positions in the message, so they must match the order in which the server writes
    /// its fields.
    /// </summary>
    public const int PIGGY_PLAN_IDX = 0;
    public const int PIGGY_BALANCE_IDX = 1;
    public const int PIGGY_END_DATE_IDX = 2;
    public const int PIGGY_INITIAL_BALANCE_IDX = 3;
    public const int PIGGY_CAP_IDX = 4;
    public const int PIGGY_COST_IDX = 5;
    public const int PIGGY_PACKAGE_ID_IDX = 6;
    public const int PIGGY_MULTIPLIER_IDX = 7;
    public const int PIGGY_MULTIPLIER_START_DATE_IDX = 8;
    public const int PIGGY_MULTIPLIER_END_DATE_IDX = 9;
    public const int PIGGY_CAP_REMINDER_IDX = 10;
    public const int PIGGY_PACKAGE_METADATA_IDX = 11;
    public const int PIGGY_GOODS_IDX = 12;

    public override string Code => "LU";

    public override void Execute(MMessage message)
    {
        // A plan id of 0 means that the player has no piggy bank, and the other fields are then
        // not read.
        if (message.GetInt(PIGGY_PLAN_IDX) == 0)
            Bg.C.piggy.ResetPiggyModel();
        else
            Read(message, Bg.M.piggy);
        Bg.M.piggy.onPiggyModelUpdate.SafeInvoke();
        Bg.C.piggy.UpdatePiggyState();
    }

    private static void Read(MMessage message, PiggyModel piggy)
    {
        // The goods are read first, so that nothing is changed when they are invalid.
        var goods = ParseGoodsInterval(message.GetComp(PIGGY_GOODS_IDX));
        piggy.piggyId = message.GetInt(PIGGY_PLAN_IDX);
        piggy.balance = message.GetDouble(PIGGY_BALANCE_IDX);
        piggy.endDate = message.GetLong(PIGGY_END_DATE_IDX);
        piggy.initialBalance = message.GetDouble(PIGGY_INITIAL_BALANCE_IDX);
        piggy.cap = message.GetDouble(PIGGY_CAP_IDX);
        piggy.cost = message.GetFloat(PIGGY_COST_IDX);
        piggy.packageId = message.GetString(PIGGY_PACKAGE_ID_IDX);
        piggy.multiplier = message.GetFloat(PIGGY_MULTIPLIER_IDX);
        piggy.multiplierStartDate = message.GetLong(PIGGY_MULTIPLIER_START_DATE_IDX);
        piggy.multiplierEndDate = message.GetLong(PIGGY_MULTIPLIER_END_DATE_IDX);
        // Each nested group becomes one list. CheckCapRemindersRanges only matches lists of
        // exactly two numbers, bounds excluded: 80 and 95 match a filling of 90, but not one of
        // 95.
        piggy.capReminder = [.. Groups(message.GetComp(PIGGY_CAP_REMINDER_IDX)).Select(pair => pair.ToFloatList())];
        piggy.packageMetadata = message.GetString(PIGGY_PACKAGE_METADATA_IDX);
        piggy.goodsIntervals = goods;
    }

    /// <summary>
    /// The list is built at once rather than lazily, so a parsing error is thrown here, before Read
    /// assigns anything.
    /// </summary>
    private static List<PiggyGoodsInterval> ParseGoodsInterval(CompositeParam group) =>
        [
            .. Groups(group)
                .Select(interval => new PiggyGoodsInterval
                {
                    minPercent = interval.GetFloat(0),
                    maxPercent = interval.GetFloat(1),
                    goodsLists = QuillmarGoodsParamsParser.ParseGoodsList(interval.GetComp(2)),
                }),
        ];

    /// <summary>
    /// Parameters that aren't groups themselves are skipped.
    /// </summary>
    private static IEnumerable<CompositeParam> Groups(CompositeParam group) => group.Params.OfType<CompositeParam>();
}
