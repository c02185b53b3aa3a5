namespace Kestrune.Client.Lobby;

/// <summary>Received with the rows of one leaderboard.</summary>
public class GetLeaderboardCommand : LeaderboardCommandBase
{
    public override string Code => "L9";

    public override void Execute(MMessage message)
    {
        var model = Bg.M.leaderboard;
        var id = message.GetInt(LEADERBOARD_IDX);
        if (ProcessLeaderboardData(message, out var rows))
        {
            model.allLeaderboardsDataArr[id] = rows;
            model.leaderboardsSendDates[id] = Now.Seconds;
        }
        if (rows.Find(row => row.isMe) is { } me && model.newLeaderBoards.Find(board => board.id == id) is { } board)
            (board.rankDelta, board.rank) = (board.rank - me.rank, me.rank);
        // A late answer must not replace the leaderboard that the player has chosen since.
        if (id == model.currentBoardId)
            model.currentLeaderBoardData = rows;
    }
}
