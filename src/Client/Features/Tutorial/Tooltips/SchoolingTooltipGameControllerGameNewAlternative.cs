namespace Kestrune.Client.Features.Tutorial;

/// <summary>
/// The first game for players who know backgammon: leads through two moves, and then explains some rules when they first
/// matter. All of it can be skipped. The second game has no explanations.
/// </summary>
public sealed class SchoolingTooltipGameControllerGameNewAlternative : SchoolingTooltipGameControllerBase
{
    private const string SAVE_KEY_START_SEQUENCE_SHOWN = "Start sequence new alternative save key";
    private const string SAVE_KEY_BAR_INFO = "NewAlt bar info shown";
    private const string SAVE_KEY_BEAR_OFF_INFO = "NewAlt bear off info shown";
    private const string SAVE_KEY_DOUBLE_ROLL_INFO = "NewAlt double roll info shown";
    private const string SAVE_KEY_AFTER_FIRST_DONE_INFO = "NewAlt after first done shown";
    private const int FIRST_GAME_TIER_ORDER = 1;
    private const int TURN_1_MOVE_1_START_TRIANGLE = 13;
    private const int TURN_1_MOVE_1_END_TRIANGLE = 7;
    private const int TURN_1_MOVE_2_START_TRIANGLE = 8;
    private const int TURN_1_MOVE_2_END_TRIANGLE = 7;
    private const float INFO_TOOLTIP_TIMEOUT = 4;
    private const float AFTER_FIRST_DONE_ANIMATION_DURATION = 3;

    private bool _tutorialSkipped;

    /// <summary>The explanations in the first game for players who know backgammon.</summary>
    public enum eTooltipsNewAlternative
    {
        TURN_1_MOVE_1 = 0,
        TURN_1_MOVE_2 = 1,
        BAR_INFO = 2,
        BEAR_OFF_INFO = 3,
        DOUBLE_ROLL_INFO = 4,
        AFTER_FIRST_DONE = 5,
    }

    /// <summary>
    /// Whether there are explanations: only in the first game, until they are skipped. After a lost connection they are back.
    /// </summary>
    public bool isTeaching => TierOrder == FIRST_GAME_TIER_ORDER && !_tutorialSkipped;

    private static int TierOrder => game.tutorialModel?.tierOrderId ?? 0;

    /// <summary>Ends the explanations. The game goes on like any other.</summary>
    public void SkipTutorial()
    {
        if (_tutorialSkipped)
            return;
        Bg.Report("[NEW_FTUE] tooltip ctrl SkipTutorial");
        _tutorialSkipped = true;
        foreach (
            var key in new[]
            {
                SAVE_KEY_BAR_INFO,
                SAVE_KEY_BEAR_OFF_INFO,
                SAVE_KEY_DOUBLE_ROLL_INFO,
                SAVE_KEY_AFTER_FIRST_DONE_INFO,
            }
        )
            SetBool(key, true);
        tooltipsView?.Cleanup();
        tooltipsView?.ShowSkipButton(false);
        Bg.V.game?.TutorialUnlock();
        RestoreUndo();
    }

    public override bool CanShowHint() => true;

    public override void OnRollDiceCompleteWithValidDices()
    {
        Bg.Report(
            $"[NEW_FTUE] tooltip ctrl OnRollDiceCompleteWithValidDices tierOrderId={TierOrder} turnCount={turnCount} validDiceCount={validDiceCount}"
        );
        if (!isTeaching)
            return;
        HandleUndoButtonState(FIRST_TURN_COUNT + 1);
        TryDisplayTooltip();
    }

    public override void OnMoveChceker()
    {
        if (isTeaching && !IsTurn(FIRST_TURN_COUNT))
            TryShowBearOffInfoTooltip();
    }

    public override void OnDone()
    {
        Bg.Report($"[NEW_FTUE] tooltip ctrl OnDone tierOrderId={TierOrder} turnCount={turnCount}");
        if (isTeaching)
            ShowInfoTooltip(
                eTooltipsNewAlternative.AFTER_FIRST_DONE,
                SAVE_KEY_AFTER_FIRST_DONE_INFO,
                AFTER_FIRST_DONE_ANIMATION_DURATION
            );
    }

    public override void TryDisplayTooltip()
    {
        Bg.Report(
            $"[NEW_FTUE] tooltip ctrl TryDisplayTooltip tierOrderId={TierOrder} turnCount={turnCount} validDiceCount={validDiceCount} isPlayerTurn={isPlayerTurn}"
        );
        base.TryDisplayTooltip();
        if (isTeaching && (TryShowFirstTurnForcedMoves() || TryShowFreeGameInfoTooltip()))
            return;
        tooltipsView?.Cleanup();
        // The player may have skipped the explanations during a move through which they were led.
        if (!isTeaching)
            RestoreUndo();
    }

    protected override void ResetGameSaveBools() => SetBool(SAVE_KEY_START_SEQUENCE_SHOWN, false);

    protected override void OnReconnect()
    {
        Bg.Report($"[NEW_FTUE] tooltip ctrl OnReconnect turnCount={turnCount}");
        base.OnReconnect();
        if (IsTurn(FIRST_TURN_COUNT))
            HideUndo();
    }

    protected override void OnStarted()
    {
        // The first moves are explained anew even to a player who has skipped them before.
        if (isTeaching && (turnCount <= FIRST_TURN_COUNT || !GetBool(SAVE_KEY_AFTER_FIRST_DONE_INFO)))
            tooltipView?.ShowSkipButton(true);
    }

    private bool TryShowFirstTurnForcedMoves()
    {
        if (!IsTurn(FIRST_TURN_COUNT) || !isPlayerTurn || validDiceCount is not (1 or 2))
            return false;
        var (id, from, to) =
            validDiceCount == 2
                ? (eTooltipsNewAlternative.TURN_1_MOVE_1, TURN_1_MOVE_1_START_TRIANGLE, TURN_1_MOVE_1_END_TRIANGLE)
                : (eTooltipsNewAlternative.TURN_1_MOVE_2, TURN_1_MOVE_2_START_TRIANGLE, TURN_1_MOVE_2_END_TRIANGLE);
        Bg.Report($"[NEW_FTUE] forced move {3 - validDiceCount} -> triangle {from}");
        tooltipView?.Cleanup();
        LeadMove(tooltipView?.GetTooltip(id), from, to);
        tooltipView?.LightPlayerCheckers();
        return true;
    }

    private bool TryShowFreeGameInfoTooltip() =>
        isPlayerTurn && (TryShowBarInfoTooltip() || TryShowBearOffInfoTooltip() || TryShowDoubleRollInfoTooltip());

    private bool TryShowBarInfoTooltip() =>
        game.PlayerHasCheckersOnBar() && ShowInfoTooltip(eTooltipsNewAlternative.BAR_INFO, SAVE_KEY_BAR_INFO);

    private bool TryShowDoubleRollInfoTooltip() =>
        game.dices is [var first, var second, ..]
        && first == second
        && ShowInfoTooltip(eTooltipsNewAlternative.DOUBLE_ROLL_INFO, SAVE_KEY_DOUBLE_ROLL_INFO);

    private bool TryShowBearOffInfoTooltip()
    {
        if (
            !AreAllCheckersInHomeBase()
            || !ShowInfoTooltip(eTooltipsNewAlternative.BEAR_OFF_INFO, SAVE_KEY_BEAR_OFF_INFO)
        )
            return false;
        tooltipView?.CelebrateHome();
        return true;
    }

    /// <summary>Shows an explanation that each player gets only once; false when it doesn't appear now.</summary>
    private bool ShowInfoTooltip(eTooltipsNewAlternative id, string saveKey, float seconds = INFO_TOOLTIP_TIMEOUT)
    {
        if (GetBool(saveKey) || tooltipView?.GetTooltip(id) is not { } tooltip)
            return false;
        Bg.Report($"[NEW_FTUE] info tooltip {id} shown");
        SetBool(saveKey, true);
        tooltipView.ShowTooltipEndedByUserClickAndTimedOut(tooltip, null, seconds);
        return true;
    }
}
