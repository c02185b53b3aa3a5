using static Kestrune.Client.Features.Tutorial.SchoolingTooltipGameControllerGameOne;

namespace Kestrune.Client.Features.Tutorial;

/// <summary>The short tutorial: leads the player through both moves of the first turn, and then lets them play alone.</summary>
public sealed class SchoolingTooltipGameControllerGameAlternative : SchoolingTooltipGameControllerBase
{
    private const string SAVE_KEY_START_SEQUENCE_SHOWN = "Start sequence alternative save key";
    private const int FIRST_TURN_COUNT = 1;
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
        tooltipView?.Cleanup();
        if (!IsTurn(FIRST_TURN_COUNT))
            return;
        if (validDiceCount == 2)
            LeadMove(
                Find(
                    isSingleTap
                        ? eTooltipsGame1.TURN_1_MOVE_1_SINGLE_CLICK_CHECKER
                        : eTooltipsGame1.TURN_1_MOVE_1_DOUBLE_CLICK_CHECKER_PART_1
                ),
                TURN_1_MOVE_1_START_TRIANGLE,
                TURN_1_MOVE_1_END_TRIANGLE,
                Find(eTooltipsGame1.TURN_1_MOVE_1_DOUBLE_CLICK_CHECKER_PART_2)
            );
        else if (validDiceCount == 1)
            LeadMove(Find(eTooltipsGame1.TURN_1_MOVE_2), TURN_1_MOVE_2_START_TRIANGLE, TURN_1_MOVE_2_END_TRIANGLE);
        else if (IsWaitingForUserToPressDone())
            tooltipView?.FtueDone(Find(eTooltipsGame1.CLICK_DONE));
    }

    protected override void ResetGameSaveBools() => SetBool(SAVE_KEY_START_SEQUENCE_SHOWN, false);

    protected override void OnReconnect()
    {
        base.OnReconnect();
        if (IsTurn(FIRST_TURN_COUNT))
            HideUndo();
    }

    private Node? Find(eTooltipsGame1 id) => tooltipView?.GetTooltip(id);
}
