/*
 * Turns the server's messages into models. Values are found by position alone, so each index here
 * must agree with the order in which the server writes them. The methods that take an MMessage
 * read a whole command and pass its nested lists to those that take a CompositeParam, which read a
 * tab, a day, a task, a step or an offer. The four replies to a collected prize share WithTasks
 * for their lists of tasks. Nothing is kept between calls.
 */
namespace Kestrune.Client.Features.Achievements;

/// <summary>Reads the messages of the achievements.</summary>
public static class AchievementsParser
{
    /// <summary>
    /// Reads from index 1, whereas ParseProgressCommand starts at 0.
    /// </summary>
    public static AchievementsPlanModel ParsePlanCommand(MMessage message) =>
        new()
        {
            numOfDays = message.GetInt(1),
            planDuration = message.GetLong(2),
            assetPaths = BaseFeatureParser.ParseAssetPaths(message.GetComp(3)),
            planType = message.GetString(4),
            uncollectedTaskCount = message.GetInt(5),
            dailyDuration = message.GetLong(6),
        };

    public static AchievementsTablePlanConfigModel ParseAchievementsTablePlanConfigModel(MMessage message)
    {
        var tables = new AchievementsTablePlanConfigModel();
        // Empty entries are skipped, so a message without tables gives a model with nothing in it
        // rather than null.
        foreach (var entry in Groups(message.GetComp(1)))
            tables.Add(ParseAchievementsTableConfigModel(entry));
        return tables;
    }

    /// <summary>
    /// Positions 3 and 4 are not read, so the indexes jump from 2 to 5. Only the number 1 makes a
    /// table special; empty names of variants are dropped.
    /// </summary>
    public static AchievementsTableConfigModel ParseAchievementsTableConfigModel(CompositeParam entry) =>
        new()
        {
            minBet = entry.GetLong(0),
            maxBet = entry.GetLong(1),
            tableList = entry.GetComp(2).ToIntList(),
            isSpecial = entry.GetInt(5) == 1,
            gameVariants = Texts(entry.GetComp(6)),
            gameSubVariants = Texts(entry.GetComp(7)),
            taskGpsShift = entry.GetInt(8),
        };

    public static AchievementsPlanProgressModel ParseProgressCommand(MMessage message) =>
        new()
        {
            status = message.GetInt(0),
            multiDaysTasksTabModel = ParseMultiDaysTabModel(message.GetComp(1)),
            dailyTasksTabModel = ParseDailyTabModel(message.GetComp(2)),
        };

    /// <summary>
    /// The rewards and the offers are null when their lists are empty, but the days are then an
    /// empty list, so readers must treat them differently.
    /// </summary>
    public static AchievementsMultiDaysTasksTabModel ParseMultiDaysTabModel(CompositeParam tab) =>
        new()
        {
            itemsBalance = tab.GetLong(0),
            progressBarRewards = ParseProgressBarRewardModels(tab.GetComp(1)),
            storeOffers = ParseStoreOfferModels(tab.GetComp(2)),
            days = ParseMultiDaysModels(tab.GetComp(3)),
        };

    /// <summary>
    /// The duration may be missing at the end of the list and is then 0. The day is null when the
    /// tab has no tasks.
    /// </summary>
    public static AchievementsDailyTasksTabModel ParseDailyTabModel(CompositeParam tab) =>
        new()
        {
            itemsBalance = tab.GetLong(0),
            dailyTabProgressBarRewards = ParseProgressBarRewardModels(tab.GetComp(1)),
            dayModel = ParseFirstDay(tab.GetComp(2)),
            dailyDuration = tab.TryGetLong(3, missing: 0),
        };

    /// <summary>
    /// The values stand at 1 and 2, so the tasks for several days are at 3 and today's at 4.
    /// </summary>
    public static AchievementsCollectDailyTaskModel ParseDailyTaskCommand(MMessage message) =>
        WithTasks(
            message,
            3,
            new AchievementsCollectDailyTaskModel { taskId = message.GetInt(1), itemsBalance = message.GetLong(2) }
        );

    public static AchievementsCollectDailyProgressBarGoodsModel ParseCollectDailyProgressBarGoodsCommand(
        MMessage message
    ) =>
        WithTasks(
            message,
            3,
            new AchievementsCollectDailyProgressBarGoodsModel
            {
                progressBarIndex = message.GetInt(1),
                awardedGoods = message.GetGoods(2),
            }
        );

    /// <summary>
    /// This reply has one value more than the others, the day, so its tasks start at 4 and today's
    /// are at 5.
    /// </summary>
    public static AchievementsCollectMultiDaysTaskModel ParseCollectMultiDaysTaskCommand(MMessage message) =>
        WithTasks(
            message,
            4,
            new AchievementsCollectMultiDaysTaskModel
            {
                dayIndex = message.GetInt(1),
                taskId = message.GetInt(2),
                itemsBalance = message.GetLong(3),
            }
        );

    public static AchievementsCollectMultiDaysProgressBarGoodsModel ParseCollectMultiDaysProgressBarGoodsCommand(
        MMessage message
    ) =>
        WithTasks(
            message,
            3,
            new AchievementsCollectMultiDaysProgressBarGoodsModel
            {
                progressBarIndex = message.GetInt(1),
                awardedGoods = message.GetGoods(2),
            }
        );

    /// <summary>
    /// Brings no tasks, only the new balance and the one offer that was redeemed, in the same form
    /// as an offer in the store's list.
    /// </summary>
    public static AchievementsRedeemStoreItemModel ParseRedeemAchievementsStoreItemCommand(MMessage message) =>
        new()
        {
            offerIndex = message.GetInt(1),
            multiDaysItemBalance = message.GetLong(2),
            storeOffer = ParseStoreOffer(message.GetComp(3)),
        };

    /// <summary>
    /// The ids are required, while the two counts are read in a way that allows for their absence.
    /// </summary>
    public static AchievementsTaskCompletedModel ParseAchievementsTaskCompletedCommand(MMessage message) =>
        new()
        {
            completedTasksIds = message.GetComp(1).ToIntList(),
            completedMultiTasksCount = message.TryGetInt(2),
            completedDailyTasksCount = message.TryGetInt(3),
        };

    /// <summary>Reads the days of the plan with their tasks, and skips empty days.</summary>
    public static List<AchievementsDayModel> ParseMultiDaysModels(CompositeParam days) =>
        [.. Groups(days.GetComp(0)).Select(ParseDayModel)];

    /// <summary>
    /// Empty tasks are skipped, so a day may end up with an empty list of tasks, but never with
    /// null.
    /// </summary>
    public static AchievementsDayModel ParseDayModel(CompositeParam day) =>
        new() { dayIndex = day.GetInt(0), dailyTasks = [.. Groups(day.GetComp(1)).Select(ParseTask)] };

    /// <summary>
    /// The action is optional: a task without position 6 gets NO_ACTION. The counter is read as a
    /// float although both thresholds are whole numbers.
    /// </summary>
    public static AchievementsTaskModel ParseTask(CompositeParam task) =>
        new()
        {
            id = task.GetInt(0),
            state = task.GetString(1),
            counter = task.GetFloat(2),
            threshold = task.GetInt(3),
            secondThreshold = task.GetInt(4),
            taskGoods = QuillmarGoodsParamsParser.ParseGoodsList(task.GetComp(5)),
            actionId = task.TryGetInt(6, missing: AchievementsTaskModel.NO_ACTION),
        };

    /// <summary>Reads the steps of a progress bar; null when there are none.</summary>
    public static List<AchievementsProgressBarRewardModel>? ParseProgressBarRewardModels(CompositeParam steps) =>
        steps.IsEmptyComp() ? null : [.. steps.Select(ParseProgressBarReward)];

    public static AchievementsProgressBarRewardModel ParseProgressBarReward(CompositeParam step) =>
        new()
        {
            balance = step.GetInt(0),
            state = step.GetString(1),
            awardedGoods = QuillmarGoodsParamsParser.ParseGoodsList(step.GetComp(2)),
        };

    /// <summary>Reads the store's offers; null when nothing is sold.</summary>
    public static List<AchievementsStoreOfferModel>? ParseStoreOfferModels(CompositeParam offers) =>
        offers.IsEmptyComp() ? null : [.. offers.Select(ParseStoreOffer)];

    /// <summary>
    /// Used for each offer in the store and for the single one in the reply to a redemption, so a
    /// change of positions affects both.
    /// </summary>
    public static AchievementsStoreOfferModel ParseStoreOffer(CompositeParam offer) =>
        new()
        {
            counter = offer.GetInt(0),
            threshold = offer.GetInt(1),
            chargedGoods = QuillmarGoodsParamsParser.ParseGoodsList(offer.GetComp(2)),
            awardedGoods = QuillmarGoodsParamsParser.ParseGoodsList(offer.GetComp(3)),
        };

    /// <summary>The nested lists in a list of the message, without empty ones.</summary>
    private static IEnumerable<CompositeParam> Groups(CompositeParam list) =>
        list.Params.OfType<CompositeParam>().Where(item => !item.IsEmptyComp());

    /// <summary>
    /// Drops empty texts, so "a", "", "b" becomes "a", "b", and a list with one empty text becomes
    /// an empty list.
    /// </summary>
    private static List<string> Texts(CompositeParam list) => [.. list.ToStringList().Where(text => text != "")];

    /// <summary>Reads today's tasks, which the message has as a list with a single day; null for an empty list.</summary>
    private static AchievementsDayModel? ParseFirstDay(CompositeParam days) =>
        days.IsEmptyComp() ? null : ParseDayModel(days.GetComp(0, 0));

    /// <param name="place">The index of the tasks for several days in the message; the tasks of the day follow them.</param>
    private static T WithTasks<T>(MMessage message, int place, T reply)
        where T : AchievementsCollectModel
    {
        // With place 3, the days are read from 3 and today from 4. Both hold their days one level
        // down: the days [[A, B]] give the models of A and B, and today's [[C]] gives that of C.
        var (days, today) = (message.GetComp(place), message.GetComp(place + 1));
        // An empty list becomes null here, as it does for today's tasks, so null means that the
        // reply brought none.
        reply.multiDaysTasks = days.IsEmptyComp() ? null : ParseMultiDaysModels(days);
        reply.dailyTasks = ParseFirstDay(today);
        // The caller's own object is filled and returned, and the type parameter lets it keep its
        // exact type.
        return reply;
    }
}
