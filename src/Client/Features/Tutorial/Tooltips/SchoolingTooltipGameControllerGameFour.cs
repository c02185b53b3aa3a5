/*
 * Teaches dragging with the first move of the first turn, 13 to 9, and leaves the second move to
 * the player after a note about the dice. TryDisplayTooltip runs again after the drag, and the
 * number of dice left decides which step comes. The explanations shared with the other lesson are
 * tried after each roll that gives valid dice.
 */
namespace Kestrune.Client.Features.Tutorial;

/// <summary>The fourth lesson: checkers can be dragged, too.</summary>
public sealed class SchoolingTooltipGameControllerGameFour : SchoolingTooltipGameControllerFourFiveBase
{
    private const int TURN_1_MOVE_1_START_TRIANGLE = 13;
    private const int TURN_1_MOVE_1_END_TRIANGLE = 9;

    /// <summary>The explanations of the fourth lesson.</summary>
    public enum eTooltipsGame4
    {
        TURN_1_MOVE_1_DRAG_CHECKER = 0,
        TURN_1_MOVE_2_PLAY_HAND = 1,
    }

    public override void OnRollDiceCompleteWithValidDices()
    {
        TryDisplayTooltip();
        TryShowSharedTooltips();
    }

    public override void OnMoveChceker() => HandleUndoButtonState(FIRST_TURN_COUNT + 1);

    public override void TryDisplayTooltip()
    {
        base.TryDisplayTooltip();
        if (IsTurn(FIRST_TURN_COUNT))
            HandleFirstTurn();
    }

    private void HandleFirstTurn()
    {
        // Two dice left mean that the drag is still to come; it takes 13 - 9 = 4 pips. One left
        // leads to the note about the dice.
        if (validDiceCount == 2)
        {
            schooling.ReportSchoolingBaseEvent(BgTrackedEvent.Schooling_in_game_message_6_drag);
            tooltipView?.FtueDrag(
                tooltipView.GetTooltip(eTooltipsGame4.TURN_1_MOVE_1_DRAG_CHECKER),
                TURN_1_MOVE_1_START_TRIANGLE,
                TURN_1_MOVE_1_END_TRIANGLE,
                () =>
                {
                    HideUndo();
                    TryDisplayTooltip();
                }
            );
        }
        else if (validDiceCount == 1)
            tooltipView?.ShowTooltipEndedByUserClick(
                tooltipView.GetTooltip(eTooltipsGame4.TURN_1_MOVE_2_PLAY_HAND),
                LetPlay,
                SchoolingTooltipGameView.About.Dice
            );
    }

    /// <summary>Lets the player make the second move freely. Hints come with the next turn.</summary>
    private void LetPlay()
    {
        HideUndo();
        // The method itself is passed, not its result, so the search runs afresh at each refused
        // checker and fits the board of that moment. When it finds nothing, no hand appears.
        tooltipView?.HelpAfterWrongChecker(FindNextMove);
    }
}
