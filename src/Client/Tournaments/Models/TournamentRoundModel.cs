using System.Globalization;

namespace Kestrune.Client.Tournaments;

/// <summary>A round of a tournament: what it costs and pays, and how far it has come.</summary>
public partial class TournamentRoundModel
{
    private readonly IReadOnlyList<string> _data;

    /// <param name="roundIndex">The round's index, from 0.</param>
    /// <param name="finalRound">Whether no other round follows.</param>
    /// <param name="data">The eleven values of the round's data, in the order of the message.</param>
    public TournamentRoundModel(int tourneyId, int roundIndex, bool finalRound, IReadOnlyList<string> data)
    {
        this.tourneyId = tourneyId;
        this.roundIndex = roundIndex;
        this.finalRound = finalRound;
        _data = data;
        id = Number(0);
        name = data[1];
        numPlayers = Number(2);
        numGameSets = Number(3);
        buyInType = data[4];
        buyInAmount = Number(5);
        numUserTickets = Number(6);
        winnerGetTicket = Number(7) == 1;
        winnerCoins = Number(8);
        matchTo = Number(9);
        maxDouble = Number(10);

        int Number(int place) => int.Parse(data[place], CultureInfo.InvariantCulture);
    }

    /// <summary>The same round without what the player has met in it: the other players, the score and the times.</summary>
    public TournamentRoundModel Anew() => new(tourneyId, roundIndex, finalRound, _data) { bestOf = bestOf };

    public Action? onWaitingPlayersUpdate { get; set; }

    public Action? onPositionsUpdate { get; set; }

    /// <summary>Called when the pips of the pyramid's games have been updated.</summary>
    public Action? onPipsUpdate { get; set; }

    public int tourneyId { get; }

    public int roundIndex { get; }

    public bool finalRound { get; }

    public int id { get; set; }

    public string name { get; set; }

    public int numPlayers { get; set; }

    public int numGameSets { get; set; }

    public string buyInType { get; set; }

    public long buyInAmount { get; set; }

    public int numUserTickets { get; set; }

    public bool winnerGetTicket { get; set; }

    public long winnerCoins { get; set; }

    public int matchTo { get; set; }

    public int maxDouble { get; set; }

    public int bestOf { get; set; }

    public List<TourneyPlayerModel>? waitingPlayers { get; set; }

    public List<TourneyPyramidPosModel?>? pyramidPos { get; set; }

    /// <summary>The number of the player's place, from 1 on, when the pyramid was first received; 0 before that.</summary>
    public int playerInitialPos { get; set; }

    public int playerWinsCount { get; set; }

    public int opponentWinsCount { get; set; }

    public int countdownInterval { get; set; }

    public int gameSetInterval { get; set; }

    /// <summary>
    /// The time at which the pairs were drawn or the last set of games ended, in seconds of the client's clock; -1 while that isn't
    /// known.
    /// </summary>
    public float endGameRoundTime { get; set; } = -1;

    /// <summary>The seconds to count down until the next games begin.</summary>
    public int secondsToNextGames
    {
        get
        {
            var passed = endGameRoundTime > 0 ? (int)(Scene.Current.Clock.RealTime - endGameRoundTime) : 0;
            return passed > gameSetInterval ? gameSetInterval : gameSetInterval - passed;
        }
    }

    public int roundNum { get; set; }

    public string? roundState { get; set; }

    public bool buyInNotAvailable { get; set; }

    public bool userLeftTheTournament { get; set; }

    public bool showWatchButton { get; set; } = true;
}
