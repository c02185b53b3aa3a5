namespace Kestrune.Client.Lobby;

/// <summary>Received with the players of one contest. No server sends it now, so the client doesn't listen for it.</summary>
public sealed class GetContestLeaderboardCommand : LeaderboardCommandBase
{
    public const int CONTEST_IDX = 0;

    public override string Code => "C3";

    public override void Execute(MMessage message)
    {
        Bg.C.commander.Lock();
        ProcessLeaderboardData(message, out var rows);
        Bg.M.leaderboard.currentContestLeaderBoardData = rows;
        Bg.C.commander.Unlock();
    }
}
