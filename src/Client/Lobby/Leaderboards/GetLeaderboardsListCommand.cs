/*
 * Turns the server's list of leaderboards into row models and publishes them in Bg.M.leaderboard.
 * Execute loads the list stored on this device, and Read compares each received rank with it to
 * find the change. The new list then replaces the stored one, as the basis for the next
 * comparison.
 */
namespace Kestrune.Client.Lobby;

/// <summary>Received with the list of leaderboards, the levels that open them, and the player's rank in each.</summary>
public class GetLeaderboardsListCommand : CommandBase
{
    public const int LEADERBOARDS_DATA_IDX = 1;
    public const int LEADERBOARD_ID_IDX = 0;
    public const int LEADERBOARD_NAME_IDX = 1;
    public const int LEADERBOARD_USER_RANK_IDX = 2;
    public const int LEADERBOARD_MIN_LEVEL_IDX = 3;

    public override string Code => "L8";

    public override void Execute(MMessage message)
    {
        var (data, property) = (Bg.M.localData, Property.LeaderboardData.name);
        // Must be loaded before SaveObject below overwrites it, or every rankDelta would be 0.
        // With nothing stored, the list is empty.
        var before = data.LoadObject<LeaderBoardLeftMenuRowModelData>(property)?.data ?? [];
        var isSocial = Bg.M.player.IsConnectedToFacebook();
        var boards = message
            .GetComp(LEADERBOARDS_DATA_IDX)
            .Params.OfType<CompositeParam>()
            .Select(entry => Read(entry, before))
            .Where(board => isSocial || board.id != LeaderBoardModel.FriendsBoard)
            .ToList();
        data.SaveObject(property, new LeaderBoardLeftMenuRowModelData { data = boards });
        if (!isSocial)
            Bg.Report("Creating Dummy LeaderBoardLeftMenuRowModel");
        // Without Facebook, the received friends' board was filtered out above, so an unlocked one
        // with rank 1 and no change goes first. It is added after saving, so it never becomes a
        // basis for comparison.
        Bg.M.leaderboard.newLeaderBoards = isSocial
            ? boards
            : [new(LeaderBoardModel.FriendsBoard, "Friends", 1, 1, false, 0), .. boards];
    }

    private static LeaderBoardLeftMenuRowModel Read(CompositeParam entry, List<LeaderBoardLeftMenuRowModel> before)
    {
        var (id, rank) = (entry.GetInt(LEADERBOARD_ID_IDX), entry.GetInt(LEADERBOARD_USER_RANK_IDX));
        var minLevel = entry.GetInt(LEADERBOARD_MIN_LEVEL_IDX);
        // A smaller rank is better, so old minus new is positive for a rise: from 12 to 9 gives 3.
        // A board not stored before gets 0.
        return new(
            id,
            entry.GetString(LEADERBOARD_NAME_IDX),
            rank,
            minLevel,
            Bg.M.player.level < minLevel,
            before.Find(board => board.id == id) is { } known ? known.rank - rank : 0
        );
    }

    /// <summary>
    /// The leaderboards with the player's ranks as they were last received, which are kept on this device to notice
    /// changes.
    /// </summary>
    public class LeaderBoardLeftMenuRowModelData
    {
        public List<LeaderBoardLeftMenuRowModel> data { get; set; } = [];
    }
}
