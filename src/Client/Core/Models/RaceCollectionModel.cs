/*
 * Keeps race data in memory and announces only a newly assigned leaderboard; the races and the
 * reward values change without a callback.
 */
namespace Kestrune.Client.Core;

/// <summary>The races of older versions. The server doesn't send any now.</summary>
public class RaceCollectionModel
{
    private List<LeaderBoardRowModel> _raceLeaderboard = [];

    public Action? onRaceLeaderboardDataUpdate { get; set; }

    public Dictionary<int, RaceModel> races { get; set; } = [];

    public List<LeaderBoardRowModel> raceLeaderboard
    {
        get => _raceLeaderboard;
        // The rows are stored before the callback runs, so a handler that reads the leaderboard
        // gets the new ones.
        set
        {
            _raceLeaderboard = value;
            onRaceLeaderboardDataUpdate.SafeInvoke();
        }
    }

    public LeaderBoardRowModel? endRaceRewardData { get; set; }

    public int endedWithRewardRaceSegmentId { get; set; }

    public bool showRaceRewardPopup { get; set; }
}
