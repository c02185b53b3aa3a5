/*
 * Leads the first turn in three stages: a hit from 13 to 9, two explanations about the bar, and a
 * move of the same checker from 9 to 8. HandleFirstTurn picks the stage from the number of dice
 * left and a saved flag. The explanations are chained by callbacks, and the last one sets the flag
 * and calls TryDisplayTooltip again to reach the final move.
 */
namespace Kestrune.Client.Features.Tutorial;

/// <summary>The third lesson: hit a single checker, and see what happens to it.</summary>
public sealed class SchoolingTooltipGameControllerGameThree : SchoolingTooltipGameControllerBase
{
    public const string SAVE_KEY_OPPONENT_EAT_TOOLTIP = "Opponent eat save key";

    private const int TURN_1_MOVE_1_START_TRIANGLE = 13;
    private const int TURN_1_MOVE_1_END_TRIANGLE = 9;
    /// <summary>
    /// This is the point where the first move ends, so the two moves work only in this order, with
    /// 4 pips and then 1.
    /// </summary>
    private const int TURN_1_MOVE_2_START_TRIANGLE = 9;
    private const int TURN_1_MOVE_2_END_TRIANGLE = 8;
    private const float OPPONENT_BAR_TIMEOUT = 5;

    /// <summary>The explanations of the third lesson.</summary>
    public enum eTooltipsGame3
    {
        TURN_1_MOVE_1 = 0,
        OPPONENT_BAR = 1,
        OPPONENT_BAR_2 = 2,
        TURN_1_MOVE_2 = 3,
    }

    protected override SceneObjectRef startingSequence => Bg.assets.templates.schoolingGameTwoThreeHowToPlay;

    public override bool CanShowHint() => !IsTurn(FIRST_TURN_COUNT);

    public override void OnRollDiceCompleteWithValidDices() => HandleUndoButtonState(FIRST_TURN_COUNT + 1);

    public override void OnStartTurn() => TryDisplayTooltip();

    public override void TryDisplayTooltip()
    {
        base.TryDisplayTooltip();
        if (IsTurn(FIRST_TURN_COUNT))
            HandleFirstTurn();
    }

    protected override void ResetGameSaveBools() => SetBool(SAVE_KEY_OPPONENT_EAT_TOOLTIP, false);

    protected override void OnReconnect()
    {
        base.OnReconnect();
        HandleUndoButtonState(FIRST_TURN_COUNT + 1);
    }

    private void HandleFirstTurn()
    {
        // With one die left, the flag decides: unset, it starts the explanations; set, it leads
        // the second move. A player who returns after reading them therefore goes straight to that
        // move.
        if (validDiceCount == 2)
        {
            schooling.ReportSchoolingBaseEvent(BgTrackedEvent.Schooling_in_game_message_5_hit_opponent);
            LeadMove(Find(eTooltipsGame3.TURN_1_MOVE_1), TURN_1_MOVE_1_START_TRIANGLE, TURN_1_MOVE_1_END_TRIANGLE);
        }
        else if (validDiceCount == 1 && !GetBool(SAVE_KEY_OPPONENT_EAT_TOOLTIP))
            Explain(
                eTooltipsGame3.OPPONENT_BAR,
                SchoolingTooltipGameView.About.OpponentBar,
                () => Explain(eTooltipsGame3.OPPONENT_BAR_2, SchoolingTooltipGameView.About.WayIn, OnExplained)
            );
        else if (validDiceCount == 1)
            LeadMove(Find(eTooltipsGame3.TURN_1_MOVE_2), TURN_1_MOVE_2_START_TRIANGLE, TURN_1_MOVE_2_END_TRIANGLE);
    }

    private Node? Find(eTooltipsGame3 id) => tooltipView?.GetTooltip(id);

    /// <summary>
    /// A click ends the explanation, or else time does: the view adds its 0.6 seconds of reading
    /// time to the 5 given here, so it closes after 5.6. Either way the next step runs.
    /// </summary>
    private void Explain(eTooltipsGame3 id, SchoolingTooltipGameView.About about, Action then) =>
        tooltipView?.ShowTooltipEndedByUserClickAndTimedOut(Find(id), then, OPPONENT_BAR_TIMEOUT, about);

    private void OnExplained()
    {
        // Saved only after the second explanation, so a player who leaves between the two gets
        // both again. It must precede the call below, which would otherwise start the first one
        // anew.
        SetBool(SAVE_KEY_OPPONENT_EAT_TOOLTIP, true);
        TryDisplayTooltip();
    }
}
