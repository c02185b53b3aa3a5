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
        {
            // For a player who isn't signed in, the list of leaderboards has only a made-up rank among friends.
            if (id != LeaderBoardModel.FriendsBoard || Bg.M.player.IsConnectedToFacebook())
                board.rankDelta += board.rank - me.rank;
            board.rank = me.rank;
        }
        // A late answer must not replace the leaderboard that the player has chosen since.
        if (id == model.currentBoardId)
            model.currentLeaderBoardData = rows;
    }
}
