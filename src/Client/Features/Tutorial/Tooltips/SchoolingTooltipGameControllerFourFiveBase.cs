namespace Kestrune.Client.Features.Tutorial;

/// <summary>The last two lessons explain, whenever it first happens, how a hit checker comes back, and that a race is nearly won.</summary>
public abstract class SchoolingTooltipGameControllerFourFiveBase : SchoolingTooltipGameControllerBase
{
    public const string SAVE_KEY_PLAYER_EATEN_TOOLTIP = "PlayerEatenTooltipShown";
    public const string SAVE_KEY_BRENNIC_FEEDBACK_TOOLTIP = "GameFourBrennicFeedbackTooltipShown";

    protected const int FIRST_TURN_COUNT = 1;

    private const int CAN_SHOW_BRENNIC_FEEDBACK_FROM_TURN_AND_ABOVE = 3;
    private const float BRENNIC_FEEDBACK_TIMEOUT = 4;
    private const int NearlyHome = 30;

    private bool _isInTooltip;

    public override bool CanShowHint() => !IsTurn(FIRST_TURN_COUNT) && !_isInTooltip;

    /// <summary>For testers: both are told again.</summary>
    public static void ForgetSharedTooltips()
    {
        foreach (var key in new[] { SAVE_KEY_PLAYER_EATEN_TOOLTIP, SAVE_KEY_BRENNIC_FEEDBACK_TOOLTIP })
            Bg.M.localData.SaveBool(key + Bg.M.player.user_id, false);
    }

    protected void TryShowSharedTooltips()
    {
        TryShowPlayerEatenTooltip();
        TryShowBrennicFeedbackTooltip();
        HideUndoBefore(FIRST_TURN_COUNT + 1);
    }

    protected override void OnReconnect()
    {
        base.OnReconnect();
        TryShowSharedTooltips();
    }

    private void TryShowPlayerEatenTooltip()
    {
        if (!isPlayerTurn || GetBool(SAVE_KEY_PLAYER_EATEN_TOOLTIP) || !game.PlayerHasCheckersOnBar())
            return;
        if (validDiceCount == 0 || GetOutOfEatenMove() is not [var (from, to), ..])
            return;
        Bg.Report($"{nameof(TryShowPlayerEatenTooltip)} has valid move,from:{from} to:{to}");
        schooling.ReportSchoolingBaseEvent(BgTrackedEvent.Schooling_in_game_message_7_player_hit);
        _isInTooltip = true;
        tooltipView?.FtueExitBar(
            tooltipView.GetTooltip(eTooltipsShared.PLAYER_BEING_EATEN),
            25 - to,
            () =>
            {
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
        var isAhead =
            game.playerPointsToWin < game.opponentPointsToWin && game.playerPointsToWin < NearlyHome && !_isInTooltip;
        if (turnCount < CAN_SHOW_BRENNIC_FEEDBACK_FROM_TURN_AND_ABOVE || !isAhead || !isPlayerTurn)
            return;
        if (GetBool(SAVE_KEY_BRENNIC_FEEDBACK_TOOLTIP))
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

/// <summary>The fourth lesson: checkers can be dragged, too.</summary>
public sealed class SchoolingTooltipGameControllerGameFour : SchoolingTooltipGameControllerFourFiveBase
{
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

    public override void OnMoveChceker() => HideUndoBefore(FIRST_TURN_COUNT + 1);

    public override void TryDisplayTooltip()
    {
        base.TryDisplayTooltip();
        if (!IsTurn(FIRST_TURN_COUNT))
            return;
        if (validDiceCount == 2)
        {
            schooling.ReportSchoolingBaseEvent(BgTrackedEvent.Schooling_in_game_message_6_drag);
            tooltipView?.FtueDrag(
                tooltipView.GetTooltip(eTooltipsGame4.TURN_1_MOVE_1_DRAG_CHECKER),
                13,
                9,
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
                HideUndo,
                SchoolingTooltipGameView.About.Dice
            );
    }
}

/// <summary>The fifth lesson: two checkers on a point are a wall. Then a whole game.</summary>
public sealed class SchoolingTooltipGameControllerGameFive : SchoolingTooltipGameControllerFourFiveBase
{
    public const string SAVE_KEY_SEEN_BRENNIC_MESSAGE = "Game5BrennicMessageSeen";

    private const float BRENNIC_MESSAGE_TIMEOUT = 4;

    public enum eTooltipsGame5
    {
        BRENNIC_MESSAGE = 0,
        TURN_1_MOVE_1 = 1,
        TURN_1_MOVE_2 = 2,
    }

    public override void OnRollDiceCompleteWithValidDices()
    {
        TryShowSharedTooltips();
        TryDisplayTooltip();
    }

    public override void TryDisplayTooltip()
    {
        base.TryDisplayTooltip();
        if (!IsTurn(FIRST_TURN_COUNT))
            return;
        if (!GetBool(SAVE_KEY_SEEN_BRENNIC_MESSAGE))
        {
            schooling.ReportSchoolingBaseEvent(BgTrackedEvent.Schooling_in_game_message_8_ostrelle_message);
            tooltipView?.ShowTooltipEndedByUserClickAndTimedOut(
                Find(eTooltipsGame5.BRENNIC_MESSAGE),
                OnMessageSeen,
                BRENNIC_MESSAGE_TIMEOUT
            );
            return;
        }
        SetUsable(true);
        if (validDiceCount == 2)
        {
            schooling.ReportSchoolingBaseEvent(BgTrackedEvent.Schooling_in_game_message_9_setup_block);
            LeadMove(Find(eTooltipsGame5.TURN_1_MOVE_1), 8, 5);
        }
        else if (validDiceCount == 1)
        {
            schooling.ReportSchoolingBaseEvent(BgTrackedEvent.Schooling_in_game_message_10_setup_block_2);
            LeadMove(Find(eTooltipsGame5.TURN_1_MOVE_2), 6, 5);
        }
    }

    protected override void ResetGameSaveBools() => SetBool(SAVE_KEY_SEEN_BRENNIC_MESSAGE, false);

    protected override void Initialize()
    {
        base.Initialize();
        if (!_isInReconnect)
            SetUsable(false);
    }

    private Node? Find(eTooltipsGame5 id) => tooltipView?.GetTooltip(id);

    private void OnMessageSeen()
    {
        SetBool(SAVE_KEY_SEEN_BRENNIC_MESSAGE, true);
        TryDisplayTooltip();
    }

    private static void SetUsable(bool value)
    {
        if (Bg.V.game is not { } view)
            return;
        view.footer.SetResignInteractable(value);
        view.board.SetInteractable(value && game.isPlayersTurn && game.HasValidMoves());
    }
}
