namespace Kestrune.Client.Features.Missions;

/// <summary>A mission: several challenges that have to be met within a time.</summary>
public class MissionModel
{
    /// <summary>How far the player has come with a mission.</summary>
    public enum MissionStatus
    {
        NOT_STARTED = 0,
        ACTIVE = 1,
        COMPLETED = 2,
        AWARDED = 3,
        ENDED = 4,
    }

    public int id { get; set; }

    public string? name { get; set; }

    public long startDate { get; set; }

    public long endDate { get; set; }

    public List<float>? prize { get; set; }

    public QuillmarGoodsList? goods { get; set; }

    public MissionStatus status { get; set; }

    public List<ChallengeModel> challenges { get; set; } = [];

    /// <summary>
    /// Whether a game has counted for the mission. If it has completed the mission, the lobby opens the challenges after the game,
    /// and clears the flag.
    /// </summary>
    public bool showChallengesView { get; set; }

    public bool hasExpired => startDate < Now.Seconds && endDate < Now.Seconds;

    public long timeLeft => endDate - Now.Seconds;

    /// <summary>For each challenge, the id of the first table whose games count for it.</summary>
    public IEnumerable<int> GetTableIds() =>
        challenges.Where(challenge => challenge.tableList.Count > 0).Select(challenge => challenge.tableList[0]);
}
