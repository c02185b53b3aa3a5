namespace Kestrune.Client.Features.Picker;

/// <summary>
/// Sends the picker's requests, to the game's server or over HTTP. The controller receives the answers. A promise is settled
/// when its answer was handled, or when none comes.
/// </summary>
public interface IPickerCommunications
{
    /// <param name="boxIndex">The number of the box, from 0.</param>
    /// <param name="multiplier">How many pickers the player spends on the box.</param>
    IPromise SendOpenBoxCommand(int boxIndex, int multiplier);

    IPromise SendCollectTierCommand();

    IPromise SendCollectPlanCommand();

    IPromise SendGetPlanProgressCommand();

    void SendGetTableConfigCommand();

    void SendGetPickerPlanCommand();

    /// <summary>Tells the server that the lounge was closed. The answer is the id of the bar that games fill now.</summary>
    void SendCloseLoungeCommand();

    // The requests of cheats.

    void SendPurgePlanCommand(int planID);

    void SendAddPickersCommand(int planID, int balance);

    void SendFillupCommand(int planID);

    void SendSetMiniJackpotBalance(int planID, int id, int amount);

    void SendSetTierCommand(int planID, int tier);

    void SendAlmostCompleteTierCommand();
}
