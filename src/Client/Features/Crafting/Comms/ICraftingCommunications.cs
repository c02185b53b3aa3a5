namespace Kestrune.Client.Features.Crafting;

/// <summary>
/// The village's requests, which are answered by the game's server, by one over HTTP, or by the client itself. The answers go to
/// the controller.
/// </summary>
public interface ICraftingCommunications
{
    void SendGetPlanCommand();

    void SendGetLobbyConfigCommand();

    void SendGetProgressCommand();

    void SendCollectTierCommand(int tierIndex);

    void SendCollectPlanCommand();

    /// <summary>Turns the slot machine once, for a stake of this many spins.</summary>
    void SendCollectSlotRoleCommand(int multiplier);

    /// <summary>Tells the server that the player has seen the introduction.</summary>
    void SendFtueEndCommand();

    /// <summary>Builds the next level of a building, or repairs it.</summary>
    /// <returns>A promise that is settled when the answer was handled, or none came.</returns>
    IPromise SendModifyBuildingCommand(int index);

    /// <summary>Asks the server to choose a player whose village can be attacked.</summary>
    void SendGetAttackedUserCommand();

    /// <summary>Asks for the village of another player, whom the player prefers to attack.</summary>
    void SendGetAttackedUserWithIDCommand(long userId);

    void SendAttackCommand(int buildingIndex);

    void SendRaidCommand();

    // The requests of cheats.

    void PurgeUserPlan();

    /// <summary>Lets a neighbour attack or raid the village when the player enters it or builds something next.</summary>
    void SendRunBackgroundAction();

    void SendResumeActionCenter();

    /// <summary>Keeps other players away from the village. <see cref="SendResumeActionCenter"/> lets them come again.</summary>
    void SendStopActionCenter();

    void SetCraftingItems(long balance);

    void SetCraftingShields(int balance);

    void SetTierCheat(int tierOrderIndex);

    void SetSlotsSpinsBalance(long balance);

    /// <summary>Turns the slot machine so that it brings a chosen prize.</summary>
    void SendSpinSlotCommand(int multiplier, int goodListIndex);

    /// <summary>Lets somebody attack one of the player's buildings.</summary>
    void SendSimulateFriendAttack(int index);

    void AlmostCompleteUserTier();

    void ResetMainFtue();
}
