using System.Globalization;
using static Kestrune.Client.Features.MiniGame.MiniGameModel;
using Plans = Kestrune.Client.Features.MiniGame.MiniGameGetActivePlansCommand;
using Play = Kestrune.Client.Features.MiniGame.MiniGameUserPlayCommand;
using Progress = Kestrune.Client.Features.MiniGame.MiniGameGetUserPlanProgressCommand;

namespace Kestrune.Client.Features.MiniGame;

/// <summary>Reads the mini-games' messages.</summary>
public static class MiniGameParser
{
    /// <summary>The places at which there are mini-games, and what they look like.</summary>
    public static (List<PlanType> Plans, AssetsPaths Paths) ParsePlans(MMessage msg)
    {
        var paths = msg.IsFullComp(Plans.ASSETS_IDX)
            ? BaseFeatureParser.ParseAssetPaths(msg.GetComp(Plans.ASSETS_IDX))
            : null;
        return (
            msg.IsFullComp(Plans.PLANS) ? [.. msg.GetComp(Plans.PLANS).ToIntList().Select(type => (PlanType)type)] : [],
            new() { loungePath = paths?.loungePath, iconImagePath = paths?.iconImagePath }
        );
    }

    public static MiniGameModel ParseProgress(MMessage msg)
    {
        var costs = msg.GetComp(Progress.REVIVE_COST_LIST).ToIntList();
        return new()
        {
            planType = (PlanType)msg.GetInt(Progress.PLAN_TYPE),
            state = msg.GetString(Progress.STATE),
            stagesAmount = msg.GetInt(Progress.NUM_STAGES),
            maxStageReached = Math.Max(0, msg.GetInt(Progress.MAX_STAGE_REACHED) - 1),
            currentStage = Math.Max(0, msg.GetInt(Progress.CURRENT_STAGE) - 1),
            safeStages = msg.GetComp(Progress.SAFE_STAGES).ToIntList(),
            cooldownEndDate = msg.GetLong(Progress.COOLDOWN_EXPIRATION),
            mainCurrency = ParseCurrency(msg.GetComp(Progress.MAIN_CURRENCY)),
            secondaryItemCurrency = ParseCurrency(msg.GetComp(Progress.SECONDARY_ITEM_CURRENCY)),
            reviveCostList = costs,
            revivesLeft = costs.Count,
            nextStageWonGoods = ParseChosen(msg, Progress.STAGE_PRIZES),
            nextStageOtherGoods = ParseOthers(msg, Progress.STAGE_PRIZES),
            tierGoods = msg.GetGoods(Progress.ACCUMULATED_PRIZE_LIST),
            jackpotGoods = msg.GetGoods(Progress.TIER_JACKPOT_PRIZES),
            assistant = ParseAssistant(msg, Progress.ASSISTANT),
            planId = msg.GetInt(Progress.PLAN_ID),
            keptGoods = ParseKept(msg, Progress.KEPT_GOODS),
        };
    }

    public static MiniGameActionModel ParseAction(MMessage msg) =>
        new()
        {
            planType = (PlanType)msg.GetInt(Play.PLAN_TYPE),
            actionType = (UserAction)msg.GetInt(Play.ACTION_TYPE),
            state = msg.GetString(Play.STATE),
            revivesLeft = msg.GetInt(Play.REVIVES_LEFT),
            mainCurrency = msg.GetInt(Play.MAIN_BALANCE),
            secondaryItemCurrency = msg.GetInt(Play.SECONDARY_ITEM_BALANCE),
            tierGoods = msg.GetGoods(Play.TIER_GOODS),
            wonGoods = ParseChosen(msg, Play.STAGES_SORTED_PRIZES),
            otherGoods = ParseOthers(msg, Play.STAGES_SORTED_PRIZES),
            assistant = ParseAssistant(msg, Play.ASSISTANT),
            keptGoods = ParseKept(msg, Play.KEPT_GOODS),
        };

    /// <summary>Older servers don't tell it.</summary>
    private static QuillmarGoodsList ParseKept(MMessage msg, int index) =>
        index < msg.Count ? msg.GetGoods(index) : new();

    private static MiniGameCurrency ParseCurrency(CompositeParam currency) =>
        currency.IsEmptyComp() ? new() : new() { balance = currency.GetInt(1), entryFeeThreshold = currency.GetInt(2) };

    private static QuillmarGoodsList ParseChosen(MMessage msg, int index) =>
        msg.IsFullComp(index) && msg.GetComp(index).IsFullComp(0)
            ? QuillmarGoodsParamsParser.ParseGoodsList(msg.GetComp(index).GetComp(0))
            : new();

    private static List<QuillmarGoodsList> ParseOthers(MMessage msg, int index) =>
        msg.IsFullComp(index) && msg.GetComp(index).IsFullComp(1)
            ?
            [
                .. msg.GetComp(index)
                    .GetComp(1)
                    .Params.OfType<CompositeParam>()
                    .Select(QuillmarGoodsParamsParser.ParseGoodsList),
            ]
            : [];

    private static List<MiniGameAssistant> ParseAssistant(MMessage msg, int index) =>
        msg.IsFullComp(index) ? [.. msg.GetComp(index).Params.OfType<CompositeParam>().Select(ParseLine)] : [];

    private static MiniGameAssistant ParseLine(CompositeParam line) =>
        new(
            int.Parse(line.GetString(1), CultureInfo.InvariantCulture),
            line.GetComp(2).ToIntList(),
            line.GetString(3),
            line.GetString(4),
            // A start is followed by new lines anyway.
            line.GetString(5)
                is var close
            && close == "3"
                ? "0"
                : close
        );
}

/// <summary>The answer about the places at which there are mini-games.</summary>
public sealed class MiniGameGetActivePlansCommand : QuillmarFeatureCommand<(List<PlanType> Plans, AssetsPaths Paths)>
{
    public const int PLANS = 1;
    public const int ASSETS_IDX = 2;
}

/// <summary>The answer about how the player stands in one of them.</summary>
public sealed class MiniGameGetUserPlanProgressCommand : QuillmarFeatureCommand<MiniGameModel>
{
    public const int PLAN_TYPE = 2;
    public const int STATE = 3;
    public const int NUM_STAGES = 4;
    public const int MAX_STAGE_REACHED = 5;
    public const int CURRENT_STAGE = 6;
    public const int SAFE_STAGES = 7;
    public const int COOLDOWN_EXPIRATION = 8;
    public const int MAIN_CURRENCY = 9;
    public const int SECONDARY_ITEM_CURRENCY = 10;
    public const int REVIVE_COST_LIST = 11;
    public const int STAGE_PRIZES = 12;
    public const int ACCUMULATED_PRIZE_LIST = 13;
    public const int TIER_JACKPOT_PRIZES = 14;
    public const int ASSISTANT = 15;
    public const int PLAN_ID = 16;
    public const int KEPT_GOODS = 17;
}

/// <summary>The answer to an action of the player.</summary>
public sealed class MiniGameUserPlayCommand : QuillmarFeatureCommand<MiniGameActionModel>
{
    public const int PLAN_TYPE = 2;
    public const int ACTION_TYPE = 3;
    public const int STATE = 4;
    public const int REVIVES_LEFT = 5;
    public const int MAIN_BALANCE = 6;
    public const int SECONDARY_ITEM_BALANCE = 7;
    public const int TIER_GOODS = 8;
    public const int STAGES_SORTED_PRIZES = 9;
    public const int ASSISTANT = 10;
    public const int KEPT_GOODS = 12;

    public override string GetStatusString(int status) => GetErrorMessage(status);

    public static string GetErrorMessage(int status) =>
        status switch
        {
            0 => "OK",
            1 => "PLAN_DOES_NOT_EXIST",
            2 => "UNKNOWN_ACTION",
            3 => "INSUFFICIENT_ENTRY_FEE",
            4 => "INVALID_GAME_FLOW",
            5 => "INTERNAL_SERVER_ERROR",
            _ => "UNKNOWN_ERROR",
        };
}
