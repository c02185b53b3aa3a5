namespace Kestrune.Client.Features.DiceBoard;

/// <summary>
/// What the dice board asks, whoever answers: the game's server, one over HTTP, or nobody but the client itself. The answers go
/// to the controller. A promise settles when that was done.
/// </summary>
public interface IMonopolyCommunications
{
    void SendGetMonopolyPlanCommand();

    IPromise SendGetPlanProgressCommand();

    void SendGetTableConfigCommand();

    IPromise SendRollDiceCommand();

    IPromise SendCollectTierCommand();

    IPromise SendCollectPlanCommand();

    /// <summary>Turns a full go bar into a chest.</summary>
    void SendGoCollectCommand();

    IPromise SendPrisonPayGemCommand();

    /// <summary>The player has seen how it goes.</summary>
    void SendFtueEndCommand();

    // What developers can change.

    void SendSetRollsCheatCommand(int rollsAmount);

    void SendSetBossHpCheatCommand(int bossHealth);

    void SendSetUserTierCheatCommand(int tier);

    void SendSetNextDiceValueCheatCommand(int diceValue);

    void SendPurgeUserPlanCheatCommand();

    void SendSetGoBarFillPercentageCheatCommand(int goBarFillAmount);

    void SendSetGoBarFillWithItemsCheatCommand(int amount);

    void SendFillInGameBarCheatCommand(int amount);
}
