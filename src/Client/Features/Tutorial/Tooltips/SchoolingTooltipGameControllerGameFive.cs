/*
 * Opens the first turn with a message and then leads the player through two moves that build a
 * block on point 5. A saved flag tells the two stages apart: OnMessageSeen sets it and calls
 * TryDisplayTooltip again, which then goes on to the moves. In a game that isn't rejoined,
 * Initialize locks the board and the resign button, and HandleFirstTurn releases them. Later turns
 * bring only the shared explanations.
 */
namespace Kestrune.Client.Features.Tutorial;

/// <summary>The fifth lesson: two checkers on a point block it. Then follows a whole game.</summary>
public sealed class SchoolingTooltipGameControllerGameFive : SchoolingTooltipGameControllerFourFiveBase
{
    public const string SAVE_KEY_SEEN_BRENNIC_MESSAGE = "Game5BrennicMessageSeen";

    private const float BRENNIC_MESSAGE_TIMEOUT = 4;
    private const int TURN_1_MOVE_1_START_TRIANGLE = 8;
    private const int TURN_1_MOVE_1_END_TRIANGLE = 5;
    private const int TURN_1_MOVE_2_START_TRIANGLE = 6;
    private const int TURN_1_MOVE_2_END_TRIANGLE = 5;

    /// <summary>The explanations of the fifth lesson.</summary>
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
        // Only HandleFirstTurn unlocks here, and it runs in the first turn alone. A game rejoined
        // in a later turn would therefore stay locked by this call.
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
            BRENNIC_MESSAGE_TIMEOUT,
            SchoolingTooltipGameView.About.Board
        );
    }

    private void HandleFirstTurn()
    {
        SetUsable(true);
        // The number of dice left picks the step. With two, the player moves 8 to 5 (3 pips); with
        // one, 6 to 5 (1 pip). Any other count shows nothing.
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
        // The flag must be set before the call below, which would otherwise open the message
        // again.
        SetBool(SAVE_KEY_SEEN_BRENNIC_MESSAGE, true);
        TryDisplayTooltip();
    }

    private static void SetUsable(bool value)
    {
        if (Bg.V.game is not { } view)
            return;
        view.footer.SetResignInteractable(value);
        // Passing true isn't enough for the board: it must also be the player's turn, with a move
        // to make. The resign button follows the value alone.
        view.board.SetInteractable(value && game.isPlayersTurn && game.HasValidMoves());
    }
}
