namespace Kestrune.Client.Lobby;

/// <summary>Base of the messages with ranked players.</summary>
public abstract class LeaderboardCommandBase : CommandBase
{
    public const int LEADERBOARD_IDX = 0;
    public const int ENTRIES_IDX = 1;

    /// <summary>Reads the ranked players from a message.</summary>
    /// <param name="rows">The players, in the order of the message.</param>
    /// <param name="place">The index of the message's parameter that contains the players.</param>
    /// <returns>Whether there were any players.</returns>
    protected static bool ProcessLeaderboardData(
        MMessage message,
        out List<LeaderBoardRowModel> rows,
        int place = ENTRIES_IDX
    )
    {
        rows = message.ContainsComp(place)
            ? [.. message.GetComp(place).Params.OfType<CompositeParam>().Select(row => new LeaderBoardRowModel(row))]
            : [];
        return rows.Count > 0;
    }
}
