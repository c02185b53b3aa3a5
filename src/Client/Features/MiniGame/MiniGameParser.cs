using static Kestrune.Client.Features.MiniGame.MiniGameModel;

namespace Kestrune.Client.Features.MiniGame;

/// <summary>Reads the mini-games' messages.</summary>
public static class MiniGameParser
{
    /// <summary>The places at which there are mini-games, and what they look like.</summary>
    public static (List<PlanType> Plans, AssetsPaths Paths) ParsePlans(MMessage msg)
    {
        var paths = msg.IsFullComp(2) ? BaseFeatureParser.ParseAssetPaths(msg.GetComp(2)) : null;
        return (
            msg.IsFullComp(1) ? [.. msg.GetComp(1).ToIntList().Select(type => (PlanType)type)] : [],
            new() { loungePath = paths?.loungePath, iconImagePath = paths?.iconImagePath }
        );
    }

    public static MiniGameModel ParseProgress(MMessage msg)
    {
        var costs = msg.GetComp(11).ToIntList();
        return new()
        {
            planType = (PlanType)msg.GetInt(2),
            state = msg.GetString(3),
            stagesAmount = msg.GetInt(4),
            maxStageReached = Math.Max(0, msg.GetInt(5) - 1),
            currentStage = Math.Max(0, msg.GetInt(6) - 1),
            safeStages = msg.GetComp(7).ToIntList(),
            cooldownEndDate = msg.GetLong(8),
            mainCurrency = ParseCurrency(msg.GetComp(9)),
            secondaryItemCurrency = ParseCurrency(msg.GetComp(10)),
            reviveCostList = costs,
            revivesLeft = costs.Count,
            nextStageWonGoods = ParseChosen(msg, 12),
            nextStageOtherGoods = ParseOthers(msg, 12),
            tierGoods = msg.GetGoods(13),
            jackpotGoods = msg.GetGoods(14),
            assistant = ParseAssistant(msg, 15),
            planId = msg.GetInt(16),
        };
    }

    public static MiniGameActionModel ParseAction(MMessage msg) =>
        new()
        {
            planType = (PlanType)msg.GetInt(2),
            actionType = (UserAction)msg.GetInt(3),
            state = msg.GetString(4),
            revivesLeft = msg.GetInt(5),
            mainCurrency = msg.GetInt(6),
            secondaryItemCurrency = msg.GetInt(7),
            tierGoods = msg.GetGoods(8),
            wonGoods = ParseChosen(msg, 9),
            otherGoods = ParseOthers(msg, 9),
            assistant = ParseAssistant(msg, 10),
        };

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

/// <summary>The answer to an action of the player.</summary>
public sealed class MiniGameUserPlayCommand : QuillmarFeatureCommand<MiniGameActionModel>
{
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
