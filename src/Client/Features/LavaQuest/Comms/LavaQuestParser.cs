/*
 * Turns raw server messages into models by position: a message's fields are read from index 1, a
 * competitor's from 0. LavaQuestSocketComms registers these methods next to the controller methods
 * that receive their models. Nothing is stored here, so a changed field order only needs a change
 * of the indexes. Groups pass through GroupAt, which lets their readers treat an empty group as
 * null.
 */
namespace Kestrune.Client.Features.LavaQuest;

/// <summary>Reads the messages of the lava quest.</summary>
public static class LavaQuestParser
{
    /// <summary>
    /// Sets no progress. The controller replaces its whole plan with this one, so the stages and
    /// competitors come with a later progress message.
    /// </summary>
    public static LavaQuestPlanModel ParseGetActivePlanCommand(MMessage msg) =>
        new()
        {
            planId = msg.GetInt(1),
            planDuration = msg.GetLong(2),
            questStatus = msg.GetString(3),
            reviveCost = msg.GetLong(4),
            prizePool = msg.TryGetGoods(5),
            assetPaths = BaseFeatureParser.ParseAssetPaths(GroupAt(msg, 6)),
        };

    public static LavaQuestPlanProgressModel ParsePlanProgressCommand(MMessage msg) =>
        new()
        {
            questStatus = msg.GetString(1),
            previousStage = msg.GetInt(2),
            currentStage = msg.GetInt(3),
            prizePool = msg.TryGetGoods(4),
            initialCompetitors = msg.GetInt(5),
            stagesThreshold = msg.GetInt(6),
            userPrize = msg.TryGetGoods(7),
            remainingCompetitors = ParseCompetitors(GroupAt(msg, 8)),
            droppedCompetitors = ParseCompetitors(GroupAt(msg, 9)),
        };

    public static LavaQuestJoinModel ParseJoinCommand(MMessage msg)
    {
        // The list leaves out the player, hence the 1 added below: 99 others make 100 initial
        // competitors.
        var others = ParseCompetitors(GroupAt(msg, 5));
        return new()
        {
            questStatus = msg.GetString(1),
            stagesThreshold = msg.GetInt(2),
            prizePool = msg.TryGetGoods(3),
            reviveCost = msg.GetLong(4),
            remainingCompetitors = others,
            initialCompetitors = others.Count + 1,
        };
    }

    public static LavaQuestPrizeCollectModel ParseCollectPrizesCommand(MMessage msg) =>
        new()
        {
            coinsBalance = msg.TryGetLong(1),
            // A message without this group fails, since the quest would otherwise end without its prize.
            goods = GroupAt(msg, 2) is { } goods ? QuillmarGoodsParamsParser.ParseGoodsList(goods) : null,
        };

    /// <summary>
    /// The value is the new total after the payment, not the price; the controller sets it as the
    /// balance.
    /// </summary>
    public static LavaQuestReviveModel ParseReviveCommand(MMessage msg) => new() { gemBalance = msg.GetLong(1) };

    /// <summary>
    /// A game id of 0 is meaningful: the controller then asks about an unpaid lost game and doesn't
    /// store this model.
    /// </summary>
    public static LavaQuestInGameModel ParseReviveCostCommand(MMessage msg) =>
        new()
        {
            gameId = msg.GetLong(1),
            reviveCost = msg.GetLong(2),
            currentStage = msg.GetInt(3),
            stagesThreshold = msg.GetInt(4),
        };

    /// <summary>Reads a list of competitors; null is read as an empty list.</summary>
    public static List<LavaQuestCompetitorModel> ParseCompetitors(CompositeParam? group) =>
        [
            .. (group?.Params ?? [])
                .Cast<CompositeParam>()
                .Select(one => new LavaQuestCompetitorModel(one.GetString(0), one.GetString(1))),
        ];

    /// <summary>
    /// Gives null both for an empty group and for a value that is no group, so callers have one
    /// case to handle.
    /// </summary>
    private static CompositeParam? GroupAt(MMessage msg, int index) =>
        msg[index] is CompositeParam group && !group.IsEmptyComp() ? group : null;
}
