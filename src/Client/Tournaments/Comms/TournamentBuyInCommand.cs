/*
 * Handles message T2 by its status. If a game is already running, the player is led back to it;
 * otherwise the named round is activated for the buy-in, and then the player either enters it or
 * is offered coins. The work is done between one Lock and one Unlock of the commander, so a new
 * branch must not return from Execute early.
 */
namespace Kestrune.Client.Tournaments;

/// <summary>The answer to a request to enter a round: whether the player is in, and if not, why.</summary>
public class TournamentBuyInCommand : CommandBase
{
    public const int STATUS_OK = 0;
    public const int STATUS_INSUFFICIENT_BALANCE = 1;
    public const int STATUS_INSUFFICIENT_LEVEL = 2;
    public const int STATUS_GAME_EXIST = 3;

    private const int ROUND_ID_IDX = 0;
    private const int STATUS_IDX = 1;
    private const int ROUND_NUMBER_IDX = 2;
    private const int COUNT_DOWN_INTERVAL_IDX = 3;
    private const int GAME_SET_INTERVAL_IDX = 4;
    private const int BALANCE_IDX = 5;
    private const int RUNNING_GAME_IDX = 6;
    private const int RUNNING_TOURNAMENT_IDX = 7;

    public override string Code => "T2";

    private static TournamentModel tournament => Bg.M.tournament;

    public override void Execute(MMessage message)
    {
        Bg.C.commander.Lock();
        var status = message.GetInt(STATUS_IDX);
        if (status == STATUS_GAME_EXIST)
            ReturnToGame(message.GetLong(RUNNING_GAME_IDX), message.GetInt(RUNNING_TOURNAMENT_IDX));
        else
        {
            // This runs for refusals too, and an id that matches no round is skipped. For
            // STATUS_INSUFFICIENT_LEVEL nothing more follows here.
            if (tournament.GetRoundById(message.GetInt(ROUND_ID_IDX)) is { } round)
                Bg.C.tournament.ActivateBuyIn(round);
            if (status == STATUS_OK)
                Enter(message);
            else if (status == STATUS_INSUFFICIENT_BALANCE)
                OfferCoins();
        }
        Bg.C.commander.Unlock();
    }

    private static void ReturnToGame(long gameId, int tournamentId)
    {
        if (tournamentId != 0)
        {
            // A game id of 0 leaves the flag as it was. Once it is set, TournamentReconnectCommand
            // doesn't ask for the game a second time and opens no tournament screen over it.
            Bg.M.game.tournamentGameIsRunning |= gameId != 0;
            Bg.C.comms.Send(BgMessages.Create<TournamentReconnectCommand>(tournamentId));
        }
        if (gameId == 0)
            return;
        Bg.M.game.gameId = gameId;
        ReconnectGameCommand.Ask(gameId);
    }

    private static void Enter(MMessage message)
    {
        // Must come before activeRound is read, since the values below are written to the round
        // that has been entered.
        tournament.Enter(message.GetInt(ROUND_ID_IDX));
        var round = tournament.activeRound!;
        round.roundNum = message.GetInt(ROUND_NUMBER_IDX);
        round.countdownInterval = message.GetInt(COUNT_DOWN_INTERVAL_IDX);
        round.gameSetInterval = message.GetInt(GAME_SET_INTERVAL_IDX);
        Bg.M.player.SetTotalBalance(message.GetLong(BALANCE_IDX));
        if (tournament.IsRegular)
            Bg.V.ShowTournamentWaitingRoom().Done();
        else
            Bg.V.ShowSeriesFindPlayerView().Done();
    }

    private static void OfferCoins()
    {
        if (!Bg.V.HasTourney())
            Bg.C.tournament.GetTournamentData(tournament.id);
        // The cashier is only the fallback for when no offer of coins could be made.
        if (!Bg.C.ims.TryOfferCoins())
            Bg.C.ims.ShowCashier(fifo: true, removeCurrentpopup: false);
    }
}
