/*
 * Builds, without sending, cheat messages that share one code, each followed by an action number
 * and, for all but AlmostCompleteTier, the plan's id and any grouped values.
 */
namespace Kestrune.Client.Features.Picker;

/// <summary>The messages of cheats that change a player's progress in the picker on the server.</summary>
public sealed class PickerDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "X5";
    /// <summary>
    /// These numbers go into the message right after the code, so changing one changes what its
    /// method asks for.
    /// </summary>
    private const int PURGE_USER_PLAN = 0;
    private const int SET_MINI_JACKPOT_ITEM = 1;
    private const int SET_PICKER_BALANCE = 2;
    private const int FILL_UP_IN_GAME_ITEMS_BAR = 3;
    private const int SET_TIER = 4;
    private const int ALMOST_COMPLETE_TIER = 5;

    public static MMessage PurgeUserPlan(int planId) => QuillmarMessages.Create(CODE, PURGE_USER_PLAN, planId);

    /// <summary>
    /// For plan 7, type 31 and quantity 5 the parts are X5, 1, 7 and the group (31, 5); swapped
    /// arguments would still compile.
    /// </summary>
    public static MMessage SetMiniJackpotItem(int planId, int type, int quantity) =>
        QuillmarMessages.Create(CODE, SET_MINI_JACKPOT_ITEM, planId, QuillmarMessages.Group(type, quantity));

    public static MMessage SetItemBalance(int planId, int balance) =>
        QuillmarMessages.Create(CODE, SET_PICKER_BALANCE, planId, QuillmarMessages.Group(balance));

    public static MMessage FillBar(int planId) => QuillmarMessages.Create(CODE, FILL_UP_IN_GAME_ITEMS_BAR, planId);

    public static MMessage SetTier(int planId, int tier) =>
        QuillmarMessages.Create(CODE, SET_TIER, planId, QuillmarMessages.Group(tier));

    public static MMessage AlmostCompleteTier() => QuillmarMessages.Create(CODE, ALMOST_COMPLETE_TIER);
}
