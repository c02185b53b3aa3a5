namespace Kestrune.Client.Features.Tutorial;

/// <summary>What the tutorial asks of the server. Testers can answer in its place.</summary>
public interface ISchoolingCommunication
{
    void SendGetPlanCommand();

    void SendGetPlanProgressCommand();

    void SendCollectPrizeCommand();

    void SendSkipTutorialCommand();

    /// <summary>The player knows the game.</summary>
    void SendUserPreferenceAlternative();

    /// <summary>He would like to learn it.</summary>
    void SendUserPreferenceeRegular();

    /// <summary>For testers: the player has never been taught.</summary>
    void PurgeUserPlan();

    /// <summary>For testers: the lesson that comes next.</summary>
    void SetTutorialTier(int tier);
}
