/*
 * Sends each picker request under its code. Opening a box and collecting prizes go through
 * SendInPlan with the controller's active plan, the other requests through Send. Cheats get their
 * messages from PickerDebugCommand. Answers are read by the feature commands, not here.
 */
namespace Kestrune.Client.Features.Picker;

/// <summary>Sends the picker's requests to the game's server.</summary>
public sealed class PickerSocketComms(PickerControllerBase picker) : BaseSocketComms(picker), IPickerCommunications
{
    /// <summary>
    /// ParseCollectCommand expects the same two numbers in the answer, so they have to change
    /// together.
    /// </summary>
    private const int TierPrize = 0;
    private const int PlanPrize = 1;

    public void SendGetPickerPlanCommand() => Send("P1");

    public void SendGetTableConfigCommand() => Send("P3");

    public IPromise SendGetPlanProgressCommand() => Send("P4");

    /// <summary>
    /// The active plan is read at the moment of the call. Neither index nor multiplier is checked
    /// here; a refusal comes back as a status, such as 4 for a box already open.
    /// </summary>
    public IPromise SendOpenBoxCommand(int boxIndex, int multiplier) =>
        SendInPlan(picker.activePlan, "P6", boxIndex, multiplier);

    public IPromise SendCollectTierCommand() => SendInPlan(picker.activePlan, "P7", TierPrize);

    public IPromise SendCollectPlanCommand() => SendInPlan(picker.activePlan, "P7", PlanPrize);

    /// <summary>
    /// The promise is dropped, so callers can't wait for the answer.
    /// </summary>
    public void SendCloseLoungeCommand() => Send("P8");

    /// <summary>
    /// Cheats that take a planID act on that plan, whatever the active one is.
    /// </summary>
    public void SendPurgePlanCommand(int planID) => Send(PickerDebugCommand.PurgeUserPlan(planID));

    public void SendAddPickersCommand(int planID, int balance) =>
        Send(PickerDebugCommand.SetItemBalance(planID, balance));

    public void SendFillupCommand(int planID) => Send(PickerDebugCommand.FillBar(planID));

    public void SendSetMiniJackpotBalance(int planID, int id, int amount) =>
        Send(PickerDebugCommand.SetMiniJackpotItem(planID, id, amount));

    public void SendSetTierCommand(int planID, int tier) => Send(PickerDebugCommand.SetTier(planID, tier));

    public void SendAlmostCompleteTierCommand() => Send(PickerDebugCommand.AlmostCompleteTier());
}

/// <summary>The answer when the player has opened a box of the picker.</summary>
public sealed class PickerOpenBoxCommand : QuillmarFeatureCommand<PickerActionModel>
{
    public override string GetStatusString(int status) =>
        status switch
        {
            0 => "OK",
            1 => "NO ACTIVE PLAN",
            2 => "INSUFFICIENT ITEMS BALANCE",
            3 => "INVALID SESSION ID",
            4 => "BOX ALREADY OPEN",
            5 => "INVALID STATE",
            6 => "INTERNAL SERVER ERROR",
            _ => "UKNOWN ERROR",
        };
}
