/*
 * Brings the running game's contest up to date from a message, provided the status is 0 and the
 * game has a contest. Execute locks the queue of messages while Update copies the values into the
 * present model. Listeners are told last, when the new values are in place.
 */
namespace Kestrune.Client.Lobby;

/// <summary>
/// Received with the state of the contest to which the running game belongs. No server sends it now, so the client
/// doesn't listen for it.
/// </summary>
public sealed class GetContestStatusCommand : CommandBase
{
    public const int STATUS_IDX = 0;
    public const int CONTEST_ID_IDX = 1;
    public const int PRIZE_POOL_IDX = 2;
    public const int LEADERBOARD_TOP_IDX = 3;
    public const int LEADERBOARD_USER_RANGE_IDX = 4;
    public const int PAY_TABLE_IDX = 5;
    public const int IN_THE_MONEY_IDX = 6;
    public const int LAST_PRIZE_POOL_IDX = 7;

    public override string Code => "C4";

    public override void Execute(MMessage message)
    {
        Bg.C.commander.Lock();
        if (message.GetInt(STATUS_IDX) == 0 && Bg.M.game.contestGameModel is { } contest)
            Update(contest, message);
        Bg.C.commander.Unlock();
    }

    private static void Update(ContestModel contest, MMessage message)
    {
        var pool = message.GetFloat(PRIZE_POOL_IDX);
        // Without a previous pool in the message, the one the leaderboard knows is used, and
        // failing that the new one. This must come before prizePool is set, as the leaderboard may
        // hold this very object.
        contest.lastPrizePool = message.IsEmpty(LAST_PRIZE_POOL_IDX)
            ? Bg.M.leaderboard.GetContestModelByContestId(contest.id)?.prizePool ?? pool
            : message.GetFloat(LAST_PRIZE_POOL_IDX);
        contest.prizePool = pool;
        contest.StartPrizePoolTimer();
        contest.leaderboardTop = ContestReader.ReadRanks(message.GroupAt(LEADERBOARD_TOP_IDX));
        contest.leaderboardUser = ContestReader.ReadRanks(message.GroupAt(LEADERBOARD_USER_RANGE_IDX));
        var me = contest.leaderboardUser.Find(row => row.isMe);
        contest.userInContest = me != null;
        // Without a row for the player, the earlier score and rank stay.
        if (me != null)
        {
            (contest.playerPrevScore, contest.playerPrevRank) = (contest.playerScore, contest.playerRank);
            (contest.playerScore, contest.playerRank) = ((float)me.score, me.rank);
        }
        contest.payTable = ContestReader.ReadPayTable(message.GroupAt(PAY_TABLE_IDX));
        contest.inTheMoney = message.GetBool(IN_THE_MONEY_IDX);
        contest.onDataUpdate.SafeInvoke();
    }
}
