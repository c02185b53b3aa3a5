/*
 * Turns the entries of a leaderboard message into row models for the commands derived from this
 * class, reading each field by its fixed position in the row.
 */
namespace Kestrune.Client.Comms;

/// <summary>Reads ranked players.</summary>
public abstract class LeaderboardCommandBase : CommandBase
{
    public const int LEADERBOARD_IDX = 0;
    public const int ENTRIES_IDX = 1;

    private const int Rank = 0;
    private const int FacebookId = 1;
    private const int Nickname = 2;
    private const int Country = 3;
    private const int Score = 4;
    private const int IsUser = 5;
    private const int Avatar = 6;
    private const int Prize = 7;
    private const int Cup = 8;

    /// <returns>Whether there were any.</returns>
    protected static bool ProcessLeaderboardData(MMessage message, out List<LeaderBoardRowModel> rows)
    {
        // A message without entries gives an empty list, never null, and entries that aren't
        // composite are skipped.
        rows = message.ContainsComp(ENTRIES_IDX)
            ? [.. message.GetComp(ENTRIES_IDX).Params.OfType<CompositeParam>().Select(ReadRow)]
            : [];
        return rows.Count > 0;
    }

    /// <summary>
    /// The last two positions may be missing: a row of 8 values has a prize but gets cup 0, and one
    /// of 7 gets 0 for both.
    /// </summary>
    private static LeaderBoardRowModel ReadRow(CompositeParam row) =>
        new()
        {
            rank = row.GetInt(Rank),
            facebookId = row.GetString(FacebookId),
            nickname = row.GetString(Nickname),
            country = row.GetString(Country),
            score = row.GetDouble(Score),
            isMe = row.GetBool(IsUser),
            avatarId = row.GetString(Avatar),
            prizeAmount = row.Count > Prize ? (long)row.GetDouble(Prize) : 0,
            cupId = row.Count > Cup ? row.GetInt(Cup) : 0,
        };
}
