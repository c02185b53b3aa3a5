namespace Kestrune.Client.Meta;

/// <summary>Missions; none is active.</summary>
public class MissionsController
{
    /// <summary>Whether the server has challenges for players who have reached their level.</summary>
    public bool isOffered => false;

    /// <summary>Mission and challenge for which the present game counts; 0 for none.</summary>
    public int gameMissionId { get; set; }

    public int gameChallengeId { get; set; }

    public void SendGetMissionDataCommand() { }

    public void OpenChallenges() { }
}
