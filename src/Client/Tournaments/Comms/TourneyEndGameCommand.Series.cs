/*
 * Brings the match score up to date from the message, then queues a popup for the single game
 * while the match goes on, or else stores the player's new totals and queues the match result.
 */
namespace Kestrune.Client.Tournaments;

/// <summary>Handles the end of a game in a match, which then goes on or is over.</summary>
public partial class TourneyEndGameCommand
{
    private const string GoesOn = "0";

    public void OpenSeriesTournamentEndGamePopup()
    {
        var round = tournament.activeRound!;
        var (won, lost) = (
            _message.GetInt(ADDITIONAL_WINNER_DATA_IDX, 0),
            _message.GetInt(ADDITIONAL_LOOSER_DATA_IDX, 0)
        );
        // Taken before the old counts are overwritten: a winner going from 3 to 7 gained 4, which
        // at a cube of 2 makes win type 2, a gammon.
        var points = won - (HasWon ? round.playerWinsCount : round.opponentWinsCount);
        (round.playerWinsCount, round.opponentWinsCount) = HasWon ? (won, lost) : (lost, won);
        Bg.V.game?.betAmount.UpdateSeriesMatchScore();
        if (PlaysOn)
        {
            Add(
                SeriesEndGamePopup.Create(
                    HasWon,
                    game.doubleValue == 0 ? 0 : points / game.doubleValue,
                    points,
                    _message.GetString(LOOSE_TYPE_IDX)
                )
            );
            return;
        }
        var isFinal = round.id == tournament.rounds![^1].id;
        if (isFinal && HasWon)
            TakeTrophy();
        // The popup counts up to the player's balance, so that must already include the prize.
        TakeTotals();
        Add(SeriesEndRoundPopup.Create(HasWon, isFinal, Xp, Coins).OnCancel(ShowTourneyLobby));
    }
}
