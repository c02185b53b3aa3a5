using static Kestrune.Client.Features.Missions.MissionModel;

namespace Kestrune.Client.Features.Missions;

/// <summary>Finds missions and challenges by their state, time or id.</summary>
public static class MissionExtensions
{
    private const int Day = 86_400;

    public static MissionModel? GetActiveMission(this LobbyModel lobby)
    {
        var now = Now.Seconds;
        return lobby.isMultiChallengesOpen
            ? lobby.missions.Values.FirstOrDefault(m =>
                m.status == MissionStatus.ACTIVE && m.startDate < now && now < m.endDate
            )
            : null;
    }

    public static MissionModel? GetExpiredMission(this LobbyModel lobby)
    {
        var now = Now.Seconds;
        return lobby.missions.Values.FirstOrDefault(m => m.endDate < now);
    }

    public static MissionModel? GetCompletedMission(this LobbyModel lobby) =>
        lobby.missions.Values.FirstOrDefault(m => m.status == MissionStatus.COMPLETED);

    /// <summary>
    /// The mission that the last game has completed; null for none. Earlier ones may still wait for the player to collect their
    /// prize.
    /// </summary>
    public static MissionModel? GetNewlyCompletedMission(this LobbyModel lobby) =>
        lobby.missions.Values.FirstOrDefault(m => m is { status: MissionStatus.COMPLETED, showChallengesView: true });

    /// <summary>
    /// The completed mission whose challenges were all paid, so that only the mission's own prize is left; null for none.
    /// </summary>
    public static MissionModel? GetFullyAwardedChallengesCompletedMission(this LobbyModel lobby) =>
        lobby.missions.Values.FirstOrDefault(m =>
            m.status == MissionStatus.COMPLETED && m.challenges.TrueForAll(c => c.state == ChallengeModel.STATE_AWARDED)
        );

    public static MissionModel? GetUnawardedMission(this LobbyModel lobby) =>
        lobby.missions.Values.FirstOrDefault(m => m.challenges.Exists(c => c.state == ChallengeModel.STATE_COMPLETED));

    public static MissionModel? GetMissionById(this LobbyModel lobby, int missionId) =>
        lobby.missions.Values.FirstOrDefault(m => m.id == missionId);

    /// <summary>The mission that begins next; null for none.</summary>
    public static MissionModel? GetNextActiveMission(this LobbyModel lobby)
    {
        var now = Now.Seconds;
        return lobby.missions.Values.Where(m => m.startDate > now).MinBy(m => m.startDate);
    }

    /// <summary>
    /// The seconds until the next mission begins or, if the server hasn't announced one, until midnight in universal time.
    /// </summary>
    public static long GetSecondsToNextMission(this LobbyModel lobby) =>
        lobby.GetNextActiveMission() is { } next ? next.startDate - Now.Seconds : Day - Now.Seconds % Day;

    public static ChallengeModel? GetActiveChallenge(this LobbyModel lobby) => FirstOpen(lobby.GetActiveMission());

    public static ChallengeModel? GetExpiredChallenge(this LobbyModel lobby) => FirstOpen(lobby.GetExpiredMission());

    public static ChallengeModel? GetChallengeById(this LobbyModel lobby, int missionId, int challengeId) =>
        lobby.GetMissionById(missionId)?.challenges.Find(c => c.id == challengeId);

    /// <summary>The index of a challenge in the active mission: 0 without a mission, -1 when the challenge isn't in it.</summary>
    public static int GetChallengeIndexById(this LobbyModel lobby, int challengeId) =>
        lobby.GetActiveMission()?.challenges.FindIndex(c => c.id == challengeId) ?? 0;

    public static int GetActiveChallengeIndex(this LobbyModel lobby) =>
        lobby.GetActiveChallenge() is { } active ? lobby.GetChallengeIndexById(active.id) : 0;

    private static ChallengeModel? FirstOpen(MissionModel? mission) =>
        mission?.challenges.Find(c => c.currentCount < c.totalCount);
}
