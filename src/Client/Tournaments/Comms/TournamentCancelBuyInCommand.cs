namespace Kestrune.Client.Tournaments;

/// <summary>
/// The answer to a player who leaves a round before its first game: whether they have got back what was paid.
/// </summary>
public class TournamentCancelBuyInCommand : CommandBase
{
    public const int STATUS_OK = 0;
    public const int STATUS_ALREADY_STARTED = 1;
    public const int STATUS_NOT_REGISTERED = 2;

    private const int STATUS_IDX = 1;
    private const int BALANCE_IDX = 2;

    public override string Code => "T3";

    public override void Execute(MMessage message)
    {
        if (message.GetInt(STATUS_IDX) != STATUS_OK)
            return;
        Bg.C.commander.Lock();
        Bg.M.player.SetTotalBalance(message.GetLong(BALANCE_IDX));
        // The tournament's data may still be those of before a ticket was used.
        Bg.C.tournament.GetTournamentData(Bg.M.tournament.id);
        Bg.C.commander.Unlock();
    }
}
