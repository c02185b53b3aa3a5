namespace Kestrune.Client.Features.Tutorial;

/// <summary>The first lesson: tap a checker to move it, bring all of them home, and bear them off.</summary>
public sealed class SchoolingTooltipGameControllerGameOne : SchoolingTooltipGameControllerBase
{
    public const string SAVE_KEY_BEAR_OFF_SHOWN = "Bear off save key";

    private const int SECOND_TURN_COUNT = 3;
    private const int TURN_1_MOVE_1_START_TRIANGLE = 12;
    private const int TURN_1_MOVE_1_END_TRIANGLE = 6;
    private const int TURN_1_MOVE_2_START_TRIANGLE = 12;
    private const int TURN_1_MOVE_2_END_TRIANGLE = 7;
    private const int TURN_2_MOVE_1_START_TRIANGLE = 12;
    private const int TURN_2_MOVE_1_END_TRIANGLE = 6;

    /// <summary>The turn from which the player can ask for hints and take moves back.</summary>
    private const int FREE_TURN = 4;

    /// <summary>The explanations of the first lesson. The short tutorial uses some of them, too.</summary>
    public enum eTooltipsGame1
    {
        TURN_1_MOVE_1_SINGLE_CLICK_CHECKER = 0,
        TURN_1_MOVE_1_DOUBLE_CLICK_CHECKER_PART_1 = 1,
        TURN_1_MOVE_1_DOUBLE_CLICK_CHECKER_PART_2 = 2,
        TURN_1_MOVE_2 = 3,
        CLICK_DONE = 4,
        ADVANCE_ALL_YOUR_CHECKERS = 5,
        BEAR_OFF = 6,
    }

    protected override SceneObjectRef startingSequence => Bg.assets.templates.schoolingNormalHowToPlay;

    public override bool CanShowHint() => turnCount >= FREE_TURN;

    public override void OnRollDiceCompleteWithValidDices()
    {
        HandleUndoButtonState(FREE_TURN);
        if (IsTurn(SECOND_TURN_COUNT))
        {
            // A tester may have thrown the dice without the button at which the hand points.
            tooltipView?.Cleanup();
            TryDisplayTooltip();
        }
        else
            TryShowBearOffTooltip();
    }

    public override void OnStartTurn()
    {
        // In the first turn, the player didn't need this button.
        if (IsTurn(SECOND_TURN_COUNT))
            tooltipView?.PointAtRollButton();
    }

    public override void OnMoveChceker()
    {
        if (validDiceCount > 0)
            TryShowBearOffTooltip();
    }

    public override void TryDisplayTooltip()
    {
        base.TryDisplayTooltip();
        if (IsTurn(FIRST_TURN_COUNT))
            TryShowFirstTurnForcedMoves();
        else if (IsTurn(SECOND_TURN_COUNT))
            TryShowSecondTurnForcedMoves();
    }

    protected override void ResetGameSaveBools() => SetBool(SAVE_KEY_BEAR_OFF_SHOWN, false);

    protected override void OnReconnect()
    {
        base.OnReconnect();
        TryShowBearOffTooltip();
        HandleUndoButtonState(FREE_TURN);
    }

    private void TryShowFirstTurnForcedMoves()
    {
        if (validDiceCount == 2)
            schooling.ReportSchoolingBaseEvent(BgTrackedEvent.Schooling_in_game_message_1_how_to_move_checkers);
        LeadFirstTurn(
            (TURN_1_MOVE_1_START_TRIANGLE, TURN_1_MOVE_1_END_TRIANGLE),
            (TURN_1_MOVE_2_START_TRIANGLE, TURN_1_MOVE_2_END_TRIANGLE)
        );
    }

    /// <summary>
    /// Leads the player through the first move of their second turn. For the other move, a hand only points at a checker.
    /// </summary>
    private void TryShowSecondTurnForcedMoves()
    {
        if (validDiceCount == 2)
        {
            schooling.ReportSchoolingBaseEvent(BgTrackedEvent.Schooling_in_game_message_2_move_checkers_to_base);
            LeadMove(
                Find(eTooltipsGame1.ADVANCE_ALL_YOUR_CHECKERS),
                TURN_2_MOVE_1_START_TRIANGLE,
                TURN_2_MOVE_1_END_TRIANGLE
            );
        }
        else if (validDiceCount == 1 && FindNextMove() is { } point)
            tooltipView?.PointAtChecker(point);
    }

    /// <summary>Explains once in a game how checkers are borne off, as soon as that is possible.</summary>
    private void TryShowBearOffTooltip()
    {
        if (validDiceCount == 0 || GetBool(SAVE_KEY_BEAR_OFF_SHOWN) || !AreAllCheckersInHomeBase())
            return;
        Bg.Report($"{GetType().Name} {nameof(TryShowBearOffTooltip)}");
        if (TryGetValidBearOffMove() is not [var (from, to), ..])
        {
            Bg.Report($"{GetType().Name} {nameof(TryShowBearOffTooltip)} no bear off moves available");
            tooltipView?.Cleanup();
            return;
        }
        schooling.ReportSchoolingBaseEvent(BgTrackedEvent.Schooling_in_game_message_3_bear_off);
        LeadMove(Find(eTooltipsGame1.BEAR_OFF), from, to, then: FinishBearOff);
        tooltipView?.CelebrateHome();
    }

    /// <summary>
    /// Lets the player go on after the first checker was borne off. A hand points at the next checker that can move, since
    /// players easily miss that checkers can also move inside the home.
    /// </summary>
    private void FinishBearOff()
    {
        SetBool(SAVE_KEY_BEAR_OFF_SHOWN, true);
        RestoreUndo();
        if (FindNextMove() is { } point)
            tooltipView?.PointAtChecker(point);
        tooltipView?.HelpAfterWrongChecker(FindNextMove);
    }
}
