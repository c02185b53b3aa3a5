namespace Kestrune.Client.Lobby;

/// <summary>The leaderboards and contests that have been fetched.</summary>
public class LeaderBoardModel
{
    public const int FriendsBoard = (int)LeaderBoardId.Friends;

    private List<LeaderBoardRowModel> _currentLeaderBoardData = [];
    private List<LeaderBoardRowModel> _currentContestLeaderBoardData = [];
    private List<ContestModel> _liveContests = [];
    private List<ContestModel> _pastContests = [];

    public Action? onLeaderBoardDataUpdate { get; set; }

    public Action? onCurrentContestLeaderboardUpdate { get; set; }

    public Action? onLiveContestUpdate { get; set; }

    public Action? onPastContestUpdate { get; set; }

    /// <summary>All leaderboards, also those that are still locked; four empty ones until the list has come.</summary>
    public List<LeaderBoardLeftMenuRowModel> newLeaderBoards { get; set; } = [new(), new(), new(), new()];

    public int currentBoardId { get; set; } = FriendsBoard;

    public int clickedBoardId { get; set; } = FriendsBoard;

    public List<LeaderBoardRowModel> currentLeaderBoardData
    {
        get => _currentLeaderBoardData;
        set
        {
            _currentLeaderBoardData = value;
            onLeaderBoardDataUpdate.SafeInvoke();
        }
    }

    /// <summary>The rows of each leaderboard as they last came, by its id.</summary>
    public Dictionary<int, List<LeaderBoardRowModel>> allLeaderboardsDataArr { get; set; } = [];

    /// <summary>The Unix seconds at which the rows of each leaderboard last came, by its id.</summary>
    public Dictionary<int, long> leaderboardsSendDates { get; set; } = [];

    public List<ContestModel> liveContests
    {
        get => _liveContests;
        set
        {
            _liveContests = value;
            onLiveContestUpdate.SafeInvoke();
        }
    }

    public List<ContestModel> pastContests
    {
        get => _pastContests;
        set
        {
            _pastContests = value;
            onPastContestUpdate.SafeInvoke();
        }
    }

    public ContestModel? currentLiveContestModel { get; set; }

    public List<LeaderBoardRowModel> currentContestLeaderBoardData
    {
        get => _currentContestLeaderBoardData;
        set
        {
            _currentContestLeaderBoardData = value;
            onCurrentContestLeaderboardUpdate.SafeInvoke();
        }
    }

    public List<int>? contestTableIdsList { get; set; }

    public List<LeaderBoardRowModel> raceLeaderBoardData { get; set; } = [];

    /// <summary>Forgets the rows of the leaderboards, and the contests, so that they are fetched again; raises no event.</summary>
    public void ResetLeaderboardsData()
    {
        currentBoardId = FriendsBoard;
        _currentLeaderBoardData = [];
        allLeaderboardsDataArr = [];
        leaderboardsSendDates = [];
        _pastContests = [];
        _liveContests = [];
        raceLeaderBoardData = [];
    }

    public ContestModel? GetContestModelByContestId(int contestId) => liveContests.Find(c => c.id == contestId);

    public ContestModel? GetContestModelByTableId(int tableId) =>
        liveContests.Find(c => c.startDate < Now.Seconds && c.tableIdsList.Contains(tableId));
}
