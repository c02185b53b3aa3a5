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
        HandleUndoButtonState(FIRST_TURN_COUNT + 1);
    }

    protected override void OnReconnect()
    {
        base.OnReconnect();
        TryShowSharedTooltips();
    }

    private static bool HasOpponentEatenPlayer() => game.PlayerHasCheckersOnBar();

    private static bool ShouldShowBrennicFeedback() =>
        game.playerPointsToWin < game.opponentPointsToWin && game.playerPointsToWin < NearlyHome;

    private void TryShowPlayerEatenTooltip()
    {
        if (!isPlayerTurn || GetBool(SAVE_KEY_PLAYER_EATEN_TOOLTIP) || !HasOpponentEatenPlayer())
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

/// <summary>The fourth lesson: checkers can be dragged, too.</summary>
public sealed class SchoolingTooltipGameControllerGameFour : SchoolingTooltipGameControllerFourFiveBase
{
    private const int TURN_1_MOVE_1_START_TRIANGLE = 13;
    private const int TURN_1_MOVE_1_END_TRIANGLE = 9;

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

    /// <summary>His first free move: hints come with the next turn.</summary>
    private void LetPlay()
    {
        HideUndo();
        tooltipView?.HelpAfterWrongChecker(FindRearmostMove);
    }
}

/// <summary>The fifth lesson: two checkers on a point are a wall. Then a whole game.</summary>
public sealed class SchoolingTooltipGameControllerGameFive : SchoolingTooltipGameControllerFourFiveBase
{
    public const string SAVE_KEY_SEEN_BRENNIC_MESSAGE = "Game5BrennicMessageSeen";

    private const float BRENNIC_MESSAGE_TIMEOUT = 4;
    private const int TURN_1_MOVE_1_START_TRIANGLE = 8;
    private const int TURN_1_MOVE_1_END_TRIANGLE = 5;
    private const int TURN_1_MOVE_2_START_TRIANGLE = 6;
    private const int TURN_1_MOVE_2_END_TRIANGLE = 5;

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
        if (GetBool(SAVE_KEY_SEEN_BRENNIC_MESSAGE))
            HandleFirstTurn();
        else
            CreateBrennicMessageView();
    }

    protected override void ResetGameSaveBools() => SetBool(SAVE_KEY_SEEN_BRENNIC_MESSAGE, false);

    protected override void Initialize()
    {
        base.Initialize();
        if (!_isInReconnect)
            SetUsable(false);
    }

    private Node? Find(eTooltipsGame5 id) => tooltipView?.GetTooltip(id);

    private void CreateBrennicMessageView()
    {
        schooling.ReportSchoolingBaseEvent(BgTrackedEvent.Schooling_in_game_message_8_ostrelle_message);
        tooltipView?.ShowTooltipEndedByUserClickAndTimedOut(
            Find(eTooltipsGame5.BRENNIC_MESSAGE),
            OnMessageSeen,
            BRENNIC_MESSAGE_TIMEOUT
        );
    }

    private void HandleFirstTurn()
    {
        SetUsable(true);
        if (validDiceCount == 2)
        {
            schooling.ReportSchoolingBaseEvent(BgTrackedEvent.Schooling_in_game_message_9_setup_block);
            LeadMove(Find(eTooltipsGame5.TURN_1_MOVE_1), TURN_1_MOVE_1_START_TRIANGLE, TURN_1_MOVE_1_END_TRIANGLE);
        }
        else if (validDiceCount == 1)
        {
            schooling.ReportSchoolingBaseEvent(BgTrackedEvent.Schooling_in_game_message_10_setup_block_2);
            LeadMove(Find(eTooltipsGame5.TURN_1_MOVE_2), TURN_1_MOVE_2_START_TRIANGLE, TURN_1_MOVE_2_END_TRIANGLE);
        }
    }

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
