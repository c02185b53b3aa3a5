namespace Kestrune.Client.Features.Picker;

/// <summary>What the picker asks of the server.</summary>
public sealed class PickerSocketComms(PickerControllerBase picker) : BaseSocketComms(picker)
{
    private const int TierPrize = 0;
    private const int PlanPrize = 1;

    public void SendGetPickerPlanCommand() => Send("P1");

    public void SendGetTableConfigCommand() => Send("P3");

    public void SendGetPlanProgressCommand() => Send("P4");

    /// <param name="multiplier">Pickers that the box is opened with.</param>
    public void SendOpenBoxCommand(int boxIndex, int multiplier) => Send("P6", boxIndex, multiplier);

    public void SendCollectTierCommand() => Send("P7", TierPrize);

    public void SendCollectPlanCommand() => Send("P7", PlanPrize);
}

/// <summary>What a box held.</summary>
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
