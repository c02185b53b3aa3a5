namespace Kestrune.Client.Features.Milestone;

/// <summary>The requests of the milestone road. A promise is settled when the answer was handled, or none came.</summary>
public interface IMilestoneCommunications
{
    void SendGetMilestonePlanCommand();

    void SendGetInGameConfigsCommand();

    IPromise SendGetMilestonePlanProgressCommand();

    /// <param name="stageOrderId">The number of the stage, from 1.</param>
    IPromise SendCollectStageJackpotCommand(int stageOrderId);

    IPromise SendCollectTierJackpotCommand();

    IPromise SendCollectPlanJackpotCommand();

    /// <summary>A cheat: lets the player begin the road anew.</summary>
    void PurgeUserPlan();

    /// <summary>A cheat: sets how many steps the player has made on the present stage.</summary>
    void SetInGameItems(int quantity);
}
