/*
 * Books the player's new balance and XP from message T8 whatever its status. If the status is zero
 * and no summary popup is queued, it then shows the popup for a lost round, whose closing leads to
 * the lobby, and stops the pyramid's pips timer.
 */
namespace Kestrune.Client.Tournaments;

/// <summary>The answer to a player who wants to leave the tournament between two games.</summary>
public class QuitTourneyCommand : CommandBase
{
    public const int STATUS_IDX = 0;
    public const int LOOSER_DATA_IDX = 1;
    /// <summary>
    /// From here to TOTAL_BALANCE_IDX the numbers are positions inside the component at
    /// LOOSER_DATA_IDX, so this 0 doesn't clash with STATUS_IDX, which counts in the message
    /// itself.
    /// </summary>
    public const int SIDE_IDX = 0;
    public const int BEST_OF_NUM_IDX = 1;
    public const int DELTA_XP_IDX = 2;
    public const int TOTAL_XP_IDX = 3;
    public const int DELTA_BALANCE_IDX = 4;
    public const int RANK_IDX = 5;
    public const int USER_ID_IDX = 6;
    public const int TOTAL_BALANCE_IDX = 7;
    public const int STATUS_OK = 0;

    public override string Code => "T8";

    public override void Execute(MMessage message)
    {
        Bg.C.commander.Lock();
        Bg.M.player.SetTotalBalance(message.GetLong(LOOSER_DATA_IDX, TOTAL_BALANCE_IDX));
        Bg.M.player.xp = message.GetDouble(LOOSER_DATA_IDX, TOTAL_XP_IDX);
        // If the next game had just begun, its result has been shown already.
        if (message.GetInt(STATUS_IDX) == STATUS_OK && !Bg.C.popups.IsPopupInQueue<TournamentSummaryPopupBase>())
        {
            // The cast drops any fraction, so 12.9 becomes 12.
            var coins = (int)message.GetDouble(LOOSER_DATA_IDX, DELTA_BALANCE_IDX);
            var xp = (int)message.GetDouble(LOOSER_DATA_IDX, DELTA_XP_IDX);
            var popup = TournamentLooseLastRoundPopup.Create(coins, xp);
            popup.OnCancel(() => Bg.V.ShowLobby());
            Bg.C.popups.ShowPopup(popup, true, true);
            Bg.V.tourneytPyramid?.StopPipsTimer();
        }
        Bg.C.commander.Unlock();
    }
}
