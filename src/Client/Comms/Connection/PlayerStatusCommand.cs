/*
 * Handles news about either side of a running game. The side in the message is compared with the
 * player's own colour, and the status then picks what changes: popups, the tooltip, the clock flag
 * or a challenge. A status without a case, such as 3, changes nothing.
 */
namespace Kestrune.Client.Comms;

/// <summary>
/// Received when a player in a game has lost the connection, is back, has used up the turn's time, or advances in a challenge,
/// and when the game's clocks stop or run on.
/// </summary>
public class PlayerStatusCommand : CommandBase
{
    public const int SIDE_IDX = 1;
    public const int STATUS_IDX = 2;
    public const int VALUE_RESPONSE_IDX = 3;
    /// <summary>
    /// These three count inside the composite value at VALUE_RESPONSE_IDX, not in the message
    /// itself, which is why 1 and 2 occur twice.
    /// </summary>
    public const int MISSION_ID_IDX = 0;
    public const int CHALLENGE_ID_IDX = 1;
    public const int VALUE_ID_IDX = 2;

    public const int STATUS_OPPONENT_DISCONNECTED = 0;
    public const int STATUS_OPPONENT_RECONNECTED = 1;
    public const int STATUS_TURN_TIME_FINISHED = 2;
    public const int STATUS_PLAYER_XP_CHANGED = 3;
    public const int STATUS_PLAYER_CHALLENGE_VALUE_CHANGED = 4;
    public const int STATUS_CLOCKS_STOPPED = 5;
    public const int STATUS_CLOCKS_RUN_ON = 6;

    public override string Code => "G8";

    public override void Execute(MMessage message)
    {
        var isPlayer = Bg.M.game.playerColor.ToServerValue() == message.GetInt(SIDE_IDX);
        switch (message.GetInt(STATUS_IDX))
        {
            case STATUS_OPPONENT_DISCONNECTED:
                if (!Bg.M.game.isWatchGame && !Bg.C.popups.IsPopupInQueue<OpponentDisconnectPopup>())
                    Bg.C.popups.AddPopUp(OpponentDisconnectPopup.Create(), true);
                break;
            case STATUS_OPPONENT_RECONNECTED:
                var popups = Bg.C.popups;
                // True when the player has the disconnect popup before them or none is queued,
                // false when it still waits unseen; then there is no need to say that the opponent
                // is back. It has to be worked out before ClosePopUp changes the answer.
                var isKnown =
                    popups.GetActivePopup<OpponentDisconnectPopup>() != null
                    || !popups.IsPopupInQueue<OpponentDisconnectPopup>();
                popups.ClosePopUp<OpponentDisconnectPopup>();
                if (isKnown && !Bg.M.game.isWatchGame)
                    popups.AddPopUp(KeepPlayingPopup.Create(), true);
                Bg.M.game.reconnectToGameIgnoreCommandCount = true;
                break;
            case STATUS_TURN_TIME_FINISHED:
                Bg.Report($"STATUS_TURN_TIME_FINISHED {Scene.Current.Clock.RealTime} isPlayerTurn:{isPlayer}");
                // Listeners hear of both sides, but only the player's own lost time brings up the
                // tooltip.
                Bg.M.game.onTurnTimeFinished.SafeInvoke(isPlayer);
                if (isPlayer && !Bg.M.game.isWatchGame)
                    Bg.C.tooltip.ShowTooltip(TooltipId.PENALTY_TIMER_TOOLTIP);
                break;
            case STATUS_PLAYER_CHALLENGE_VALUE_CHANGED when isPlayer && message.IsFullComp(VALUE_RESPONSE_IDX):
                AdvanceChallenge(message.GetComp(VALUE_RESPONSE_IDX));
                break;
            case STATUS_CLOCKS_STOPPED or STATUS_CLOCKS_RUN_ON:
                // One assignment serves both cases: status 5 gives true and status 6 gives false.
                Bg.M.game.isUntimed = message.GetInt(STATUS_IDX) == STATUS_CLOCKS_STOPPED;
                break;
        }
    }

    private static void AdvanceChallenge(CompositeParam value)
    {
        var challenge = Bg
            .M.lobby.missions.GetValueOrDefault(value.GetInt(MISSION_ID_IDX))
            ?.challenges.Find(known => known.id == value.GetInt(CHALLENGE_ID_IDX));
        // An unknown mission or challenge ends up as null and is ignored. A completed challenge is
        // left alone too: at 5 of 5, a message with 4 neither lowers the count nor raises the
        // event again.
        if (challenge == null || challenge.currentCount == challenge.totalCount)
            return;
        challenge.currentCount = value.GetInt(VALUE_ID_IDX);
        Bg.M.game.onChallengeProgress.SafeInvoke(challenge);
    }
}
