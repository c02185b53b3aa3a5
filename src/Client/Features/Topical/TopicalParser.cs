/*
 * Turns the topical event's messages into the models that BgTopicalController works with. Values
 * are read by position, so the indexes here must match what the sender writes. The lists of
 * checkpoints and chests go through Read, which gives an empty list for a missing component. The
 * controller relies on that: after a chest is opened or a prize collected, an empty list leaves
 * the known one in place.
 */
namespace Kestrune.Client.Features.Topical;

/// <summary>Reads the messages of the topical event.</summary>
public static class TopicalParser
{
    /// <summary>Reads the plan of the topical event; an empty one when none is running.</summary>
    public static TopicalPlanModel ParsePlan(MMessage msg)
    {
        if (!msg.IsFullComp(1))
            return new();
        var plan = msg.GetComp(1);
        return new()
        {
            id = plan.GetInt(0),
            dates = new(plan.GetLong(1), plan.GetLong(2), plan.GetLong(3), plan.GetLong(4)),
            assetPaths = BaseFeatureParser.ParseAssetPaths(msg.GetComp(2)),
            chestsAssets = Read(
                msg,
                3,
                chest => new ChestAssetData(chest.GetInt(0), chest.GetString(1), chest.GetString(2))
            ),
            chestsLegend = ParseLegend(msg, 4),
        };
    }

    public static TopicalProgressDataModel ParseProgress(MMessage msg) =>
        new()
        {
            itemBalance = msg.GetInt(1),
            stageThreshold = msg.GetInt(2),
            stageAssetId = msg.GetInt(3),
            checkpointBalance = msg.GetInt(4),
            checkPoints = ParseCheckPoints(msg, 5),
            tables = msg.IsFullComp(6) ? msg.GetComp(6).ToIntList() : [],
        };

    /// <summary>
    /// The arguments follow the order of the record's parameters; four of those are ints, so a
    /// swapped pair would still compile.
    /// </summary>
    public static TopicalStageRewardModel ParseStageReward(MMessage msg) =>
        new(
            msg.GetInt(1),
            msg.GetInt(2),
            msg.GetInt(3),
            msg.GetLong(4),
            msg.GetGoods(5),
            msg.GetInt(6),
            ParseCheckPoints(msg, 7),
            ParseLegend(msg, 8)
        );

    /// <summary>
    /// An answer without goods gives an empty goods list instead of reading a missing component.
    /// </summary>
    public static TopicalCollectCheckPointModel ParseCollected(MMessage msg) =>
        new(msg.GetLong(1), msg.IsFullComp(2) ? msg.GetGoods(2) : new(), ParseCheckPoints(msg, 3), msg.GetInt(4));

    /// <summary>
    /// Sorted because CollectCheckPoint takes an index into this list: prizes that arrive with the
    /// order ids 3, 1, 2 are kept as 1, 2, 3.
    /// </summary>
    private static List<CheckPointData> ParseCheckPoints(MMessage msg, int index) =>
        [
            .. Read(
                    msg,
                    index,
                    point => new CheckPointData(
                        point.GetInt(0),
                        point.GetInt(1),
                        QuillmarGoodsParamsParser.ParseGoodsList(point.GetComp(2)),
                        point.GetString(3)
                    )
                )
                .OrderBy(point => point.orderId),
        ];

    /// <summary>
    /// Keeps the order of the message, since the wheel is given the next chest's index in it,
    /// counted among the chests with a picture.
    /// </summary>
    private static List<ChestLegend> ParseLegend(MMessage msg, int index) =>
        Read(
            msg,
            index,
            chest => new ChestLegend(chest.GetInt(0), QuillmarGoodsParamsParser.ParseGoodsList(chest.GetComp(1)))
        );

    /// <summary>Reads a list, which may be missing or empty.</summary>
    private static List<T> Read<T>(MMessage msg, int index, Func<CompositeParam, T> read) =>
        msg.IsFullComp(index) ? [.. msg.GetComp(index).Params.OfType<CompositeParam>().Select(read)] : [];
}
