using System.Text.Json.Nodes;

namespace Kestrune.Embedding;

/// <summary>Sends the picker's commands over HTTP, when the picker runs inside another program.</summary>
/// <param name="host">The address to which the commands' paths are added.</param>
/// <param name="picker">Handles the replies.</param>
public sealed class PickerRestComms(string host, PickerControllerBase picker)
    : FeatureRestComms(host, "Picker", "picker"),
        IPickerCommunications
{
    private const string COMMAND_PREFIX_CHEATS = "picker/cheat";

    public void SendGetPickerPlanCommand() =>
        Send("getActivePlan", PickerRestParser.ParsePlanResponse, picker.OnPlanMessageReceived);

    public IPromise SendGetPlanProgressCommand() =>
        Send("getUserPlanProgress", PickerRestParser.ParsePickerProgressResponse, picker.OnPlanProgressMessageReceived);

    public void SendGetTableConfigCommand() =>
        Send("getInGameConfigurations", PickerRestParser.ParseInGameConfig, picker.OnConfigDataReceived);

    public IPromise SendOpenBoxCommand(int boxIndex, int multiplier) =>
        Send(
            "openBox",
            PickerRestParser.ParseOpenBoxResponse,
            picker.OnActionDataReceived,
            ("sBIx", boxIndex),
            ("sMr", multiplier)
        );

    public IPromise SendCollectTierCommand() => Collect(PickerRestParser.TIER_PRIZE_FLAG);

    public IPromise SendCollectPlanCommand() => Collect(PickerRestParser.PLAN_PRIZE_FLAG);

    /// <summary>Does nothing: there is no such command over HTTP.</summary>
    public void SendCloseLoungeCommand() { }

    public void SendPurgePlanCommand(int planID) => Change("purgeUserPlan", ("pId", planID));

    public void SendAddPickersCommand(int planID, int balance) =>
        Change("setPickersBalance", ("pId", planID), ("quy", balance));

    public void SendFillupCommand(int planID) => Change("fillupInGameItemsBar", ("pId", planID));

    public void SendSetMiniJackpotBalance(int planID, int id, int amount) =>
        Change("setMiniJackpotItems", ("pId", planID), ("mjTe", id), ("quy", amount));

    /// <summary>Moves the player to a tier. The plan isn't sent, since the service knows it.</summary>
    public void SendSetTierCommand(int planID, int tier) => Change("setTier", ("tOId", tier));

    public void SendAlmostCompleteTierCommand() => Change("almostCompleteTier", JsonValue.Create(""));

    /// <summary>Reports the error to the picker, so that whatever waits for the reply can go on without it.</summary>
    protected override void OnError(string commandKey, Response response, string text)
    {
        base.OnError(commandKey, response, text);
        picker.OnErrorReceived(commandKey, text);
    }

    private IPromise Collect(int prize) =>
        Send("collectPrize", PickerRestParser.ParseCollectPrizeResponse, picker.OnActionDataReceived, ("pzId", prize));

    private void Change(string command, params (string Name, JsonNode? Value)[] values) =>
        Change(command, new JsonObject(values.Select(value => KeyValuePair.Create(value.Name, value.Value))));

    /// <summary>Sends a cheat and, if it worked, asks for the player's new progress.</summary>
    private void Change(string command, JsonNode body) =>
        SendCommandTask(command, COMMAND_PREFIX_CHEATS, _ => true, _ => SendGetPlanProgressCommand(), body)
            .DoneQuietly();
}
