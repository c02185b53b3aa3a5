namespace Kestrune.Client.Lobby;

/// <summary>Reads ranked players.</summary>
public abstract class LeaderboardCommandBase : CommandBase
{
    public const int LEADERBOARD_IDX = 0;
    public const int ENTRIES_IDX = 1;

    /// <returns>Whether there were any.</returns>
    protected static bool ProcessLeaderboardData(MMessage message, out List<LeaderBoardRowModel> rows)
    {
        rows = message.ContainsComp(ENTRIES_IDX)
            ?
            [
                .. message
                    .GetComp(ENTRIES_IDX)
                    .Params.OfType<CompositeParam>()
                    .Select(row => new LeaderBoardRowModel(row)),
            ]
            : [];
        return rows.Count > 0;
    }
}
