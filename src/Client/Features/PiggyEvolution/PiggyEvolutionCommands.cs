/*
 * Turns the two piggy bank messages of the server into models and hands them to the controller at
 * `Bg.C.piggyEvolution`, which holds the state. A K1 message replaces the whole plan or reports an
 * error, while a K2 message carries only the figures of one finished game. Both are read by
 * position, and each message numbers its positions in its own way.
 */
namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>Reads the state of the player's piggy bank.</summary>
public class GetPiggyEvolutionDataCommand : CommandBase
{
    /// <summary>
    /// These positions have to match the order of the values in the message. TestPiggyComms lists
    /// its K1 answer in the same order, so an index that moves here has to move there too.
    /// </summary>
    public const int STATUS = 0;
    public const int PLAN_ID = 1;
    public const int MAX_TIER_ORDER_ID = 2;
    public const int TIER_ORDER_ID = 3;
    public const int BALANCE = 4;
    public const int END_DATE = 5;
    public const int INITIAL_COINS = 6;
    public const int CAP = 7;
    public const int COST = 8;
    public const int PACKAGE_ID = 9;
    public const int COINS_MULTIPLIER = 10;
    public const int COINS_MULTIPLIER_START_DATE = 11;
    public const int COINS_MULTIPLIER_END_DATE = 12;
    public const int ACCUMULATION_MULTIPLIER = 13;
    public const int ACCUMULATION_MULTIPLIER_START_DATE = 14;
    public const int ACCUMULATION_MULTIPLIER_END_DATE = 15;
    public const int CAP_REMINDER = 16;
    public const int PACKAGE_METADATA = 17;
    public const int INTERVALS_ITEMS = 18;
    public const int COINS_MULTIPLIER_BOOST = 19;
    public const int ASSETS = 20;

    private const int NoPlan = 1;
    private const int ServerError = 2;
    /// <summary>
    /// Both offsets apply to the same END_DATE, in seconds: 10000 gives an endDate of 9880 and a
    /// serverEndDate of 10010.
    /// </summary>
    private const int Before = 120;
    private const int After = 10;

    public override string Code => "K1";

    public override void Execute(MMessage message)
    {
        var piggy = Bg.C.piggyEvolution;
        var status = message.GetInt(STATUS);
        if (status == 0)
        {
            piggy.OnPlanMessageReceived(Read(message));
            return;
        }
        // Only these two statuses discard the plan, which leaves piggyId at 0 and hasPiggy false.
        // Any other non-zero status reports the error but keeps the present plan.
        if (status is NoPlan or ServerError)
            piggy.ResetPiggyModel();
        piggy.OnErrorMessage(Code);
    }

    /// <summary>
    /// Leaves deltaBalance and isNewIntervalReached unset, since the controller copies them over
    /// from the previous model. ReadInterval gives null for an incomplete range and OfType drops
    /// it, so goodsIntervals holds no nulls. Without a group in ASSETS, bundlePath is null and the
    /// controller has no asset path to load.
    /// </summary>
    private static PiggyEvolutionModel Read(MMessage message) =>
        new()
        {
            piggyId = message.GetInt(PLAN_ID),
            maxTierOrderId = message.GetInt(MAX_TIER_ORDER_ID),
            tierOrderId = message.GetInt(TIER_ORDER_ID),
            balance = message.GetLong(BALANCE),
            endDate = message.GetLong(END_DATE) - Before,
            serverEndDate = message.GetLong(END_DATE) + After,
            initialBalance = message.GetLong(INITIAL_COINS),
            cap = message.GetLong(CAP),
            cost = message.GetFloat(COST),
            packageId = message.GetString(PACKAGE_ID),
            multiplier = message.GetFloat(COINS_MULTIPLIER),
            multiplierStartDate = message.GetLong(COINS_MULTIPLIER_START_DATE),
            multiplierEndDate = message.GetLong(COINS_MULTIPLIER_END_DATE),
            accumulationMultiplier = message.GetFloat(ACCUMULATION_MULTIPLIER),
            accumulationMultiplierStartDate = message.GetLong(ACCUMULATION_MULTIPLIER_START_DATE),
            accumulationmultiplierEndDate = message.GetLong(ACCUMULATION_MULTIPLIER_END_DATE),
            capReminder = [.. Groups(message.GetComp(CAP_REMINDER)).Select(pair => pair.ToFloatList())],
            packageMetadata = message.GetString(PACKAGE_METADATA),
            goodsIntervals =
            [
                .. Groups(message.GetComp(INTERVALS_ITEMS))
                    .Select(ReadInterval)
                    .OfType<PiggyEvolutionModel.PiggyGoodsInterval>(),
            ],
            multiplierBoostOfGoods = QuillmarGoodsParamsParser.ParseGoodsList(message.GetComp(COINS_MULTIPLIER_BOOST)),
            bundlePath = Groups(message.GetComp(ASSETS)).FirstOrDefault()?.ToStringList(),
        };

    /// <returns>Null when the range brings no goods.</returns>
    private static PiggyEvolutionModel.PiggyGoodsInterval? ReadInterval(CompositeParam interval) =>
        interval.IsFullComp(2)
            ? new(interval.GetInt(0), interval.GetInt(1), QuillmarGoodsParamsParser.ParseGoodsList(interval.GetComp(2)))
            : null;

    /// <summary>
    /// Entries that aren't groups themselves are skipped without an error.
    /// </summary>
    private static IEnumerable<CompositeParam> Groups(CompositeParam group) => group.Params.OfType<CompositeParam>();
}

/// <summary>Reads what the game that has just ended has added to the piggy bank.</summary>
public class PiggyEvolutionEndGameCommand : CommandBase
{
    /// <summary>
    /// The plan's id is at 0 here but at 1 in K1, because this message has no status in front.
    /// </summary>
    public const int PLAN_ID = 0;
    public const int COINS_BALANCE = 5;
    public const int GAME_ID = 7;
    public const int COINS_BALANCE_DELTA = 8;

    public override string Code => "K2";

    /// <summary>
    /// The balance already includes the delta: 150 with a delta of 50 means that 100 coins were
    /// there before. The controller therefore overwrites its balance instead of adding to it.
    /// </summary>
    public override void Execute(MMessage message) =>
        Bg.C.piggyEvolution.OnEndGameMessageReceived(
            new(
                message.GetInt(PLAN_ID),
                message.GetLong(GAME_ID),
                message.GetLong(COINS_BALANCE),
                message.GetLong(COINS_BALANCE_DELTA)
            )
        );
}
