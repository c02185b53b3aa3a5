/*
 * Copies the server's answer into the player model, each value from a fixed position.
 * PlayerProfile.Show sends the request and then displays UserProfilePopup, which gets its numbers
 * from the model and not from the message.
 */
namespace Kestrune.Client.Accounts;

/// <summary>Received with the player's record for the profile, such as games played and the biggest win.</summary>
public class UserStatisticCommand : CommandBase
{
    /// <summary>
    /// These positions must agree with the order in which the server writes the values; 11 and 12
    /// aren't read here, so the cup's id follows at 13.
    /// </summary>
    public const int GAME_PLAYED_IDX = 0;
    public const int WIN_RATIO_IDX = 1;
    public const int WIN_STREAK_IDX = 2;
    public const int DOUBLE_OFFER_IDX = 3;
    public const int DOUBLE_ACCEPTED_RATIO_IDX = 4;
    public const int HIGHEST_DOUBLE_IDX = 5;
    public const int HIGHEST_BET_IDX = 6;
    public const int BIGGEST_WIN_IDX = 7;
    public const int TOURNAMENT_PLAYED_IDX = 8;
    public const int TOURNAMENT_WON_IDX = 9;
    public const int BEST_RING_WON_IDX = 10;
    public const int CUP_ID_IDX = 13;

    public override string Code => "LA";

    public override void Execute(MMessage message)
    {
        var player = Bg.M.player;
        player.gamePlayed = message.GetInt(GAME_PLAYED_IDX);
        // The profile adds "%" without scaling, so 55 is shown as 55%.
        player.winRatio = message.GetFloat(WIN_RATIO_IDX);
        player.winStreak = message.GetInt(WIN_STREAK_IDX);
        player.doubleOffer = message.GetInt(DOUBLE_OFFER_IDX);
        player.doubleAcceptedRatio = message.GetFloat(DOUBLE_ACCEPTED_RATIO_IDX);
        player.highestDouble = message.GetInt(HIGHEST_DOUBLE_IDX);
        // Read as long, so that sums above 2,147,483,647 fit.
        player.highestBet = message.GetLong(HIGHEST_BET_IDX);
        player.biggestWin = message.GetLong(BIGGEST_WIN_IDX);
        player.tournamentPlayed = message.GetInt(TOURNAMENT_PLAYED_IDX);
        player.tournamentWin = message.GetInt(TOURNAMENT_WON_IDX);
        player.bestRing = message.GetInt(BEST_RING_WON_IDX);
        player.cupId = message.GetInt(CUP_ID_IDX);
    }
}
