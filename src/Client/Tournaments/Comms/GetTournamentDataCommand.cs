namespace Kestrune.Client.Tournaments;

/// <summary>The data of a tournament, which the player looks at before entering it.</summary>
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
