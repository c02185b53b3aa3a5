namespace Kestrune.Client.Features.LavaQuest;

/// <summary>What the lava quest asks of its server. A promise settles when the answer was handled.</summary>
public interface ILavaQuestCommunications
{
    void SendGetPlanCommand();

    void SendGetTableConfigCommand();

    void SendGetPlanProgressCommand();

    /// <summary>Also joins again after a fall.</summary>
    IPromise SendJoinLavaQuestCommand();

    IPromise SendCollectPlanCommand();

    IPromise SendReviveCommand();

    /// <summary>The player has seen that he fell.</summary>
    void SendSawFailedScreenCommand();

    void PurgeUserPlan();

    void SetCurrentStage(int stage);
}
