/*
 * Gathers the properties of the quest's events and hands them to ReportMixPanelEvent, which the
 * derived controller implements. The values come from the controller's state at the moment of the
 * call, not from arguments. Callers must therefore report at the right point: a revive after the
 * new balance is set, for example.
 */
namespace Kestrune.Client.Features.LavaQuest;

/// <summary>Reports the events of the lava quest.</summary>
public abstract partial class BaseLavaQuestController
{
    /// <summary>
    /// The derived controller looks these names up in a dictionary by index, so a name without an
    /// entry there throws.
    /// </summary>
    protected const string MIX_PANEL_JOIN = "Join";
    protected const string MIX_PANEL_SAW_END_GAME_FAIL_SCREEN = "End_Game_Fail_Screen";
    protected const string MIX_PANEL_GAVE_UP = "Gave_Up";
    protected const string MIX_PANEL_USED_REVIVED = "Used_Revive";
    protected const string MIX_PANEL_WIN = "Win";
    protected const string MIX_PANEL_INSUFFICIENT = "Insufficient";

    /// <summary>
    /// Typed as object because it is a number with a plan and an empty text without one.
    /// </summary>
    private object PlanId => activePlan is { } plan ? plan.planId : "";

    protected abstract void ReportMixPanelEvent(string name, Dictionary<string, object?> properties);

    /// <summary>
    /// The pool comes from the plan, not from the join answer that has just been stored as
    /// progress.
    /// </summary>
    private void ReportEventJoin() =>
        ReportMixPanelEvent(MIX_PANEL_JOIN, new() { ["Plan_Id"] = PlanId, ["Prize_Pool"] = TextOf(GetPlanPrizePool) });

    private void ReportEventLavaEndGameFailScreen() =>
        ReportMixPanelEvent(
            MIX_PANEL_SAW_END_GAME_FAIL_SCREEN,
            new()
            {
                ["Plan_Id"] = PlanId,
                ["Gems_Balance"] = gemBalance,
                ["Gems_Revive_Price"] = gemsReviveCost,
            }
        );

    /// <summary>
    /// The balance is already the one after paying: with 500 gems and a price of 90, this reports
    /// 90 paid and a balance of 410.
    /// </summary>
    private void ReportEventRevived() =>
        ReportMixPanelEvent(
            MIX_PANEL_USED_REVIVED,
            new()
            {
                ["Plan_Id"] = PlanId,
                ["Gems_Paid"] = gemsReviveCost,
                ["Gems_Balance"] = gemBalance,
                // The server's answer doesn't contain the stage.
                ["Current_Stage"] = inGameModel?.currentStage ?? 0,
            }
        );

    /// <summary>
    /// An unknown game gives an empty stage here, which keeps it distinct from stage 0.
    /// </summary>
    private void ReportEventLavaGaveUp() =>
        ReportMixPanelEvent(
            MIX_PANEL_GAVE_UP,
            new()
            {
                ["Plan_Id"] = PlanId,
                ["Gem_Balance"] = gemBalance,
                ["Current_Stage"] = inGameModel is { } game ? game.currentStage : "",
            }
        );

    /// <summary>
    /// Prize and competitors come from the last progress received, not from the answer to
    /// collecting.
    /// </summary>
    private void ReportEventLavaWin() =>
        ReportMixPanelEvent(
            MIX_PANEL_WIN,
            new()
            {
                ["Plan_Id"] = PlanId,
                ["Prize_Won"] = TextOf(GetUserPrize),
                ["Num_Winners"] = remainingCompetitors.Count,
            }
        );

    private void ReportEventInsufficient() =>
        ReportMixPanelEvent(
            MIX_PANEL_INSUFFICIENT,
            new() { ["Gems_Balance"] = gemBalance, ["Gems_Revive_Price"] = gemsReviveCost }
        );

    /// <summary>
    /// Three spaces follow each entry, the last one too: goods A with 500 and B with 2 give "A:500
    /// B:2   ". Null gives an empty text.
    /// </summary>
    private static string TextOf(QuillmarGoodsList? goods) =>
        string.Concat((goods?.Goods ?? []).Select(good => $"{good.TypeCode}:{good.Quantity}   "));
}
