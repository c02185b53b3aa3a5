namespace Kestrune.Client.Features.Picker;

/// <summary>What the picker asks of the server.</summary>
public sealed class PickerSocketComms : BaseSocketComms
{
    private const int TierPrize = 0;
    private const int PlanPrize = 1;

    public PickerSocketComms(PickerControllerBase picker)
        : base(picker) =>
        RegisterCommands(
            new GetPickerPlanCommand(picker),
            new PickerAwardItemsCommand(picker),
            new PickerGetLobbyConfigCommand(picker),
            new GetPickerPlanProgressCommand(picker),
            new PickerNotifyAwardedPickersCommand(picker),
            new PickerOpenBoxCommand(picker),
            new PickerCollectPrizesCommand(picker)
        );

    public void SendGetPickerPlanCommand() => Send("P1");

    public void SendGetTableConfigCommand() => Send("P3");

    public void SendGetPlanProgressCommand() => Send("P4");

    /// <param name="multiplier">Pickers that the box is opened with.</param>
    public void SendOpenBoxCommand(int boxIndex, int multiplier) => Send("P6", boxIndex, multiplier);

    public void SendCollectTierCommand() => Send("P7", TierPrize);

    public void SendCollectPlanCommand() => Send("P7", PlanPrize);
}
