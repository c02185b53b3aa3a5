namespace Kestrune.Client.Features.DiceBoard;

/// <summary>
/// The dice board's requests, which are answered by the game's server, by one over HTTP, or by the client itself. The answers go
/// to the controller, and a promise is settled when they were handled, or none came.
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

    /// <summary>Tells the server that the player has seen the first steps.</summary>
    void SendFtueEndCommand();

    // The requests of cheats.

    void SendSetRollsCheatCommand(int rollsAmount);

    void SendSetBossHpCheatCommand(int bossHealth);

    void SendSetUserTierCheatCommand(int tier);

    void SendSetNextDiceValueCheatCommand(int diceValue);

    void SendPurgeUserPlanCheatCommand();

    void SendSetGoBarFillPercentageCheatCommand(int goBarFillAmount);

    void SendSetGoBarFillWithItemsCheatCommand(int amount);

    void SendFillInGameBarCheatCommand(int amount);
}
