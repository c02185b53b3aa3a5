namespace Kestrune.Client.Features.Missions;

/// <summary>The missions: asks for them, collects their prizes, and knows the challenge of the present game.</summary>
public class MissionsController
{
    private const int MostTooltipQuestions = 15;
    private const int TooltipInterval = 3;

    private int _challengeTooltipShownThisSession;

    /// <summary>Whether the server has challenges for players with a sufficient level.</summary>
    public bool isOffered => Bg.M.lobby.isMultiChallengesOpen;

    /// <summary>The id of the mission for which the present or last game counts; 0 when the client knows of none.</summary>
    public int gameMissionId { get; set; }

    /// <summary>The id of the challenge for which the present or last game counts; 0 for none.</summary>
    public int gameChallengeId { get; set; }

    /// <summary>
    /// When <see cref="GetMissionData"/> has last asked for the missions, in Unix seconds; 0 before the first time.
    /// </summary>
    public long lastGetMissionsDataCommandTime { get; set; }

    /// <summary>Asks for the missions, unless this method has done so within a number of seconds.</summary>
    /// <returns>Whether they were asked for.</returns>
    public bool GetMissionData(int sendInterval)
    {
        if (Now.SecondsSince(lastGetMissionsDataCommandTime) <= sendInterval)
            return false;
        lastGetMissionsDataCommandTime = Now.Seconds;
        return SendGetMissionDataCommand();
    }

    public bool SendGetMissionDataCommand() =>
        Bg.M.player.CheckUserIsLoggedIn(nameof(SendGetMissionDataCommand))
        && Bg.C.comms.Send(BgMessages.Create<GetMissionDataCommand>());

    /// <summary>Asks for the prize of a mission, the content of the safe.</summary>
    public void SendCollectMissionGoodsCommand(int missionId) => Claim(ClaimGoodsCommand.FEATURE_ID_MISSION, missionId);

    /// <param name="challengeRowOrder">The challenge's id.</param>
    public void SendCollectMissionChallengeGoodsCommand(int missionId, int challengeRowOrder) =>
        Claim(ClaimGoodsCommand.FEATURE_ID_MISSION_CHALLENGE, missionId, challengeRowOrder);

    /// <param name="missionId">The mission's id; -1 when the server has refused.</param>
    /// <param name="goods">The content of the safe.</param>
    public void OnMissionGoodsClaimed(int missionId, QuillmarGoodsList? goods)
    {
        if (missionId < 0 || goods == null)
            OnNothingClaimed("The safe stays closed.");
        else if (Challenges is { } popup)
            popup.AwardBonus(goods);
        else
            Bg.C.goods.UpdateGoods(goods);
    }

    /// <param name="missionId">The mission's id; -1 when the server has refused.</param>
    /// <param name="goods">The prize of the challenge.</param>
    public void OnMissionChallengeGoodsClaimed(int missionId, int challengeId, QuillmarGoodsList? goods)
    {
        if (missionId < 0 || goods == null)
            OnNothingClaimed("The challenge isn't paid.");
        else if (Challenges?.FindRow(missionId, challengeId) is { } row)
            row.OnCollection(goods);
        else
            Bg.C.goods.UpdateGoods(goods);
    }

    /// <summary>The state that the challenges popup has to show, and its mission.</summary>
    public ChallengesPopup.State ResolveState(out MissionModel? mission)
    {
        var lobby = Bg.M.lobby;
        mission = lobby.GetFullyAwardedChallengesCompletedMission();
        if (mission != null)
            return ChallengesPopup.State.Completed;
        mission = lobby.GetUnawardedMission() ?? lobby.GetActiveMission();
        return mission == null ? ChallengesPopup.State.None : ChallengesPopup.State.Active;
    }

    /// <summary>Whether a hint about the challenges is due. Of the first 15 calls, every third one returns true.</summary>
    public bool ShowChallengesTooltip()
    {
        var isDue =
            _challengeTooltipShownThisSession < MostTooltipQuestions
            && _challengeTooltipShownThisSession++ % TooltipInterval == 0;
        Bg.Report($"SHOW CHALLENGES TOOLTIP: {isDue}, times shown: {_challengeTooltipShownThisSession}");
        return isDue;
    }

    public void OpenChallenges() =>
        Bg.C.popups.DisplayPopup(() => ChallengesPopup.CreateAsync(), PopupDisplayMode.ShowAndRemove).Done();

    private static ChallengesPopup? Challenges => Bg.V.lobby?.GetChallenges();

    private void Claim(int feature, params int[] ids)
    {
        if (Bg.M.player.CheckUserIsLoggedIn(nameof(ClaimGoodsCommand)))
            Bg.C.comms.SendAsync(BgMessages.Create<ClaimGoodsCommand>(feature, ids))
                .Done(_ => { }, error => OnNothingClaimed(error.Message));
        else
            OnNothingClaimed("Nobody is logged in.");
    }

    /// <summary>Called when a prize couldn't be collected: shows the challenges anew, with buttons that can be pressed.</summary>
    private void OnNothingClaimed(string reason)
    {
        Bg.ReportError($"A prize can't be collected: {reason}");
        if (!SendGetMissionDataCommand())
            Challenges?.ShowMissions();
    }
}
