/*
 * Turns three server messages into the objects that MiniGamesController handles: the active
 * places, the progress in one mini-game, and the answer to an action. Each public method reads the
 * fields by the constants of the matching command class, and shares the private helpers for
 * chests, currencies and narrator's lines. Nothing is stored here. Absent chests, kept goods or
 * narrator's lines become empty objects, so callers needn't check them for null.
 */
using System.Globalization;
using static Kestrune.Client.Features.MiniGame.MiniGameModel;
using Plans = Kestrune.Client.Features.MiniGame.MiniGameGetActivePlansCommand;
using Play = Kestrune.Client.Features.MiniGame.MiniGameUserPlayCommand;
using Progress = Kestrune.Client.Features.MiniGame.MiniGameGetUserPlanProgressCommand;

namespace Kestrune.Client.Features.MiniGame;

/// <summary>Reads the mini-games' messages.</summary>
public static class MiniGameParser
{
    /// <summary>Reads which places in the game offer a mini-game now, and the paths of the mini-games' looks.</summary>
    public static (List<PlanType> Plans, AssetsPaths Paths) ParsePlans(MMessage msg)
    {
        var paths = msg.IsFullComp(Plans.ASSETS_IDX)
            ? BaseFeatureParser.ParseAssetPaths(msg.GetComp(Plans.ASSETS_IDX))
            : null;
        // A message without places gives an empty list, on which the controller drops the
        // mini-games it knows. Without asset paths, the paths are null. The button gets the same
        // image as the icon.
        return (
            msg.IsFullComp(Plans.PLANS) ? [.. msg.GetComp(Plans.PLANS).ToIntList().Select(type => (PlanType)type)] : [],
            new()
            {
                loungePath = paths?.loungePath,
                iconImagePath = paths?.iconImagePath,
                buttonImagePath = paths?.iconImagePath,
            }
        );
    }

    /// <summary>
    /// The current and the highest stage come counted from 1 and are kept from 0: 5 becomes 4, and
    /// both 1 and 0 become 0. The safe stages stay counted from 1, so the two can't be compared
    /// directly.
    /// </summary>
    public static MiniGameModel ParseProgress(MMessage msg)
    {
        // The length of this list is also the number of revivals left. GetRevivalCost counts back
        // from its end: with costs 10, 20 and 30, 3 left gives index 0 and costs 10; 2 left gives
        // index 1 and costs 20.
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

    /// <summary>
    /// Only reads the answer; the controller applies it to the model. When opened is null, the
    /// controller opens the chests with the goods that the model already has.
    /// </summary>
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
            opened = msg.ContainsFullComp(Play.OPENED)
                ? (ParseChosen(msg, Play.OPENED), ParseOthers(msg, Play.OPENED))
                : null,
        };

    /// <summary>Reads the prizes that the player keeps in any case. Older servers don't tell them.</summary>
    private static QuillmarGoodsList ParseKept(MMessage msg, int index) =>
        index < msg.Count ? msg.GetGoods(index) : new();

    /// <summary>
    /// The balance is at 1 and the fee at 2; an empty group leaves both at 0.
    /// </summary>
    private static MiniGameCurrency ParseCurrency(CompositeParam currency) =>
        currency.IsEmptyComp() ? new() : new() { balance = currency.GetInt(1), entryFeeThreshold = currency.GetInt(2) };

    /// <summary>
    /// Empty goods carry no marker, so they count as neither the end of the run nor a jump, and
    /// Steps gives 1 for them.
    /// </summary>
    private static QuillmarGoodsList ParseChosen(MMessage msg, int index) =>
        msg.IsFullComp(index) && msg.GetComp(index).IsFullComp(0)
            ? QuillmarGoodsParamsParser.ParseGoodsList(msg.GetComp(index).GetComp(0))
            : new();

    /// <summary>Reads what the other chests hold. A server that keeps it secret sends an empty list for each.</summary>
    private static List<QuillmarGoodsList> ParseOthers(MMessage msg, int index) =>
        msg.ContainsComp(index, 1)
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

    /// <summary>
    /// A place that isn't a whole number throws here, and the whole message then goes unread.
    /// </summary>
    private static MiniGameAssistant ParseLine(CompositeParam line)
    {
        // The closing event "3" becomes "0"; others, such as "1", stay as sent.
        var close = line.GetString(5);
        return new(
            int.Parse(line.GetString(1), CultureInfo.InvariantCulture),
            line.GetComp(2).ToIntList(),
            line.GetString(3),
            line.GetString(4),
            // The line stays until the start of a run has brought new ones.
            close == MiniGameAssistant.Start
                ? MiniGameAssistant.NewLines
                : close
        );
    }
}
