/*
 * Holds the keys by which the formula's code asks for sounds and texts, the texts of its timer,
 * and the base class of its lounge parts. That base class keeps one undo action per view: lifting
 * the view stores it, and restoring runs and drops it. FormulaBankView passes both steps on to the
 * introduction, which lifts the bank before it points at the orbs and restores it when it gives
 * way.
 */
namespace Kestrune.Client.Features.Formula;

/// <summary>The lounge of the formula, and the names of its sounds and texts.</summary>
public sealed class FormulaLounge : BaseLounge<BaseFormulaController>
{
    public const string SOUND_AMBIENT = "formula_ambient";
    public const string TEXT_KEY_TIER_VIEW_CTA = "Formula tier view cta";
    public const string TEXT_KEY_MISS_BOOSTER_TOOLTIP = "Formula miss booster tooltip";
    public const string TEXT_KEY_OUT_OF_TIME_HEADER = "Formula out of time header";
    public const string TEXT_KEY_OUT_OF_TIME_BODY = "Formula out of time body";
    public const string TEXT_KEY_FTUE_CLICK_TO_CONTINUE = "Formula tap to continue";
    public const string TEXT_KEY_FTUE_STORE = "Formula ftue store tooltip";
    public const string TEXT_KEY_FTUE_GIFT = "Formula ftue gift tooltip";
    public const string TEXT_KEY_FTUE_PLACE_ORB = "Formula ftue place orb";
    public const string TEXT_KEY_FTUE_STORE_ITEM_INSUFFICIENT = "Formula store item insufficient tooltip";

    public const string SOUND_CORRECT_ORB_FEEDBACK = "formula_correct_orb_feedback";
    public const string SOUND_WRONG_ORB_FEEDBACK = "formula_crack_orb_feedback";
    public const string SOUND_MULTIORB_FLY_TO_STORE_BALANCE = "formula_multiorb_fly_to_store_balance";
    public const string SOUND_MULTIORB_DIMMED_TO_COLORED = "formula_multiorb_dimmed_to_colored";
    public const string SOUND_BANKORB_SPAWN = "formula_bankorb_spawn";
    /// <summary>
    /// PlaySound gets the value and not the constant's name, so the two may be spelled differently.
    /// </summary>
    public const string SOUND_NEW_ORBS_FILL_IN_RUNESOTNE = "formula_new_orbs_fill_in_runestone";
    public const string SOUND_PLACE_AND_UNDO_ORB = "formula_place_and_undo_orb";
    public const string SOUND_CORRECT_PARTICLES_SLOT_HIT = "formula_correct_orbs_particle_hiting_slot";
    public const string SOUND_CURRENT_ROW_TO_HISTORY_MOVEMENT = "formula_current_row_to_history_movement";
    public const string SOUND_PARTICLE_TRAIL_MOVEMENT = "formula_particle_trail_movement";
    public const string SOUND_GIFT_AND_STORE_ITEM_FLY_TO_MIDDLE_SCREEN =
        "formula_gift_and_store_item_fly_to_middle_screen";
    public const string SOUND_GIFT_OPEN_ANIMATION = "formula_gift_prize_open_animation";
    public const string SOUND_BUTTON_CLICKED = "formula_button_click";

    public const string GOODS_LOCATION_STORE_ITEM = "goods location store";
}

/// <summary>Shows how long the formula's plan still runs, and tells the player when its time is up.</summary>
public sealed class FormulaOutOfTimeView : LoungeTimerView
{
    /// <summary>
    /// Returns a text key, not the finished text.
    /// </summary>
    protected override string overTitle => FormulaLounge.TEXT_KEY_OUT_OF_TIME_HEADER;

    protected override string overText => FormulaLounge.TEXT_KEY_OUT_OF_TIME_BODY;
}

/// <summary>Base of the parts of the formula's lounge. Explanations can lift them above the darkened lounge.</summary>
public abstract class FormulaBaseModelReceiverView : LoungeModule<BaseFormulaController>
{
    /// <summary>
    /// Undoes the present lift. Null means that the view isn't lifted, and both methods below
    /// decide by that.
    /// </summary>
    private Action? _uiFtueCleanup;

    /// <summary>Lifts the view above the lounge, which is darkened for an explanation.</summary>
    protected void InternalPullUIForFtue() => _uiFtueCleanup ??= Node.PullUIForFtue(FormulaFtueView.InLight);

    /// <summary>
    /// Does nothing when the view isn't lifted, so a second call in a row has no effect.
    /// </summary>
    protected void InternalRestoreUIAfterFtue()
    {
        _uiFtueCleanup?.Invoke();
        // The lift uses ??=, so an action left here would turn the next lift into a no-op.
        _uiFtueCleanup = null;
    }
}
