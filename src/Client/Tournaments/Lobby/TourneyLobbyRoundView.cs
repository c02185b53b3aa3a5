/*
 * Adds the number of games and players to a round's column, which the base class has filled with
 * name, price and prizes.
 */
namespace Kestrune.Client.Tournaments;

/// <summary>A round of a knock-out tournament in its lobby.</summary>
public class TourneyLobbyRoundView : TourneyLobbyRoundViewBase
{
    public static TourneyLobbyRoundView Create(TournamentRoundModel round, Node parent)
    {
        var view = Bg.assets.templates.tourneyLobbyRound.Instantiate<TourneyLobbyRoundView>(parent);
        view.SetModel(round);
        return view;
    }

    protected override void OnAdded()
    {
        // The base hides tourneyOnlyContainer in ResetViews, so it must run before the container
        // is switched on below.
        base.OnAdded();
        var games = round.numGameSets;
        _view.roundInfoGames.SetTextMapping(
            games == 1 ? "tourney round one game" : "tourney round games number",
            games
        );
        // Each game halves the field, so 3 games need 2^3 = 8 players.
        _view.roundInfoPlayers.SetTextMapping("tourney round players number", Math.Pow(2, games));
        _view.tourneyOnlyContainer.Active = true;
    }
}
