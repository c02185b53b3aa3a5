/*
 * Turns the rows of contests that are over into models and puts them into the leaderboard, after
 * first asking for a table of each, while the queue of messages is locked only for the call
 * itself.
 */
namespace Kestrune.Client.Lobby;

/// <summary>
/// Received with the contests that are over. No server sends it now, so the client doesn't listen for it.
/// </summary>
public sealed class GetPastContestCommand : CommandBase
{
    public override string Code => "C2";

    public override void Execute(MMessage message)
    {
        Bg.C.commander.Lock();
        // Empty rows are dropped before Read takes fields by position, and ToList makes the models
        // once, so those asked about are those stored.
        var contests = ContestReader.Rows(message.GroupAt(0)).Where(contest => contest.Count > 0).Select(Read).ToList();
        // Contests with tables [5, 6] and [9] ask for 5 and 9 only.
        if (contests.Count == 0)
            Bg.M.leaderboard.pastContests = [];
        else
            Bg.C.tables.ResquestTablesAsync([.. contests.SelectMany(contest => contest.tableIdsList.Take(1))])
                .Finally(() => Bg.M.leaderboard.pastContests = contests)
                .DoneQuietly();
        Bg.C.commander.Unlock();
    }

    private static ContestModel Read(CompositeParam contest) =>
        new()
        {
            id = contest.GetInt(0),
            tableIdsList = ContestReader.ReadTables(contest.GroupAt(1)),
            prizePool = contest.GetFloat(2),
            playersNum = contest.GetInt(3),
            endDate = contest.GetLong(4),
            playerRank = contest.GetInt(5),
            status = ContestModel.Status.Completed,
        };
}
