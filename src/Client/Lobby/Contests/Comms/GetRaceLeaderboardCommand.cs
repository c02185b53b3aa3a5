namespace Kestrune.Client.Lobby;

/// <summary>Received with the players of a race. No server sends it now, so the client doesn't listen for it.</summary>
public sealed class GetRaceLeaderboardCommand : LeaderboardCommandBase
{
    public const int RACE_ID_IDX = 0;
    public const int RACE_SEGMENT_ID_IDX = 1;
    public const int RACE_PLAYERS_LIST_IDX = 2;

    public override string Code => "LR";

    public override void Execute(MMessage message)
    {
        Bg.C.commander.Lock();
        if (Bg.M.lobby.GetActiveRace() is { } race)
        {
            List<LeaderBoardRowModel> rows = [];
            if (race.id == message.GetInt(RACE_ID_IDX) && race.segmentId == message.GetInt(RACE_SEGMENT_ID_IDX))
                ProcessLeaderboardData(message, out rows, RACE_PLAYERS_LIST_IDX);
            Bg.M.leaderboard.raceLeaderBoardData = Bg.M.leaderboard.currentContestLeaderBoardData = rows;
        }
        Bg.C.commander.Unlock();
    }
}
