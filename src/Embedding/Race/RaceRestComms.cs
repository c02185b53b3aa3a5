/*
 * Pairs each race command with the RaceRestParser method that reads its reply and the controller
 * callback that receives the result, and leaves the exchange itself to the inherited Send. Cheats
 * go out through SendCommandTask with a path prefix of their own. Their replies carry nothing that
 * is used here, so a cheat is followed by a request for the plan or the progress, and the
 * controller learns of the change through its usual callbacks.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Embedding;

/// <summary>Sends the race's commands over HTTP, when the race runs inside another program.</summary>
/// <param name="host">The address to which the commands' paths are added.</param>
/// <param name="race">Handles the replies.</param>
public sealed class RaceRestComms(string host, BaseRaceEvolutionController race)
    : FeatureRestComms(host, "Race", "race"),
        IRaceCommunications
{
    private const string COMMAND_PREFIX_CHEATS = "race/cheats";
    /// <summary>
    /// This and LosersPrize go to the service as pzId, so their numbers are part of the protocol.
    /// </summary>
    private const int WinnersPrize = 0;
    private const int LosersPrize = 1;

    public void SendGetRacePlanCommand() =>
        Send("getActivePlan", RaceRestParser.ParsePlanResponse, race.OnPlanMessageReceived);

    public void SendGetPlanProgressCommand() =>
        Send("getUserPlanProgress", RaceRestParser.ParseProgressResponse, race.OnPlanProgressMessageReceived);

    /// <summary>
    /// The reply is read like that of getUserPlanProgress, but has its own callback, which keeps
    /// joining a race apart from a mere refresh.
    /// </summary>
    public IPromise AssignUserToRaceCommand() =>
        Send("assignUserToRace", RaceRestParser.ParseProgressResponse, race.OnAssignToRaceMessageReceived);

    public IPromise SendCollectWinningScreenCommand() => SendCollectPrize(WinnersPrize);

    public IPromise SendCollectLosingScreen() => SendCollectPrize(LosersPrize);

    public void SendGetTableConfigCommand() =>
        Send("getInGameConfigurations", RaceRestParser.ParseInGameConfiguration, race.OnConfigDataReceived);

    public void PurgePlan() =>
        Cheat(
            "purgeUserPlan",
            () =>
            {
                // Nothing waits for the plan here: ExitFeature runs as soon as this call returns.
                SendGetRacePlanCommand();
                race.ExitFeature();
            }
        );

    public void InstantWin() => Change("instantWinCheat");

    public void InstantLose() => Change("instantLoseCheat");

    public void SetUserItems(int amount) => Change("setUserItemsBalance", ("rib", amount));

    /// <summary>
    /// The balances travel as one array in the list's order: 5 and 8 become [5,8] under rsb.
    /// </summary>
    public void SetOpponentsItemsBalance(List<int> numbersList) =>
        Change("setShadowsItemsBalance", ("rsb", new JsonArray([.. numbersList.Select(number => (JsonNode)number)])));

    public void SetTimer(int minutes) => Change("setRaceTimer", ("rmed", minutes));

    /// <summary>Does nothing: there are no notifications over HTTP.</summary>
    public void RaceNotification() { }

    protected override string NoAnswer => "Quillmar Race Server response is null, Server did not return response";

    protected override void OnError(string commandKey, Response response, string text)
    {
        // A reply without a JSON object has no eNr to read, so the controller gets the code -1.
        var code = (response.JsonNode as JsonObject)?.Int("eNr") ?? -1;
        race.OnErrorReceived($"{code}", $"{commandKey}:{text}");
        base.OnError(commandKey, response, text);
    }

    private IPromise SendCollectPrize(int prize) =>
        Send(
            "collectPrize",
            RaceRestParser.ParseCollectPrizeResponse,
            race.OnCollectionMessageReceived,
            ("pzId", prize)
        );

    /// <summary>Sends a cheat and, if it worked, asks for the player's new progress.</summary>
    private void Change(string command, params (string Name, JsonNode? Value)[] values) =>
        Cheat(command, SendGetPlanProgressCommand, values);

    /// <summary>
    /// The parser ignores the reply and gives true, so onDone depends only on the command's
    /// success. Callers get no promise to wait for.
    /// </summary>
    private void Cheat(string command, Action onDone, params (string Name, JsonNode? Value)[] values) =>
        SendCommandTask(command, COMMAND_PREFIX_CHEATS, _ => true, _ => onDone(), values).DoneQuietly();
}
