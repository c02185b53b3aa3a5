/*
 * Gathers the controller's present values, such as tier, gems and tile, into named events. The
 * report methods pass these to ReportMixPanelEvent, and triggers go to TriggerIMSEvent; both are
 * abstract, so a subclass decides how they are delivered. Values are read when a report is made,
 * so moving a call within a turn changes what it says.
 */
namespace Kestrune.Client.Features.Snakes;

/// <summary>
/// Reports what happens in snakes and ladders to the statistics, and to the message service, which may answer with an offer.
/// </summary>
public abstract partial class BaseSnLController
{
    protected const string MIX_PANEL_ENTER_LOUNGE = "Enter";
    protected const string MIX_PANEL_INFO_OPEN = "Info_Open";
    protected const string MIX_PANEL_DOUBLE = "Double";
    protected const string MIX_PANEL_INSUFFICIENT = "Insufficient";
    protected const string MIX_PANEL_EXCLUSIVE_ENTER = "Exclusive_Enter";
    protected const string MIX_PANEL_EXCLUSIVE_ROLL = "Exclusive_Roll";
    protected const string MIX_PANEL_EXCLUSIVE_EXIT = "Exclusive_Exit";

    protected abstract int TRIGGER_CLOSE_SNL { get; }

    protected abstract int TRIGGER_SNL_INSUFFICIENT_ROLL { get; }

    protected abstract int TRIGGER_INSUFFICIENT_GEM_BALANCE { get; }

    protected abstract void TriggerIMSEvent(int trigger);

    protected abstract void ReportMixPanelEvent(string name, Dictionary<string, object?> parameters);

    public void ReportEventGeneral(string name) =>
        ReportMixPanelEvent(name, new() { ["Tier"] = currentTier, ["Rolls"] = regularRollsAmount });

    /// <summary>
    /// Serves both stages, and takes the tier from the one that is active.
    /// </summary>
    private void ReportEventInsufficient() =>
        ReportMixPanelEvent(
            MIX_PANEL_INSUFFICIENT,
            new()
            {
                ["Tier"] = isExclusiveStageActive ? exclusive?.tier : currentTier,
                ["Is_Normal"] = !isExclusiveStageActive,
                ["Tile_Index"] = currentTileIndex,
                ["Tile_Count"] = tilesCount,
            }
        );

    private void ReportExclusiveEnter() =>
        ReportMixPanelEvent(MIX_PANEL_EXCLUSIVE_ENTER, new() { ["Tier"] = exclusive?.tier, ["Gems"] = gemBalance });

    /// <summary>
    /// Has to run before the roll is applied, because UpdateRollData replaces the gem cost from
    /// which the caller works out wasFree. For the same reason the gems come from the answer and
    /// not from gemBalance. A roll without results reports a null die.
    /// </summary>
    private void ReportExclusiveRoll(SnLExclusiveRollDiceModel roll, bool wasFree) =>
        ReportMixPanelEvent(
            MIX_PANEL_EXCLUSIVE_ROLL,
            new()
            {
                ["Gems"] = roll.gemBalance,
                ["Tier"] = exclusive?.tier,
                ["Is_Free"] = wasFree,
                ["Die_Result"] = roll.rollResults.FirstOrDefault()?.diceValue,
            }
        );

    private void ReportExclusiveExit() =>
        ReportMixPanelEvent(MIX_PANEL_EXCLUSIVE_EXIT, new() { ["Gems"] = gemBalance });
}
