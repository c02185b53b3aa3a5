/*
 * Turns the leagues' messages into models, reading each field by its position. The fields of a
 * message are read from index 1 on, those of a nested group from index 0. Flags arrive as numbers,
 * and any number but 0 means true. Nested groups go through GroupAt, so a missing or empty one
 * becomes null, an empty list or a default instead of a failure. The class keeps no state, and its
 * methods can be called in any order.
 */
using System.Runtime.CompilerServices;

namespace Kestrune.Client.Features.Leagues;

/// <summary>Reads the leagues' messages.</summary>
public static class LeaguesParser
{
    /// <summary>
    /// The positions of two fields that a message may lack. They are read only if the message is
    /// long enough: with 12 entries both keep their defaults, with 13 the highest rank is read, and
    /// with 14 also isKnown.
    /// </summary>
    private const int MaxLeague = 12;
    private const int IsKnown = 13;

    public static LeaguesPlanModel ParseGetLeaguesPlanCommand(MMessage msg)
    {
        // One group holds both lines, the promotion line first. Without the group, both positions
        // are 0.
        var lines = GroupAt(msg, 10);
        return new()
        {
            planId = msg.GetInt(1),
            planDuration = msg.GetInt(2),
            currentLeagueRank = msg.GetInt(3),
            leagueJackpot = GoodsAt(msg, 4),
            assetPaths = BaseFeatureParser.ParseAssetPaths(GroupAt(msg, 5)),
            hasUnclaimedRewards = msg.GetInt(6) != 0,
            cycleEndDateDuration = msg.GetInt(7),
            nextCycleStartDuration = msg.GetInt(8),
            graceDuration = msg.GetLong(9),
            promotionLinePosition = lines?.GetInt(0) ?? 0,
            demotionLinePosition = lines?.GetInt(1) ?? 0,
            numberOfCycles = msg.GetInt(11),
            maxLeagueRank = msg.Count > MaxLeague ? msg.GetInt(MaxLeague) : 0,
            isKnown = msg.Count > IsKnown && msg.GetInt(IsKnown) != 0,
        };
    }

    public static TablePlanConfigModel ParseTableConfigCommand(MMessage msg)
    {
        // A missing group is only logged. The message is still parsed, so the caller gets whatever
        // ParseTablePlanConfig makes of it.
        if (GroupAt(msg, 2) == null)
            QuillmarLogger.Error("leagues: configs are empty comp");
        return BaseFeatureParser.ParseTablePlanConfig(msg, "leagues");
    }

    /// <summary>
    /// The three lists are empty rather than null when their group is missing, so callers can go
    /// through them without a check.
    /// </summary>
    public static LeaguesProgressModel ParseGetLeaguesPlanProgressCommand(MMessage msg) =>
        new()
        {
            cycleState = msg.GetString(1),
            currentCycleIndex = msg.GetInt(2),
            currentLeagueRank = msg.GetInt(3),
            seasonHistory = ListAt(msg, 4, ParseCycle),
            progressBarStages = ListAt(msg, 5, ParseProgressBarStage),
            currentCyclePosition = msg.GetInt(6),
            leagueCompetitors = ListAt(msg, 7, ParseLeagueCompetitor),
            lastLpSeen = msg.GetLong(8),
        };

    public static LeaguesEndCyclePopupModel ParseEndCyclePopupCommand(MMessage msg) =>
        new()
        {
            nextLeagueRank = msg.GetInt(1),
            finalPosition = msg.GetInt(2),
            promotionState = Promotion(msg.GetInt(3)),
            isLastCycle = msg.GetInt(4) != 0,
            currentLeagueRank = msg.GetInt(5),
            isEligibleForJackpot = msg.GetInt(6) != 0,
        };

    public static LeaguesCollectionModel ParseCollectJackpotCommand(MMessage msg)
    {
        // The answer for a cycle's prize has the same first three fields as that for a milestone,
        // and adds the cycle in field 4. A change to the shared fields in ParseCollectCommand
        // therefore affects both.
        var collected = ParseCollectCommand(msg);
        collected.cycleIndex = msg.GetInt(4);
        return collected;
    }

    /// <summary>
    /// The goods are null when the answer carries none, unlike the lists of the progress message.
    /// </summary>
    public static LeaguesCollectionModel ParseCollectCommand(MMessage msg) =>
        new()
        {
            coinsBalance = msg.GetLong(1),
            goods = GoodsAt(msg, 2),
            hasUnclaimedRewards = msg.GetInt(3) != 0,
        };

    public static LeaguesNotifyAwardedLPModel ParseNotifyAwardedLPCommand(MMessage msg) =>
        new()
        {
            gameId = msg.GetLong(1),
            awardedFeatureCurrency = msg.GetInt(2),
            hasUnclaimedProgressBarStage = msg.GetInt(3) != 0,
        };

    public static LeaguesLobbyNotificationsModel ParseGetLobbyNotificationsCommand(MMessage msg) =>
        new()
        {
            planId = msg.GetInt(1),
            isPromotionZone = msg.GetInt(2) != 0,
            isLastDayOfCycle = msg.GetInt(3) != 0,
            isLastCycleOfSeason = msg.GetInt(4) != 0,
        };

    /// <summary>
    /// Read through ListAt, once for each entry of the season's history. Its positions count within
    /// the entry, so index 0 is the entry's own first field.
    /// </summary>
    private static LeaguesCycleModel ParseCycle(CompositeParam cycle) =>
        new()
        {
            cycleIndex = cycle.GetInt(0),
            isCollected = cycle.GetInt(1) != 0,
            jackpot = GoodsAt(cycle, 2),
            leagueRank = cycle.GetInt(3),
            finalPosition = cycle.GetInt(4),
            cycleState = cycle.GetString(5),
            cyclePromotionState = Promotion(cycle.GetInt(6)),
        };

    private static LeaguesProgressBarStageModel ParseProgressBarStage(CompositeParam stage) =>
        new()
        {
            threshold = stage.GetInt(0),
            goods = GoodsAt(stage, 1),
            state = stage.GetString(2),
        };

    private static LeaguesCompetitorModel ParseLeagueCompetitor(CompositeParam competitor)
    {
        // The two picture ids share a nested group. Without it both are empty strings, never null,
        // while the competitor's other fields are read as usual.
        var picture = GroupAt(competitor, 2);
        return new()
        {
            currentPosition = competitor.GetInt(0),
            userName = competitor.GetString(1),
            fbId = picture?.GetString(0) ?? "",
            avatarId = picture?.GetString(1) ?? "",
            lpBalance = competitor.GetLong(3),
            goods = GoodsAt(competitor, 4),
            promotionState = Promotion(competitor.GetInt(5)),
        };
    }

    /// <summary>Reads a promotion state; 0 for an unknown number, which is logged.</summary>
    private static ePromotionState Promotion(int number, [CallerMemberName] string reader = "")
    {
        // A cast alone would accept any number, so the value is checked first. An unknown one
        // costs only this field, and the rest of the message is still read.
        if (Enum.IsDefined((ePromotionState)number))
            return (ePromotionState)number;
        // The reader is filled in with the name of the calling method, such as ParseCycle, so
        // callers leave it out and the log still tells which message was at fault.
        QuillmarLogger.Error($"{reader} no defined value:{number} to enum:{typeof(ePromotionState)}");
        return 0;
    }

    /// <summary>
    /// Takes a list of parameters, so that it serves whole messages and nested groups alike. Null
    /// means that the group is missing or empty.
    /// </summary>
    private static QuillmarGoodsList? GoodsAt(IReadOnlyList<Param> message, int index) =>
        GroupAt(message, index) is { } goods ? QuillmarGoodsParamsParser.ParseGoodsList(goods) : null;

    /// <summary>
    /// Keeps the order of the message: a group of three entries gives parse(entry 0), parse(entry
    /// 1) and parse(entry 2). The entries are parsed at once, not when the list is first used, and
    /// each has to be a group itself.
    /// </summary>
    private static List<T> ListAt<T>(IReadOnlyList<Param> message, int index, Func<CompositeParam, T> parse) =>
        GroupAt(message, index) is { } list
            ? [.. Enumerable.Range(0, list.Count).Select(entry => parse(list.GetComp(entry)))]
            : [];

    /// <summary>Finds a group in a message; null when it is missing or empty.</summary>
    private static CompositeParam? GroupAt(IReadOnlyList<Param> message, int index) =>
        message.ContainsComp(index) && !message.IsEmptyComp(index) ? (CompositeParam)message[index] : null;
}
