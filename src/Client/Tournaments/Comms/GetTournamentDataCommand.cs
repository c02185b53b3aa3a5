namespace Kestrune.Client.Tournaments;

/// <summary>What a tournament is; the player looks at it before he enters.</summary>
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
