namespace Kestrune.Client.Features.DiceBoard;

/// <summary>
/// The dice board's requests, whose answers go to the controller. A promise is settled when its request was answered or has
/// failed.
/// </summary>
public interface IMonopolyCommunications
{
    void SendGetMonopolyPlanCommand();

    IPromise SendGetPlanProgressCommand();

    void SendGetTableConfigCommand();

    IPromise SendRollDiceCommand();

    IPromise SendCollectTierCommand();

    IPromise SendCollectPlanCommand();

    /// <summary>Asks for the chest that a full go bar brings.</summary>
    void SendGoCollectCommand();

    IPromise SendPrisonPayGemCommand();

    /// <summary>Tells the server that the player has seen the introduction to the board.</summary>
    void SendFtueEndCommand();

    // Requests that only cheats send.

    void SendSetRollsCheatCommand(int rollsAmount);

    void SendSetBossHpCheatCommand(int bossHealth);

    void SendSetUserTierCheatCommand(int tier);

    void SendSetNextDiceValueCheatCommand(int diceValue);

    void SendPurgeUserPlanCheatCommand();

    void SendSetGoBarFillPercentageCheatCommand(int goBarFillAmount);

    void SendSetGoBarFillWithItemsCheatCommand(int amount);

    void SendFillInGameBarCheatCommand(int amount);
}
