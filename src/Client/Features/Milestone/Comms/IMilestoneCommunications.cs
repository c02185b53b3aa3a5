namespace Kestrune.Client.Features.Milestone;

/// <summary>What the road of milestones asks of the server.</summary>
public interface IMilestoneCommunications
{
    void SendGetMilestonePlanCommand();

    void SendGetInGameConfigsCommand();

    void SendGetMilestonePlanProgressCommand();

    /// <param name="stageOrderId">Counted from 1.</param>
    void SendCollectStageJackpotCommand(int stageOrderId);

    void SendCollectTierJackpotCommand();

    void SendCollectPlanJackpotCommand();

    /// <summary>For developers: the road begins anew.</summary>
    void PurgeUserPlan();

    /// <summary>For developers: so many steps on the present stage.</summary>
    void SetInGameItems(int quantity);
}
