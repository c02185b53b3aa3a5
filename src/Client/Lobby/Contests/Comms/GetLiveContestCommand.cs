namespace Kestrune.Client.Lobby;

/// <summary>
/// Received with the contests that run, or soon will. No server sends it now, so the client doesn't listen for it.
/// </summary>
public sealed class GetLiveContestCommand : CommandBase
{
    public const int CONTEST_DATA_IDX = 0;

    public override string Code => "C1";

    private static LeaderBoardModel Contests => Bg.M.leaderboard;

    public override void Execute(MMessage message) =>
        Bg.HandleError("Contest Deprcated error why am i seeing a GetLiveContestCommand here?!", null);

    public static List<ContestModel> Read(MMessage message) =>
        [.. ContestReader.Rows(message.GroupAt(CONTEST_DATA_IDX)).Select(Read)];

    public static void StartPrizePoolTimers() =>
        Contests.liveContests.ForEach(contest => contest.StartPrizePoolTimer());

    /// <summary>Sets the running game's contest by the id in the player's model, and unlocks the queue of messages.</summary>
    public static void UpdateGameContest()
    {
        Bg.M.game.contestGameModel = Contests.GetContestModelByContestId(Bg.M.player.playerContestId);
        Bg.C.commander.Unlock();
    }

    /// <summary>
    /// Updates the present contests by the received ones. A contest that is still there stays the same object, since
    /// others may hold it.
    /// </summary>
    public static void Merge(List<ContestModel> present, List<ContestModel> received)
    {
        present.RemoveAll(old => received.TrueForAll(contest => contest.id != old.id));
        foreach (var contest in received)
            if (present.Find(old => old.id == contest.id) is { } known)
                Update(known, contest);
            else
                present.Add(contest);
    }

    private static void Update(ContestModel known, ContestModel contest)
    {
        known.tableIdsList = contest.tableIdsList;
        known.lastPrizePool = contest.lastPrizePool;
        known.prizePool = contest.prizePool;
        known.playersNum = contest.playersNum;
        known.startDate = contest.startDate;
        known.endDate = contest.endDate;
        known.graceInterval = contest.graceInterval;
        known.playerRank = contest.playerRank;
        known.status = contest.status;
        known.payTable = contest.payTable;
    }

    private static ContestModel Read(CompositeParam contest) =>
        new()
        {
            id = contest.GetInt(0),
            tableIdsList = ContestReader.ReadTables(contest.GroupAt(1)),
            prizePool = contest.GetFloat(2),
            playersNum = contest.GetInt(3),
            startDate = contest.GetLong(4),
            endDate = contest.GetLong(5),
            graceInterval = contest.GetLong(6),
            playerRank = contest.GetInt(7),
            status = (ContestModel.Status)contest.GetInt(8),
            payTable = ContestReader.ReadPayTable(contest.GroupAt(9)),
            lastPrizePool = contest.GetFloat(10),
        };
}
