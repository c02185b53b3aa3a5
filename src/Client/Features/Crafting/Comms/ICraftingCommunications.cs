namespace Kestrune.Client.Features.Crafting;

/// <summary>
/// What the village asks, whoever answers: the game's server, one over HTTP, or nobody but the client itself. The answers go to
/// the controller.
/// </summary>
public interface ICraftingCommunications
{
    void SendGetPlanCommand();

    void SendGetLobbyConfigCommand();

    void SendGetProgressCommand();

    void SendCollectTierCommand(int tierIndex);

    void SendCollectPlanCommand();

    /// <summary>Stakes so many spins on one turn of the machine.</summary>
    void SendCollectSlotRoleCommand(int multiplier);

    /// <summary>The player has seen how it goes.</summary>
    void SendFtueEndCommand();

    /// <summary>Builds the next level of a building, or repairs it.</summary>
    /// <returns>Settled when the answer was handled.</returns>
    IPromise SendModifyBuildingCommand(int index);

    /// <summary>Whom the player attacks.</summary>
    void SendGetAttackedUserCommand();

    /// <summary>He has chosen somebody himself.</summary>
    void SendGetAttackedUserWithIDCommand(long userId);

    void SendAttackCommand(int buildingIndex);

    void SendRaidCommand();

    // What developers can change.

    void PurgeUserPlan();

    /// <summary>Others do at once what they would do while the player is away.</summary>
    void SendRunBackgroundAction();

    void SendResumeActionCenter();

    /// <summary>Nobody attacks or raids any more.</summary>
    void SendStopActionCenter();

    void SetCraftingItems(long balance);

    void SetCraftingShields(int balance);

    void SetTierCheat(int tierOrderIndex);

    void SetSlotsSpinsBalance(long balance);

    /// <summary>Spins to a chosen prize.</summary>
    void SendSpinSlotCommand(int multiplier, int goodListIndex);

    /// <summary>Somebody attacks one of the player's buildings.</summary>
    void SendSimulateFriendAttack(int index);

    void AlmostCompleteUserTier();

    void ResetMainFtue();
}
