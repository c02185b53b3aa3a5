/*
 * Sends the race's requests as HTTP commands, each given with the parser for its answer and the
 * controller method that takes the result. Answers thus end in the same controller methods as
 * those over the game's connection. Errors are passed to the controller as well. Cheats use a path
 * of their own, and their answers aren't parsed, so a normal request follows to fetch the new
 * state.
 */
using System.Text.Json.Nodes;
using Kestrune.Client.Features.RestEdition;

namespace Kestrune.Client.Features.Race;

/// <summary>The race's commands over HTTP, for a host without the game's own server.</summary>
/// <param name="host">The address before the commands.</param>
/// <param name="race">Gets the answers.</param>
public sealed class RaceRestComms(string host, BaseRaceEvolutionController race)
    : FeatureRestComms(host, "Race", "race"),
        IRaceCommunications
{
    private const string Cheats = "race/cheats";
    private const int WinnersPrize = 0;
    private const int LosersPrize = 1;

    public void SendGetRacePlanCommand() => SendGetPlanCommandTask().DoneQuietly();

    public void SendGetPlanProgressCommand() => SendGetPlanProgressTask().DoneQuietly();

    public void AssignUserToRaceCommand() =>
        SendCommandTask("assignUserToRace", RaceRestParser.ParseProgress, race.OnAssignToRaceMessageReceived)
            .DoneQuietly();

    public void SendCollectWinningScreenCommand() => SendCollectPrize(WinnersPrize);

    public void SendCollectLosingScreen() => SendCollectPrize(LosersPrize);

    public void SendGetTableConfigCommand() =>
        SendCommandTask("getInGameConfigurations", RaceRestParser.ParseInGameConfiguration, race.OnConfigDataReceived)
            .DoneQuietly();

    /// <summary>
    /// The plan is what a purge changes, so the plan is requested next, not the progress as in
    /// Change. The feature is left last in the chain.
    /// </summary>
    public void PurgePlan() =>
        Cheat("purgeUserPlan").Then(_ => SendGetPlanCommandTask()).Then(_ => race.ExitFeature()).DoneQuietly();

    public void InstantWin() => Change("instantWinCheat");

    public void InstantLose() => Change("instantLoseCheat");

    public void SetUserItems(int amount) => Change("setUserItemsBalance", ("rib", amount));

    /// <summary>
    /// Each number becomes a JSON node, so the list 3, 5 is sent as the array [3,5] under "rsb".
    /// </summary>
    public void SetOpponentsItemsBalance(List<int> numbersList) =>
        Change("setShadowsItemsBalance", ("rsb", new JsonArray([.. numbersList.Select(number => (JsonNode)number)])));

    public void SetTimer(int minutes) => Change("setRaceTimer", ("rmed", minutes));

    /// <summary>Nobody notifies anybody over HTTP.</summary>
    public void RaceNotification() { }

    protected override string NoAnswer => "Quillmar Race Server response is null, Server did not return response";

    protected override void OnError(string commandKey, Response response, string text)
    {
        // An answer that isn't a JSON object has no number to read, so the code becomes -1.
        var code = (response.JsonNode as JsonObject)?.Int("eNr") ?? -1;
        // The command's name goes in front of the text, so the controller's message shows which
        // request failed. The base class handles the error afterwards.
        race.OnErrorReceived($"{code}", $"{commandKey}:{text}");
        base.OnError(commandKey, response, text);
    }

    /// <summary>
    /// Returns the promise, unlike the public method, so that PurgePlan can chain its next step to
    /// it.
    /// </summary>
    private IPromise<Response> SendGetPlanCommandTask() =>
        SendCommandTask("getActivePlan", RaceRestParser.ParsePlan, race.OnPlanMessageReceived);

    private IPromise<Response> SendGetPlanProgressTask() =>
        SendCommandTask("getUserPlanProgress", RaceRestParser.ParseProgress, race.OnPlanProgressMessageReceived);

    /// <summary>
    /// Both screens send the same command and share a handler; "pzId" alone tells them apart, 0 for
    /// the winner's and 1 for the loser's.
    /// </summary>
    private void SendCollectPrize(int prize) =>
        SendCommandTask(
                "collectPrize",
                RaceRestParser.ParseCollectPrize,
                race.OnCollectionMessageReceived,
                ("pzId", prize)
            )
            .DoneQuietly();

    /// <summary>
    /// Without a parser and a handler, the controller hears nothing of a cheat's result; callers
    /// chain a request for the plan or the progress.
    /// </summary>
    private IPromise<Response> Cheat(string command, params (string Name, JsonNode? Value)[] values) =>
        SendCommandTask<object>(command, Cheats, null, null, values);

    /// <summary>Whatever becomes of a cheat, it is looked at afterwards.</summary>
    private void Change(string command, params (string Name, JsonNode? Value)[] values) =>
        Cheat(command, values).Then(_ => SendGetPlanProgressTask()).DoneQuietly();
}
