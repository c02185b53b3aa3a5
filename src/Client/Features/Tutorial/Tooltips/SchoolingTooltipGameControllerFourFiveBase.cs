/*
 * Shows two explanations that the last two lessons share, each guarded by a saved flag so that it
 * isn't repeated once it is finished. TryShowSharedTooltips is the entry: it tries the one about a
 * hit checker first, then the one about the race. Both raise _isInTooltip while they are open,
 * which switches hints off and keeps the second from opening over the first. Their callbacks lower
 * it again and save the flag.
 */
namespace Kestrune.Client.Features.Tutorial;

/// <summary>
/// Base of the last two lessons. They also explain once how a hit checker comes back, and once that a race is nearly won.
/// </summary>
public abstract class SchoolingTooltipGameControllerFourFiveBase : SchoolingTooltipGameControllerBase
{
    public const string SAVE_KEY_PLAYER_EATEN_TOOLTIP = "PlayerEatenTooltipShown";
    public const string SAVE_KEY_BRENNIC_FEEDBACK_TOOLTIP = "GameFourBrennicFeedbackTooltipShown";

    private const int CAN_SHOW_BRENNIC_FEEDBACK_FROM_TURN_AND_ABOVE = 3;
    private const float BRENNIC_FEEDBACK_TIMEOUT = 4;
    private const int NearlyHome = 30;

    /// <summary>Whether an explanation is shown during which there are no hints.</summary>
    private bool _isInTooltip
    {
        get;
        set
        {
            field = value;
            // CanShowHint reads this flag, so the button is refreshed only after the field has its
            // new value.
            Bg.V.game?.moveHintsButton?.UpdateView();
        }
    }

    public override bool CanShowHint() => !IsTurn(FIRST_TURN_COUNT) && !_isInTooltip;

    /// <summary>Lets the explanations that the last two lessons share be shown again.</summary>
    public static void ForgetSharedTooltips()
    {
        // The user's id is part of each key, so this resets the flags of the current player only.
        foreach (var key in new[] { SAVE_KEY_PLAYER_EATEN_TOOLTIP, SAVE_KEY_BRENNIC_FEEDBACK_TOOLTIP })
            Bg.M.localData.SaveBool(key + Bg.M.player.user_id, false);
    }

    protected void TryShowSharedTooltips()
    {
        TryShowPlayerEatenTooltip();
        TryShowBrennicFeedbackTooltip();
        HandleUndoButtonState(FIRST_TURN_COUNT + 1);
    }

    protected override void OnReconnect()
    {
        base.OnReconnect();
        TryShowSharedTooltips();
    }

    private static bool HasOpponentEatenPlayer() => game.PlayerHasCheckersOnBar();

    /// <summary>
    /// The player must be strictly ahead and below 30 points: 29 against 40 qualifies, but 30
    /// against 40 and 29 against 29 don't.
    /// </summary>
    private static bool ShouldShowBrennicFeedback() =>
        game.playerPointsToWin < game.opponentPointsToWin && game.playerPointsToWin < NearlyHome;

    private void TryShowPlayerEatenTooltip()
    {
        if (!isPlayerTurn || GetBool(SAVE_KEY_PLAYER_EATEN_TOOLTIP) || !HasOpponentEatenPlayer())
            return;
        // The first way in is used. If no die is left or no checker can enter, the flag stays
        // unsaved, so a later turn can still explain it.
        if (validDiceCount == 0 || GetOutOfEatenMove() is not [var (from, to), ..])
            return;
        Bg.Report($"{nameof(TryShowPlayerEatenTooltip)} has valid move,from:{from} to:{to}");
        schooling.ReportSchoolingBaseEvent(BgTrackedEvent.Schooling_in_game_message_7_player_hit);
        _isInTooltip = true;
        // The bar counts as point 25, so a checker that enters on point 22 uses 25 - 22 = 3, and
        // the die for 3 is lit.
        tooltipView?.FtueExitBar(
            tooltipView.GetTooltip(eTooltipsShared.PLAYER_BEING_EATEN),
            25 - to,
            () =>
            {
                // With single tap, the checker has already entered when this runs. Otherwise the
                // tap has only chosen it, and the player must still be asked for the target point
                // before OnEntered may save the flag.
                _isInTooltip = false;
                if (isSingleTap)
                    OnEntered();
                else
                    CompleteDoubleClick(null, 25, to, OnEntered);
            }
        );
    }

    private void OnEntered()
    {
        SetBool(SAVE_KEY_PLAYER_EATEN_TOOLTIP, true);
        TryDisplayTooltip();
    }

    private void TryShowBrennicFeedbackTooltip()
    {
        // This also stops the race explanation when the one about the hit checker was opened just
        // before in the same call.
        if (turnCount < CAN_SHOW_BRENNIC_FEEDBACK_FROM_TURN_AND_ABOVE || !isPlayerTurn || _isInTooltip)
            return;
        if (GetBool(SAVE_KEY_BRENNIC_FEEDBACK_TOOLTIP) || !ShouldShowBrennicFeedback())
            return;
        _isInTooltip = true;
        tooltipView?.ShowTooltipEndedByUserClickAndTimedOut(
            tooltipView.GetTooltip(eTooltipsShared.BRENNIC_FEEDBACK),
            () =>
            {
                _isInTooltip = false;
                SetBool(SAVE_KEY_BRENNIC_FEEDBACK_TOOLTIP, true);
            },
            BRENNIC_FEEDBACK_TIMEOUT
        );
    }
}
