/*
 * Turns two server messages into changes of the lobby's missions. GetMissionDataCommand builds a
 * whole new set of missions, carrying over from the known ones what the message leaves out, and
 * then replaces the old set. MissionDataUpdateCommand changes a single count in place and relies
 * on the mission having been read before. The constants give the positions of the values in the
 * messages, so they have to match what the server sends.
 */
using static Kestrune.Client.Features.Missions.ChallengeModel;

namespace Kestrune.Client.Features.Missions;

/// <summary>Reads all missions that concern the player.</summary>
public class GetMissionDataCommand : CommandBase
{
    public const int MISSIONS_LIST_IDX = 0;

    /// <summary>
    /// Positions within the group of one mission, not within the message; hence they start at 0
    /// again.
    /// </summary>
    public const int MISSION_ID_IDX = 0;
    public const int MISSION_START_DATE_IDX = 1;
    public const int MISSION_END_DATE_IDX = 2;
    public const int MISSION_NAME_IDX = 3;
    public const int MISSION_PRIZE_IDX = 4;
    public const int MISSION_IS_ACTIVE_IDX = 5;
    public const int MISSION_CHALLENGES_LIST_IDX = 6;
    public const int MISSION_STATUS_IDX = 7;
    public const int MISSION_GOODS_IDX = 8;

    /// <summary>
    /// Positions within the group of one challenge, which lies in the list at
    /// MISSION_CHALLENGES_LIST_IDX.
    /// </summary>
    public const int CHALLENGE_ID_IDX = 0;
    public const int CHALLENGE_TYPE_IDX = 1;
    public const int CHALLENGE_CURRENT_COUNT_IDX = 2;
    public const int CHALLENGE_TOTAL_COUNT_IDX = 3;
    public const int CHALLENGE_TABLE_LIST_IDX = 4;
    public const int CHALLENGE_PRIZE_IDX = 5;
    public const int CHALLENGE_IS_ACTIVE_IDX = 6;
    public const int CHALLENGE_BET_IDX = 7;
    public const int CHALLENGE_BET_OPERATOR_IDX = 8;
    public const int CHALLENGE_GOODS_IDX = 9;
    public const int CHALLENGE_STATUS_IDX = 10;

    public override string Code => "M1";

    /// <summary>
    /// Missions without challenges are left out, and of two with the same id the later one counts.
    /// A message without the list leaves the lobby with no missions. The replacement comes last
    /// because Read still looks up the former missions in the lobby, and because the next challenge
    /// should be marked before others see the new set.
    /// </summary>
    public override void Execute(MMessage message)
    {
        var missions = new Dictionary<int, MissionModel>();
        if (message.ContainsComp(MISSIONS_LIST_IDX))
            foreach (var data in message.GetComp(MISSIONS_LIST_IDX).Params.OfType<CompositeParam>())
                if (!data.IsEmpty(MISSION_CHALLENGES_LIST_IDX) && Read(data) is { challenges.Count: > 0 } mission)
                    missions[mission.id] = mission;
        foreach (var mission in missions.Values)
            BeginNextChallenge(mission);
        Bg.M.lobby.missions = missions;
    }

    /// <summary>
    /// Expects a list of challenges that isn't empty, which Execute has checked, since the first
    /// entry decides how the list is read. If the list holds no groups and the mission is unknown,
    /// the result has no challenges and Execute drops it.
    /// </summary>
    private static MissionModel Read(CompositeParam data)
    {
        var id = data.GetInt(MISSION_ID_IDX);
        var mission = Bg.M.lobby.GetMissionById(id);
        var known = mission?.challenges ?? [];
        // Anything but a list of groups means that the mission's challenges haven't changed.
        var challenges = data.GetComp(MISSION_CHALLENGES_LIST_IDX);
        return new()
        {
            id = id,
            startDate = data.GetLong(MISSION_START_DATE_IDX),
            endDate = data.GetLong(MISSION_END_DATE_IDX),
            name = data.GetString(MISSION_NAME_IDX),
            prize = data.GetComp(MISSION_PRIZE_IDX).ToFloatList(),
            status = (MissionModel.MissionStatus)data.GetInt(MISSION_STATUS_IDX),
            goods = data.TryGetGoods(MISSION_GOODS_IDX),
            challenges =
                challenges[0] is CompositeParam
                    ? [.. challenges.Select(challenge => ReadChallenge(challenge, known))]
                    : known,
            showChallengesView = mission?.showChallengesView == true,
        };
    }

    /// <summary>
    /// Setting the count before the total would lose it: with a count of 4 and a total of 10, the
    /// setter would limit 4 to a total that is still 0.
    /// </summary>
    private static ChallengeModel ReadChallenge(CompositeParam data, List<ChallengeModel> known)
    {
        var id = data.GetInt(CHALLENGE_ID_IDX);
        return new()
        {
            id = id,
            challengeTypeId = (ChallengeModel.ChallengeType)data.GetInt(CHALLENGE_TYPE_IDX),
            // The count is limited by the total, which therefore has to be set first.
            totalCount = data.GetInt(CHALLENGE_TOTAL_COUNT_IDX),
            currentCount = data.GetInt(CHALLENGE_CURRENT_COUNT_IDX),
            tableList = data.GetComp(CHALLENGE_TABLE_LIST_IDX).ToIntList(),
            prize = data.GetComp(CHALLENGE_PRIZE_IDX).ToFloatList(),
            isActive = data.GetBool(CHALLENGE_IS_ACTIVE_IDX),
            bet = data.TryGetLong(CHALLENGE_BET_IDX, 0),
            betOperator = data.TryGetString(CHALLENGE_BET_OPERATOR_IDX, ""),
            goods = data.TryGetGoods(CHALLENGE_GOODS_IDX),
            state = data.TryGetString(CHALLENGE_STATUS_IDX, ""),
            // The hint at a new challenge's table would otherwise appear again each time that the missions are received.
            showNewChallengeTableMessage = known.Find(other => other.id == id)?.showNewChallengeTableMessage ?? true,
        };
    }

    /// <summary>Marks the next challenge as the present one while the mission runs.</summary>
    private static void BeginNextChallenge(MissionModel mission)
    {
        if (mission.status != MissionModel.MissionStatus.ACTIVE || mission.endDate <= Now.Seconds)
            return;
        // The first match in list order is taken: with the states awarded, completed, waiting,
        // waiting, the third challenge gets under way and the fourth keeps waiting. One already
        // under way just stays so.
        if (mission.challenges.Find(challenge => challenge.state is STATE_WAITING or STATE_UNDER_WAY) is { } next)
            next.state = STATE_UNDER_WAY;
    }
}

/// <summary>Reads how far a game has brought the player in a challenge.</summary>
public class MissionDataUpdateCommand : CommandBase
{
    /// <summary>
    /// This message has its own layout: the count is at 3 here, but at 2 in a challenge's group
    /// above.
    /// </summary>
    public const int SIDE_IDX = 0;
    public const int MISSION_ID_IDX = 1;
    public const int CHALLENGE_ID_IDX = 2;
    public const int CHALLENGE_CURRENT_COUNT_IDX = 3;

    public override string Code => "M2";

    /// <summary>
    /// Ignores progress of the other side and of challenges that the lobby doesn't know. The setter
    /// limits the count, so 12 of 10 is stored as 10. The challenge's state isn't touched, even
    /// when the total is reached.
    /// </summary>
    public override void Execute(MMessage message)
    {
        var (mission, challenge) = (message.GetInt(MISSION_ID_IDX), message.GetInt(CHALLENGE_ID_IDX));
        if (BgColors.FromServerValue(message.GetInt(SIDE_IDX)) == Bg.M.game.playerColor)
            if (Bg.M.lobby.GetChallengeById(mission, challenge) is { } known)
                known.currentCount = message.GetInt(CHALLENGE_CURRENT_COUNT_IDX);
    }
}
