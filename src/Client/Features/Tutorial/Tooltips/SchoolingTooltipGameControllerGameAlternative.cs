/*
 * Leads the first turn with two fixed moves that the base's LeadFirstTurn carries out.
 * TryDisplayTooltip clears the view in every turn, but adds a lead only in the first, so later
 * turns are left to the player.
 */
namespace Kestrune.Client.Features.Tutorial;

/// <summary>The short tutorial: leads the player through both moves of the first turn, and then lets them play alone.</summary>
public sealed class SchoolingTooltipGameControllerGameAlternative : SchoolingTooltipGameControllerBase
{
    private const string SAVE_KEY_START_SEQUENCE_SHOWN = "Start sequence alternative save key";
    /// <summary>
    /// The moves take 13 - 7 = 6 and 8 - 7 = 1 pips, and both end on point 7. They fit only a first
    /// roll of 6 and 1.
    /// </summary>
    private const int TURN_1_MOVE_1_START_TRIANGLE = 13;
    private const int TURN_1_MOVE_1_END_TRIANGLE = 7;
    private const int TURN_1_MOVE_2_START_TRIANGLE = 8;
    private const int TURN_1_MOVE_2_END_TRIANGLE = 7;

    protected override SceneObjectRef startingSequence => Bg.assets.templates.schoolingAlternativeHowToPlay;

    public override bool CanShowHint() => true;

    public override void OnRollDiceCompleteWithValidDices() => HandleUndoButtonState(FIRST_TURN_COUNT + 1);

    public override void TryDisplayTooltip()
    {
        base.TryDisplayTooltip();
        // Clearing must come before the lead, or it would remove the new prompt.
        tooltipView?.Cleanup();
        if (IsTurn(FIRST_TURN_COUNT))
            LeadFirstTurn(
                (TURN_1_MOVE_1_START_TRIANGLE, TURN_1_MOVE_1_END_TRIANGLE),
                (TURN_1_MOVE_2_START_TRIANGLE, TURN_1_MOVE_2_END_TRIANGLE)
            );
    }

    protected override void ResetGameSaveBools() => SetBool(SAVE_KEY_START_SEQUENCE_SHOWN, false);

    protected override void OnReconnect()
    {
        base.OnReconnect();
        if (IsTurn(FIRST_TURN_COUNT))
            HideUndo();
    }
}
