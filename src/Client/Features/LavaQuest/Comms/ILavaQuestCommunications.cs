namespace Kestrune.Client.Features.LavaQuest;

/// <summary>The requests of the lava quest. A promise is settled when the answer was handled, or when none came.</summary>
public interface ILavaQuestCommunications
{
    void SendGetPlanCommand();

    void SendGetTableConfigCommand();

    void SendGetPlanProgressCommand();

    /// <summary>Joins a group of competitors, for the first time or after a fall into the lava.</summary>
    IPromise SendJoinLavaQuestCommand();

    IPromise SendCollectPlanCommand();

    IPromise SendReviveCommand();

    /// <summary>Tells the server that the player has seen how they fell into the lava.</summary>
    void SendSawFailedScreenCommand();

    void PurgeUserPlan();

    void SetCurrentStage(int stage);
}
