namespace Kestrune.Client.Tournaments;

/// <summary>Received with the data of a tournament, whose lobby then opens.</summary>
public class GetTournamentDataCommand : TournamentCommandBase
{
    public override string Code => "T1";

    public override void Execute(MMessage message)
    {
        commander.Lock();
        ProcessTournamentData(message, Bg.M.tournament);
        Bg.V.ShowTournamentLobby().Done();
        commander.Unlock();
    }
}
