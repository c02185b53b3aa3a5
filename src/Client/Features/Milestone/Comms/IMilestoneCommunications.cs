namespace Kestrune.Client.Features.Milestone;

/// <summary>What the road of milestones asks of the server. A promise settles when the answer was handled.</summary>
public interface IMilestoneCommunications
{
    void SendGetMilestonePlanCommand();

    void SendGetInGameConfigsCommand();

    void SendGetMilestonePlanProgressCommand();

    /// <param name="stageOrderId">Counted from 1.</param>
    IPromise SendCollectStageJackpotCommand(int stageOrderId);

    IPromise SendCollectTierJackpotCommand();

    IPromise SendCollectPlanJackpotCommand();

    /// <summary>For developers: the road begins anew.</summary>
    void PurgeUserPlan();

    /// <summary>For developers: so many steps on the present stage.</summary>
    void SetInGameItems(int quantity);
}
