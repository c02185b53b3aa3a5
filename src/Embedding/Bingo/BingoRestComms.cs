using System.Text.Json.Nodes;

namespace Kestrune.Embedding;

/// <summary>Sends the bingo's commands over HTTP, when the bingo runs inside another program.</summary>
/// <param name="host">The address to which the commands' paths are added.</param>
/// <param name="bingo">Handles the replies.</param>
public sealed class BingoRestComms(string host, BaseBingoController bingo)
    : FeatureRestComms(host, "Bingo", "bingo"),
        IBingoCommunications
{
    private const string COMMAND_CHEATS_PREFIX = "bingo/cheat";

    public void SendGetBingoPlanCommand() => SendGetBingoPlanCommandTask().DoneQuietly();

    public IPromise SendGetPlanProgressCommand() => ToAnswer(SendGetPlanProgressCommandTask());

    public IPromise<Response> SendGetPlanProgressCommandTask() =>
        SendCommandTask(
            "getUserPlanProgress",
            BingoRestParser.ParseProgressCommand,
            bingo.OnPlanProgressMessageReceived
        );

    public IPromise SendDrawBallCommand(int amount) =>
        Send(
            "drawBingoBall",
            BingoRestParser.ParseDrawBallCommand,
            bingo.OnDrawBallMessageReceived,
            ("dBId", amount > 1 ? 1 : 0)
        );

    public IPromise SendCollectTierCommand(int tierIndex) =>
        Send(
            "collectTierJackpot",
            BingoRestParser.ParseBingoTierCollectionCommand,
            bingo.OnTierCollectionMessageReceived,
            ("tIdx", tierIndex)
        );

    public IPromise SendCollectPlanCommand() =>
        Send(
            "collectPlanJackpot",
            BingoRestParser.ParseBingoPlanCollectionCommand,
            bingo.OnPlanCollectionMessageReceived
        );

    public IPromise SendUseJokerCommand(int tierIndex, int tileIndex) =>
        Send(
            "useJokerBooster",
            BingoRestParser.ParseUseJokerBoosterCommand,
            bingo.OnUseJokerBoosterMessageReceived,
            ("trIdx", tierIndex),
            ("teIdx", tileIndex)
        );

    public IPromise SendUseMagnetCommand(int tierIndex, int tileIndex_1, int tileIndex_2) =>
        Send(
            "useMagnetBooster",
            BingoRestParser.ParseUseMagnetBoosterCommand,
            bingo.OnUseMagnetBoosterMessageReceived,
            ("trIdx", tierIndex),
            ("teIdxs", new JsonArray(tileIndex_1, tileIndex_2))
        );

    public IPromise SendUseBlockBreakerCommand(int tierIndex, int tileIndex) =>
        Send(
            "useBlockBreakerBooster",
            BingoRestParser.ParseUseBlockBreakerBoosterCommand,
            bingo.OnUseBlockBreakerBoosterMessageReceived,
            ("trIdx", tierIndex),
            ("teIdx", tileIndex)
        );

    public void SendFtueEndCommand() => Send("setFtueCompleted", _ => true, bingo.OnFtueCompletedMessageReceived);

    public void PurgeUserPlan() => Change("purgeUserPlan", SendGetBingoPlanCommandTask);

    public void ResetDuplicationBar() => Change("resetDuplicationBar", SendGetBingoPlanCommandTask);

    public void ResetMainFtue() => Change("resetFTUE", SendGetBingoPlanCommandTask);

    public void DrawBalls(List<int> balls) =>
        SendCommandTask(
                "drawCustomBingoBalls",
                COMMAND_CHEATS_PREFIX,
                BingoRestParser.ParseDrawBallCommand,
                bingo.OnDrawBallMessageReceived,
                ("bLt", Numbers(balls))
            )
            .DoneQuietly();

    public void SetBingoItems(int amount) => SetInventory(GoodBingoItem.CODE, 0, amount);

    public void SetBingoBooster(int boosterId, int amount) => SetInventory(GoodBingoBooster.CODE, boosterId, amount);

    public void SetDuplicationBarBooster(string type, int id) =>
        Change("setDuplicationBarBooster", SendGetPlanProgressCommandTask, ("gTe", type), ("id", id));

    public void SetDuplicationBarPoints(int points) =>
        Change("setDuplicationBarPoints", SendGetPlanProgressCommandTask, ("pts", points));

    public void AwardTiers(List<int> tierNumbers) =>
        Change("completeTiers", SendGetPlanProgressCommandTask, ("trIdxs", Numbers(tierNumbers)));

    protected override void OnError(string commandKey, Response response, string text)
    {
        base.OnError(commandKey, response, text);
        bingo.OnErrorReceived(commandKey, text);
    }

    private static JsonArray Numbers(List<int> numbers) => [.. numbers.Select(number => (JsonNode)number)];

    private IPromise<Response> SendGetBingoPlanCommandTask() =>
        SendCommandTask("getActivePlan", BingoRestParser.ParsePlanCommand, bingo.OnPlanMessageReceived);

    private void SetInventory(string type, int id, int amount) =>
        Change("setBingoInventoryBooster", SendGetPlanProgressCommandTask, ("gTe", type), ("id", id), ("quy", amount));

    /// <summary>Sends a cheat and then asks for the new state, whether the cheat worked or not.</summary>
    private void Change(
        string command,
        Func<IPromise<Response>> refresh,
        params (string Name, JsonNode? Value)[] values
    ) => SendCommandTask<object>(command, COMMAND_CHEATS_PREFIX, null, null, values).Then(_ => refresh()).DoneQuietly();
}
