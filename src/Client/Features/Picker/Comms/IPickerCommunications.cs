namespace Kestrune.Client.Features.Picker;

/// <summary>
/// What the picker asks, whoever answers: the game's server, or one over HTTP. The answers go to the controller; a promise settles
/// when that was done.
/// </summary>
public interface IPickerCommunications
{
    /// <param name="boxIndex">Counted from 0.</param>
    /// <param name="multiplier">Pickers that the box is opened with.</param>
    IPromise SendOpenBoxCommand(int boxIndex, int multiplier);

    IPromise SendCollectTierCommand();

    IPromise SendCollectPlanCommand();

    IPromise SendGetPlanProgressCommand();

    void SendGetTableConfigCommand();

    void SendGetPickerPlanCommand();

    /// <summary>The bar that games fill gets another session.</summary>
    void SendCloseLoungeCommand();

    // What developers can change.

    void SendPurgePlanCommand(int planID);

    void SendAddPickersCommand(int planID, int balance);

    void SendFillupCommand(int planID);

    void SendSetMiniJackpotBalance(int planID, int id, int amount);

    void SendSetTierCommand(int planID, int tier);

    void SendAlmostCompleteTierCommand();
}
