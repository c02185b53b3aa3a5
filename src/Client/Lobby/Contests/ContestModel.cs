namespace Kestrune.Client.Lobby;

/// <summary>
/// A competition between all who play at certain tables within a certain time. The server has no contests, so only
/// testers see any.
/// </summary>
public class ContestModel
{
    private const float PoolSeconds = 32;
    private const float LeastStep = 0.07f;

    private float _lastPrizePool;
    private Timer? _poolTimer;

    /// <summary>The states of a contest, in their order. In Grace its time is up, but its prizes aren't settled yet.</summary>
    public enum Status
    {
        Upcoming = 0,
        Running = 1,
        Grace = 2,
        Completed = 3,
    }

    /// <summary>Called when the shown prize pool has grown.</summary>
    public Action? onContestPoolPrizeUpdate { get; set; }

    public Action? onDataUpdate { get; set; }

    public int id { get; set; }

    public List<int> tableIdsList { get; set; } = [];

    public float prizePool { get; set; }

    /// <summary>The prize pool that is shown, which counts up to the real one and never falls.</summary>
    public float lastPrizePool
    {
        get => _lastPrizePool;
        set
        {
            if (value <= _lastPrizePool)
                return;
            _lastPrizePool = value;
            onContestPoolPrizeUpdate.SafeInvoke();
        }
    }

    public int playersNum { get; set; }

    public long startDate { get; set; }

    public long endDate { get; set; }

    public long graceInterval { get; set; }

    public Status status { get; set; }

    public int playerRank { get; set; }

    public float playerScore { get; set; }

    public float playerPrevScore { get; set; }

    public float playerPrevRank { get; set; }

    public List<DataTableDisplayModel> payTable { get; set; } = [];

    public int enteringTreshold { get; set; }

    public List<LeaderBoardRowModel> leaderboardTop { get; set; } = [];

    public List<LeaderBoardRowModel> leaderboardUser { get; set; } = [];

    public bool userInContest { get; set; }

    public bool userEnteredToContest { get; set; }

    public bool inTheMoney { get; set; }

    public bool moveToInTheMoney { get; set; }

    public bool isUpcomingNotification { get; set; }

    public bool isContestFinishNotification { get; set; }

    public long timeLeft => endDate - Now.Seconds;

    public bool IsUpcomming => startDate >= Now.Seconds;

    /// <summary>The shown prize pool as a text.</summary>
    public string DescribePrizePool() => Currency.Long((long)lastPrizePool);

    /// <summary>The name of the place where the contest is played: a whole room, or one table.</summary>
    public string GetPlaceName()
    {
        var (lobby, table) = (Bg.M.lobby, tableIdsList.FirstOrDefault());
        return tableIdsList.Count > 1 && lobby.GetRoomByTableId(table)?.name is { } room
            ? LangTools.ToCapitals(room)
            : Bg.M.text.GetText(
                "contest rewards popup contest name",
                Currency.Long(lobby.GetTableById(table)?.bet ?? 0)
            );
    }

    /// <summary>Updates the state by the time: one step at most, and never back.</summary>
    /// <returns>Whether the state has changed.</returns>
    public bool UpdateStatus()
    {
        long? end = status switch
        {
            Status.Upcoming => startDate,
            Status.Running => endDate,
            Status.Grace => endDate + graceInterval,
            _ => null,
        };
        if (!(end < Now.Seconds))
            return false;
        status++;
        return true;
    }

    /// <summary>Lets the shown prize pool count up to the real one.</summary>
    public void StartPrizePoolTimer()
    {
        StopPrizePoolTimer();
        var (from, to) = (lastPrizePool, prizePool);
        var timer = new Timer(PoolSeconds, 1);
        timer.onTick += () =>
        {
            var passed = Math.Clamp(timer.currentDeltaTime / PoolSeconds, 0, 1);
            var value = MathF.Round(from + (to - from) * passed, 2);
            if (value - lastPrizePool > LeastStep)
                lastPrizePool = value;
        };
        _poolTimer = timer.Start();
    }

    public void StopPrizePoolTimer() => Timer.Dispose(ref _poolTimer);

    /// <summary>Clears the player's points and the lists of players, which belong to the last game.</summary>
    public void ResetStanding()
    {
        enteringTreshold = 0;
        leaderboardTop = [];
        leaderboardUser = [];
        userInContest = userEnteredToContest = inTheMoney = moveToInTheMoney = false;
        playerScore = playerPrevScore = playerPrevRank = 0;
    }
}
