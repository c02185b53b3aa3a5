/*
 * Turns the messages of the milestone road into models by reading fields at fixed positions,
 * counted from 1. MilestoneSocketComms registers these methods and passes their results to the
 * controller. They keep no state and check no values; a list that fails IsFullComp becomes an
 * empty one, which the controller can count without a null check.
 */
namespace Kestrune.Client.Features.Milestone;

/// <summary>Reads the messages of the milestone road.</summary>
public static class MilestoneParser
{
    public static MilestonePlanModel ParseGetMilestonePlanCommand(MMessage msg)
    {
        // The remaining time and the end date both come from this one value, so they can't
        // disagree.
        var left = msg.GetLong(3);
        return new()
        {
            planId = msg.GetInt(1),
            planState = msg.GetString(2),
            remainingPlanTime = left,
            endDate = DateUtils.EndIn(left),
            hasCompletedStage = msg.GetInt(4) == 1,
            currentTier = msg.GetInt(5),
            assetPaths = ParseAssetPathsList(msg, 6),
        };
    }

    /// <summary>
    /// The controller looks up stage n at index n - 1 in both stageStates and stagesJackpots. A
    /// stage without a prize must therefore keep its place: with prizes for stages 1 and 3 only,
    /// stage 3 is still found at index 2.
    /// </summary>
    public static MilestoneProgressModel ParseGetMilestonePlanProgressCommand(MMessage msg) =>
        new()
        {
            planState = msg.GetString(1),
            tierState = msg.GetString(2),
            stageStates = msg.IsFullComp(3) ? msg.GetComp(3).ToStringList() : [],
            questType = msg.GetString(4),
            stageOrderId = msg.GetInt(5),
            milestoneCurrencyBalance = msg.GetLong(6),
            currentStageItemsThreshold = msg.GetInt(7),
            planGoods = msg.TryGetGoods(8),
            tierGoods = msg.TryGetGoods(9),
            stagesJackpots = ParseStagesJackpots(msg, 10),
            openTables = msg.IsFullComp(11) ? msg.GetComp(11).ToIntList() : [],
        };

    /// <summary>
    /// For a stage number of 0, the controller takes the present stage; without goods, it pays
    /// those promised in the progress.
    /// </summary>
    public static MilestoneCollectionModel ParseCollectStageJackpotCommand(MMessage msg) =>
        new()
        {
            planState = msg.GetString(1),
            tierState = msg.GetString(2),
            stageOrderId = msg.GetInt(3),
            awardedGoods = msg.TryGetGoods(4),
        };

    /// <summary>Reads the answer when the prize of a tier or of the plan was collected.</summary>
    public static MilestoneCollectionModel ParseCollectJackpotCommand(MMessage msg) =>
        new() { planState = msg.GetString(1), awardedGoods = msg.TryGetGoods(2) };

    /// <summary>
    /// The last field is optional: with a Count of 9, positions end at 8, so hasCompletedStage is
    /// false and position 9 isn't read.
    /// </summary>
    public static MilestoneAwardDataModel ParseGameNotificationCommand(MMessage msg) =>
        new()
        {
            gameId = msg.GetString(1),
            eventAwardedItems = msg.GetInt(2),
            inGameItemsBalance = msg.GetLong(3),
            inGameItemsThreshold = msg.GetInt(4),
            wheelConfiguration = msg.IsFullComp(5) ? msg.GetComp(5).ToIntList() : [],
            selectedWheelIndex = msg.GetInt(6),
            inGameFactor = msg.GetFloat(7),
            showWheelOnOpponentTurn = msg.GetInt(8),
            hasCompletedStage = msg.Count > 9 && msg.GetInt(9) == 1,
        };

    /// <summary>
    /// Empty tiers are dropped and later ones move up: if the second of three is empty, the third
    /// lands at index 1 and tierCount is 2.
    /// </summary>
    private static List<AssetsPaths> ParseAssetPathsList(MMessage msg, int index) =>
        msg.IsFullComp(index)
            ?
            [
                .. msg.GetComp(index)
                    .Params.OfType<CompositeParam>()
                    .Where(tier => !tier.IsEmptyComp())
                    .Select(tier => BaseFeatureParser.ParseAssetPaths(tier)!),
            ]
            : [];

    /// <summary>Reads the prizes of the stages. A stage without a prize gets an empty list.</summary>
    private static List<QuillmarGoodsList> ParseStagesJackpots(MMessage msg, int index) =>
        msg.IsFullComp(index)
            ?
            [
                .. msg.GetComp(index)
                    .Params.Select(stage =>
                        stage is CompositeParam goods ? QuillmarGoodsParamsParser.ParseGoodsList(goods) : new()
                    ),
            ]
            : [];
}
